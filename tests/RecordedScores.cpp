/*
 * Plays recorded rounds in simulated time and checks the settlements they lead to. The
 * parameterized test compares the own total with the recorded score and with the sum of the lines
 * beneath it; the other one goes through the samples with rounds and just asks that a settlement
 * opens. Both advance the world second by second until the settlement shows or their patience is
 * used up.
 */
#include "Common/GameKindDefine.h"
#include "Samples.h"

namespace tables {

namespace {

struct Recorded {
    int kind;
    std::string rounds;
    // The test plays as many rounds as there are scores, from the first on.
    std::vector<int> scores;  // the own player's
};

class RecordedScores : public testing::TestWithParam<Recorded>, protected Client {
  protected:
    static int number(const std::string& path) { return std::stoi(text(path)); }
    static int sumOfLines() {
        const std::string grid = "UI_Settlement/frame_03/1/play_Panel/Grid";
        int sum = 0;
        for (const auto& line : at(grid).children()) {
            // Lines that are switched off count 0 without a look at their text, since stoi throws
            // where there is no number.
            sum += line->activeSelf() ? std::stoi(line->find("Text2")->get<Label>()->text) : 0;
        }
        return sum;
    }
};

TEST_P(RecordedScores, areTheSumOfTheirLines) {
    constexpr int patience = 200;
    const SampleRecords sample(GetParam().rounds);
    openReplay(GetParam().kind, sample.records, sample.records->playRecord());
    for (const int score : GetParam().scores) {
        for (int second = 0; second < patience && !shown("UI_Settlement"); ++second) {
            world.advance(1);
        }
        EXPECT_EQ(number("UI_Settlement/frame_03/1/totalScore"), score);
        EXPECT_EQ(sumOfLines(), score);
        // This has to close the settlement, or the next wait would end at once and compare this
        // round's numbers with the next score.
        click("UI_Settlement/frame_03/Next");
    }
}

TEST(RecordedRounds, allComeToTheirSettlement) {
    constexpr int patience = 300;
    for (const auto& file : std::filesystem::directory_iterator("samples")) {
        const auto name = file.path().filename().string();
        if (!name.ends_with("-rounds.txt")) {
            continue;
        }
        const SampleRecords sample(name);
        const auto record = sample.records->playRecord();
        Client client;
        client.openReplay(record->header.baseInfo.wKindID, sample.records, record);
        for (int round = 1; round <= record->recordList.size(); ++round) {
            for (int second = 0; second < patience && !client.shown("UI_Settlement"); ++second) {
                client.world.advance(1);
            }
            EXPECT_TRUE(client.shown("UI_Settlement")) << name << ", round " << round;
            client.click("UI_RePlay/Next");
        }
    }
}

INSTANTIATE_TEST_SUITE_P(Games, RecordedScores,
                         testing::Values(Recorded{GYZJMJ_GAME_KIND_ID, "gyzjmj-rounds.txt", {-15, 29}},
                                         Recorded{AHHFMJ_GAME_KIND_ID, "ahhfmj-rounds.txt", {-4, 264}},
                                         Recorded{HBMJ_GAME_KIND_ID, "hbmj-rounds.txt", {7, -3}}));

}  // namespace

}  // namespace tables
