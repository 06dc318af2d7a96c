/*
 * Builds the settlement screen of a round and fills it from the game's end record. buildScene
 * creates one row for each of three chairs, and Init then walks the chairs and has showPlayer,
 * showCards and showResult fill each row. All of them reach the objects by path, with row() as the
 * common start, so the names here must agree. The screen is reused from round to round, which is
 * why every field is written again, also where there is nothing to show.
 */
#include "Games/HMCP/UIHMCPSettlement.h"

#include <string>

#include "Games/HMCP/HMCPCardSprite.h"
#include "Games/Table/ResultParts.h"
#include "Games/Table/SceneParts.h"
#include "Games/Table/TableLogic.h"
#include "Shell/ScriptHelper.h"

namespace tables::HMCP {

static constexpr int melds = 8;
static constexpr double step = 32;
// Measured from the row's "Cards" object. It is where the hand starts when no meld is laid, and
// where the first meld lies.
static constexpr Vector3 handPlace{115.8, -0.5, 0};

// Chairs count from 0 but the rows are named from 1, so chair 0 has the path
// "UI_Settlement/frame/1".
static std::string row(int chair) {
    return "UI_Settlement/frame/" + std::to_string(chair + 1);
}

// The cards of a row lie in one line: melds, hand, and the winning card.
void UIHMCPSettlement::buildScene(SceneObject& panel) {
    constexpr double rowHeight = 186;
    constexpr double cardWidth = 30;
    constexpr double cardHeight = 104;
    auto& root = hidden(panel.add(sceneObject));
    auto& frame = addSprite(root, "frame", {}, "panel", 1422, 800);
    addLabel(frame, "Title", {0, 355, 0}, "本局结算", 34);
    addLabel(frame, "Room", {-560, 355, 0}, "", 24);
    addLabel(frame, "Round", {-350, 355, 0}, "", 24);
    addLabel(frame, "JiangText", {-215, 355, 0}, "将牌", 22);
    addHMCPRow(frame, "Jiang", {-205, 355, 0}, 2, 30, 28, 60);
    for (int chair = 0; chair < 3; ++chair) {
        // The row gets no sprite here, because showResult picks one by win or loss. The rows lie
        // at y 222, 36 and -150.
        auto& line = addSprite(frame, std::to_string(chair + 1), {0, 222 - chair * rowHeight, 0}, "", 1390,
                               rowHeight - 10);
        PlayerPart::build(line, {-640, 24, 0}, {-640, -34, 0}, 100);
        addMark(line, "Housekeeper", {-640, -66, 0}, "房主");
        auto& all = line.add("Cards", {-660, 24, 0});
        for (int meld = 0; meld < melds; ++meld) {
            addHMCPPile(all, "Meld" + std::to_string(meld + 1), handPlace + Vector3{meld * step, 0, 0},
                        cardWidth, cardHeight / 4);
        }
        addHMCPRow(all, "Hand", handPlace, 23, step, cardWidth, cardHeight);
        addHMCPCard(line, "HuCard", {430, 24, 0}, cardWidth, cardHeight);
        addMark(line, "MaiZhuang", {-540, -58, 0}, "买庄");
        addLabel(line, "XiPai", {-440, -58, 0}, "喜牌", 22);
        addLabel(line, "XiPai/Text", {45, 0, 0}, "", 22);
        addLabel(line, "HuShu", {-300, -58, 0}, "胡数", 22);
        addLabel(line, "HuShu/Text", {50, 0, 0}, "", 22);
        addLabel(line, "HuName", {60, -58, 0}, "", 24);
        addMark(line, "HuPai", {570, 48, 0}, "胡牌");
        ScorePart::build(line, "totalScore", {570, -8, 0}, 40, 208);
    }
    addButton(frame, "Next", {0, -335, 0}, "继续");
}

UIHMCPSettlement::UIHMCPSettlement(ScriptPanel& scriptPanel)
    : UISettlement(scriptPanel), panel_(scriptPanel) {
    // The click handler keeps a pointer to this object, which must therefore outlive the handler.
    ScriptHelper::AddClick(scriptPanel.need("UI_Settlement/frame/Next"), [this] { OnClickNext(); });
}

void UIHMCPSettlement::Init(const HMCPGameEnd& gameEndData) {
    const auto& data = GlobalDataManager::getInstance();
    auto& table = *TableLogic::getInstance();
    // buildScene has made three rows, so GAME_PLAYER must not exceed 3, and the record needs a
    // seat for every chair, or at() throws.
    for (int chair = 0; chair < table.GAME_PLAYER; ++chair) {
        const auto* user = table.userAt(chair);
        const auto& seat = gameEndData.seats.at(static_cast<std::size_t>(chair));
        // An empty chair is shown with a default User, which overwrites the player of an earlier
        // round.
        showPlayer(row(chair), user ? *user : User());
        showCards(row(chair), seat);
        showResult(row(chair), seat);
    }
    showHMCPCards(*panel_.need("UI_Settlement/frame/Jiang"), gameEndData.cbJiangCard);
    if (const auto* room = data.getCurrentRoomInfo()) {
        panel_.need<Label>("UI_Settlement/frame/Room")->text = "房间号:" + std::to_string(room->password);
    }
    panel_.need<Label>("UI_Settlement/frame/Round")->text =
        "局数:" + std::to_string(data.getOpenPlayCount()) + "/" + std::to_string(data.getOpenTotalCount());
}

void UIHMCPSettlement::showPlayer(const std::string& line, const User& user) const {
    PlayerPart(panel_, line).show(user);
    panel_.need(line + "/Housekeeper")
        ->SetActive(user.dwUserID == GlobalDataManager::getInstance().getOpenOwnerID());
}

void UIHMCPSettlement::showCards(const std::string& line, const HMCPGameEnd::Seat& seat) const {
    const auto all = panel_.need(line + "/Cards");
    int shown = 0;
    for (int place = 1; place <= melds; ++place) {
        const bool laid = place <= static_cast<int>(seat.melds.size());
        // Places past the last meld get an empty list, or they would keep the melds of the round
        // before.
        showHMCPCards(*all->find("Meld" + std::to_string(place)),
                      laid ? hmcpMeldCards(seat.melds[place - 1]) : std::vector<int>());
        shown += laid;
    }
    const auto hand = all->find("Hand");
    // The hand moves right by one step for each meld laid, to the first free place: two melds put
    // it at x 115.8 + 64 = 179.8. It is set from handPlace each time, so the shifts don't add up
    // over the rounds.
    hand->localPosition = handPlace + Vector3{shown * step, 0, 0};
    showHMCPCards(*hand, seat.cbCardData);
    SetHMCPCard(*panel_.need(line + "/HuCard"), seat.fourteenthCard);
}

void UIHMCPSettlement::showResult(const std::string& line, const HMCPGameEnd::Seat& seat) const {
    std::string names;
    for (const auto& name : seat.huData) {
        // The comma goes before every name but the first, so no win leaves the text empty.
        names += (names.empty() ? "" : ",") + name;
    }
    panel_.need<Sprite>(line)->spriteName =
        seat.won ? "img_settlement_frame_01" : "img_settlement_frame_01_01";
    panel_.need(line + "/HuPai")->SetActive(seat.won);
    panel_.need<Label>(line + "/HuName")->text = names;
    panel_.need(line + "/MaiZhuang")->SetActive(seat.bBuyZ);
    // The number is a child of this label and disappears with it, so the "X0" written below is not
    // seen.
    panel_.need(line + "/XiPai")->SetActive(seat.cbXiCard > 0);
    panel_.need<Label>(line + "/XiPai/Text")->text = "X" + std::to_string(seat.cbXiCard);
    panel_.need<Label>(line + "/HuShu/Text")->text = std::to_string(seat.lSelfScore);
    ScorePart(panel_, line + "/totalScore").showSum(seat.lGameScore, true);
}

}  // namespace tables::HMCP
