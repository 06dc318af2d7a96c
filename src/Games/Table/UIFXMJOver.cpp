/*
 * Builds the summary of a finished room and fills it from the room's result. buildScene lays out
 * four slots with their marks and a line for each round; the constructor then looks the same
 * objects up by path, so the names and the number of lines have to agree in both. InitEnd assigns
 * the players to slots, hides what isn't used and spaces the rest by the number of players and
 * rounds.
 */
#include "Games/Table/UIFXMJOver.h"

#include <algorithm>
#include <array>
#include <map>
#include <utility>

#include "Common/ACommonFunc.h"
#include "Common/GlobalDef.h"
#include "Games/Table/SceneParts.h"
#include "Shell/GameSocketBase.h"
#include "Shell/GlobalDataManager.h"
#include "Shell/ScriptHelper.h"

namespace tables {

static constexpr double slotWidth = 342;

// 第一局 to 第九十九局
static std::string roundCaption(int round) {
    // The blank at index 0 lets full tens end in 十: 10 gives 十 and 20 gives 二十, while 12 gives 十二.
    // From 100 on digits.at throws, so summaryRounds has to stay below that.
    constexpr std::array digits{"", "一", "二", "三", "四", "五", "六", "七", "八", "九"};
    const std::string tens = round < 10 ? "" : round < 20 ? "十" : digits.at(round / 10) + std::string("十");
    return "第" + tens + digits.at(round % 10) + "局";
}

void UIFXMJOver::buildScene(SceneObject& panel, const TableProfile& profile) {
    auto& root = hidden(panel.add(sceneObject));
    auto& frame = addSprite(root, "frame_03", {}, "panel", 1422, 800);
    addLabel(frame, "Title", {0, 354, 0}, "总结算", 34);
    for (int i = 1; i <= 4; ++i) {
        // The centres are -513, -171, 171 and 513 until InitEnd moves the slots in use.
        auto& slot = addSprite(frame, std::to_string(i), {(i - 2.5) * slotWidth, 10, 0}, "panel", 330, 636);
        PlayerPart::build(slot, {-100, 262, 0}, {45, 282, 0}, 194);
        addMark(slot, "Housekeeper", {10, 242, 0}, "房主");
        addMark(slot, "MyHome", {80, 242, 0}, "自己");
        auto& grid = slot.add("Panel/Grid", {0, 200, 0});
        for (int number = 1; number <= profile.summaryRounds; ++number) {
            auto& round = addLabel(grid, "Left" + std::to_string(number), {-70, 0, 0}, roundCaption(number));
            ScorePart::build(round, "Text", {140, 0, 0}, 24);
        }
        addLabel(slot, "Sum", {-70, -248, 0}, "总分");
        ScorePart::build(slot, "totalScore", {70, -248, 0}, 34, 164);
        addMark(slot, "BigWinPanel/BigWin", {0, -291, 0}, "大赢家");
    }
    addButton(frame, "Quit", {0, -348, 0}, "退出");
}

UIFXMJOver::UIFXMJOver(ScriptPanel& scriptPanel, const TableProfile& profile)
    : UIOver(scriptPanel), profile_(profile), slots_(4) {
    for (int i = 1; i <= slots_.size(); ++i) {
        const std::string path = "UI_Over/frame_03/" + std::to_string(i);
        auto& slot = slots_[i];
        slot.object = scriptPanel.need(path);
        slot.bigWin = scriptPanel.need(path + "/BigWinPanel/BigWin");
        slot.housekeeper = scriptPanel.need(path + "/Housekeeper");
        slot.myHome = scriptPanel.need(path + "/MyHome");
        slot.player = PlayerPart(scriptPanel, path);
        slot.totalScore = ScorePart(scriptPanel, path + "/totalScore");
        slot.rounds = Slots<Round>(profile.summaryRounds);
        for (int j = 1; j <= slot.rounds.size(); ++j) {
            const std::string round = path + "/Panel/Grid/Left" + std::to_string(j);
            slot.rounds[j] = {scriptPanel.need(round), ScorePart(scriptPanel, round + "/Text")};
        }
    }
    ScriptHelper::AddClick(scriptPanel.need("UI_Over/frame_03/Quit"), [this] { OnClickNext(); });
}

void UIFXMJOver::InitEnd(const RoomFinishData& roomFinishData) {
    const auto& data = GlobalDataManager::getInstance();
    // Where the players share the cost, nobody is marked as the owner.
    const bool showsOwner = !(data.getOpenRoomSet() & OPEN_ROOM_SET_DUTCH);
    std::map<int, const RoomFinishData::Seat*> places;
    for (const auto& [chair, seat] : roomFinishData.seats) {
        // The keys are slot numbers, so chair 0 goes to slot 1.
        places[chair + 1] = &seat;
    }
    if (profile_.bestFirst) {
        places.clear();
        for (const auto* seat : roomFinishData.bestFirst()) {
            // The size is taken before the insertion, which numbers the seats 1, 2 and so on in
            // the order of their totals.
            places[static_cast<int>(places.size()) + 1] = seat;
        }
    }
    // The players stand in the middle, their rounds as far apart as there is room.
    constexpr double roundsHeight = 432;
    // At least 1, as the height is divided by it. For 8 rounds 432 / 8 = 54 is held at 40; 16
    // rounds get 27 each.
    const int rounds = std::clamp(roomFinishData.uJuNum, 1, profile_.summaryRounds);
    const double roundHeight = std::min(40.0, roundsHeight / rounds);
    // The middle of the row stays at 0: two players stand at -171 and 171, three at -342, 0 and
    // 342.
    double x = (1 - static_cast<double>(places.size())) / 2 * slotWidth;
    const bool ranks = data.isRankGame() && profile_.returnsToRanks;
    const auto best = bigWinner(roomFinishData.seats);
    for (int i = 1; i <= slots_.size(); ++i) {
        const auto& slot = slots_[i];
        const auto found = places.find(i);
        slot.object->SetActive(found != places.end());
        if (found == places.end()) {
            continue;
        }
        const auto& seat = *found->second;
        // x moves on only for a slot in use, so an empty chair between two players leaves no gap.
        slot.object->localPosition.x = std::exchange(x, x + slotWidth);
        slot.player.show(seat);
        slot.myHome->SetActive(seat.dwUserID == data.getSelfUserID());
        slot.housekeeper->SetActive(showsOwner && seat.isRoomOwner);
        // Seats are compared by address, so bestFirst() has to give pointers into
        // roomFinishData.seats, not to copies.
        slot.bigWin->SetActive(!ranks && best && &seat == &roomFinishData.seats.at(*best));
        for (int j = 1; j <= slot.rounds.size(); ++j) {
            const auto& [round, score] = slot.rounds[j];
            // A seat may have fewer scores than the room has rounds; its further lines are hidden
            // instead of read past the end.
            const bool played = j <= std::min(roomFinishData.uJuNum, seat.EveryScore.size());
            round->SetActive(played);
            if (played) {
                // The text shrinks only when lines are lower than 25: at 27 it stays 20, at 18 it
                // becomes 14.4.
                const double textSize = std::min(20.0, 0.8 * roundHeight);
                round->localPosition.y = (1 - j) * roundHeight;
                round->get<Label>()->fontSize = textSize;
                score.resize(textSize);
                score.showPart(seat.EveryScore[j], profile_.signsResults);
            }
        }
        slot.totalScore.showSum(seat.lTotalScore, profile_.signsResults);
    }
    // Comes last, when all slots are filled from the data.
    if (ranks) {
        GameSocketBase::getInstance().doCloseConnect();
    }
}

}  // namespace tables
