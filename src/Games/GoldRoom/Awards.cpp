/*
 * Turns award messages into something seen at the table. A change of shares becomes a chat bubble
 * at the seat that it concerns, with a text chosen by the kind of change and the multiple. Medals
 * fill one hidden object at the front seat, which is then shown through its HideAfter. The class
 * keeps no state besides the screen.
 */
#include "Games/GoldRoom/Awards.h"

#include <array>

#include "Common/ACommonFunc.h"
#include "Games/Table/SceneParts.h"

namespace tables {

static constexpr auto medal = "WuYi_TeXiao_Anim";

void Awards::buildScene(SceneObject& panel, const TableProfile& profile) {
    constexpr double staying = 3;
    // Built at the first seat of the profile alone, which onUserGetWuYiInfo reaches as slot 1.
    auto& shown = hidden(panel.add(profile.seats.front().name + "/" + medal, {200, 182, 0}));
    shown.addComponent<HideAfter>(staying);
    addLabel(shown, "NameText", {0, 40, 0}, "恭喜您");
    addSprite(shown, "ticket_Ico", {-80, 0, 0}, "", 60, 60);
    addSprite(shown, "ticket_TXT", {0, 0, 0}, "", 90, 40);
    addLabel(shown, "Text", {80, 0, 0}, "", 30);
}

static std::string shareText(int wStockMultiple, std::int64_t wKindStock) {
    constexpr int single = 100;
    // The cast keeps the fraction: 250000 becomes 2.5, where whole numbers would give 2.
    auto amount = numberText(static_cast<double>(wKindStock) / 100000);
    // The multiple is in hundredths, so 100 is the plain award and 250 adds a factor of 2.5. Only
    // a multiple above 100 gets the text about the faster card.
    if (wStockMultiple > single) {
        amount += "X" + numberText(wStockMultiple / 100.0);
        return "哈哈，我赢得了" + amount + "股权积分，加速卡真好用。";
    }
    const std::array texts{"哈哈，我赢得了" + amount + "股权积分，你们要加油啊。",
                           "哦也！又拿到" + amount + "股权积分，游戏数据价值又增高了。",
                           "这" + amount + "股权积分拿的也太容易了，我的股权积分越来越多了。"};
    // Both bounds are inclusive and match the three texts, so another text needs a higher upper
    // bound.
    return texts.at(std::uniform_int_distribution<std::size_t>(0, 2)(World::current().random));
}

void Awards::onUpdateSharesCallback(int wChairID, int cbChangeType, int wStockMultiple,
                                    std::int64_t wKindStock) {
    constexpr int won = 1;
    const auto& game = *TableLogic::getInstance();
    // Chairs that aren't seats are dropped before seatSlot is asked for them.
    if (game.isSeat(wChairID)) {
        const auto text =
            cbChangeType == won ? shareText(wStockMultiple, wKindStock) : "恭喜获得赏金股权积分！";
        screen_.ShowUserChat(game.seatSlot(wChairID), text, wChairID);
    }
}

void Awards::onUserGetWuYiInfo(const std::vector<MedalAward>& awards) {
    constexpr int firstMedal = 10001;
    constexpr int lastMedal = 10005;
    const auto shown = screen_.seatItem(1, medal);
    for (const auto& award : awards) {
        shown->find("Text")->get<Label>()->text = "+" + std::to_string(award.dwGoodNum);
        // The sprites are numbered from 01: id 10001 gives 01 and 10005 gives 05. Another id
        // changes the amount but leaves both pictures as they were.
        if (award.dwGoodID >= firstMedal && award.dwGoodID <= lastMedal) {
            const auto number = "0" + std::to_string(award.dwGoodID - firstMedal + 1);
            shown->find("ticket_TXT")->get<Sprite>()->spriteName = "img_game_word_get_" + number;
            shown->find("ticket_Ico")->get<Sprite>()->spriteName = "img_activity_cm_05_fu_" + number;
        }
        shown->get<HideAfter>()->Show();
    }
}

// Gold rooms show no rounds otherwise.
void Awards::onGoldMatchInfoCallback() {
    screen_.show("Lbl_Round", true);
    TableLogic::getInstance()->showRound();
}

}  // namespace tables
