/*
 * Registers a Jing mahjong game that has a detailed result screen besides the usual ones. At a
 * round's end the game gathers the scores, the winner's tiles and the name of the win into a
 * RoundDetail and hands it to that screen; the room's totals are passed on as they come. Both
 * hooks fill the screen and leave opening it to others.
 */
#include "Games/DODA/DODA.h"

#include "Common/GameKindDefine.h"
#include "Games/DODA/UIFXMJOverDetail.h"
#include "Games/Jing/registerJing.h"

namespace tables::DODA {

namespace {

// The game has its results in detail besides: each round's and the room's.
class DODAGame : public JingGame {
  public:
    explicit DODAGame(const MahjongProfile& mahjongProfile) : JingGame(mahjongProfile) {}

    void onRoundEnd(const std::vector<std::int64_t>&) override {
        UIFXMJOverDetail::getInstance()->Init(roundDetail());
    }
    void onRoomResult(const RoomFinishData& roomFinishData) override {
        UIFXMJOverDetail::getInstance()->InitEnd(roomFinishData);
    }

  private:
    RoundDetail roundDetail() const;
};

// Joins the table's end data with the scores from endData(). The table's gameEndData must be set,
// as it is dereferenced at once.
RoundDetail DODAGame::roundDetail() const {
    const auto& end = *table->gameEndData;
    RoundDetail detail{.seats = {},
                       .wPointGunUser = end.wPointGunUser,
                       .wbankerUser = table->gameStart->wbankerUser,
                       .UpMagicCard = table->MagicIndex};
    for (int chair = 0; chair < table->GAME_PLAYER; ++chair) {
        const auto* user = table->userAt(chair);
        // An empty chair gets no entry in seats, which makes the screen hide its row.
        if (!user) {
            continue;
        }
        const auto& round = end.seats[chair];
        auto& seat = detail.seats[chair];
        seat = {.user = *user,
                .lGameScore = round.lGameScore,
                .UpScore = endData().Up.scores[chair],
                .DownScore = endData().Down.scores[chair],
                .lGangScore = endData().seats[chair].lGangScore,
                .HTYXScore = endData().HTYX.scores[chair],
                .lTotalScore = endData().seats[chair].lTotalScore,
                .fanXing = {},
                .handCards = round.cbCardData,
                .chiHuPlayedCard = round.fourteenthCard,
                .cbHuRight1 = round.cbHuRight1};
        if (round.hasHu) {
            // Takes the last of the names found; back() needs at least one, so a winning seat must
            // yield a name.
            seat.fanXing = getCBHuData(round.cbHuRight1, round.cbHuRight2).back();
        }
        // A 0 marks an empty place in the hand and would otherwise take up a tile on the screen.
        // The melds follow after the remaining tiles.
        std::erase(seat.handCards, 0);
        for (const auto& meld : round.WeaveItemArray) {
            const auto tiles = meldTiles(meld.cbWeaveKind, meld.cbCenterCard, profile.chiSteps);
            seat.handCards.insert(seat.handCards.end(), tiles.begin(), tiles.end());
        }
    }
    return detail;
}

}  // namespace

void registerGame(GlobalDataManager& data) {
    // Static, so the profile outlives this call and is built once.
    static const auto profile = jingProfile(DODA_GAME_KIND_ID, "Create_DODA");
    registerJing<DODAGame>(data, profile, {extraScreen<UIFXMJOverDetail>()});
}

}  // namespace tables::DODA
