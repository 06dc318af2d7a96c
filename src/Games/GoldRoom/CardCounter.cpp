/*
 * Shows how many cards of each rank are still unseen, for as long as the player has paid time. A
 * coroutine compares the expiry with the clock every second and is the only place that changes
 * canUseCardTool, which decides whether a tap opens the counts or the shop. The counts are kept up
 * to date even while hidden, through setCounts and see, so they are right whenever they are
 * opened. A purchase doesn't unlock anything by itself; the countdown has to be started again with
 * the new expiry.
 */
#include "Games/GoldRoom/CardCounter.h"

#include <algorithm>
#include <array>

#include "Games/GoldRoom/addPopup.h"
#include "Games/GoldRoom/askToBuy.h"
#include "Games/Table/SceneParts.h"
#include "Shell/GameSocketBase.h"
#include "Shell/ScriptHelper.h"
#include "Shell/Table/TileWidgets.h"
#include "Shell/UITipManager.h"

namespace tables {

static const std::string button = "TopLeft/jipaiqi";
static const std::string counts = "JiFenBan/cardNum";
static const std::string shop = "CardToolBuy";

void CardCounter::buildScene(SceneObject& panel, const std::vector<Goods>& goods) {
    constexpr double column = 36;
    constexpr int perRow = 8;
    // Indexed by rank, with an empty entry for 0, which no card has.
    constexpr std::array captions{"",  "A", "2",  "3", "4", "5", "6",  "7",
                                  "8", "9", "10", "J", "Q", "K", "小", "大"};
    // The order on the screen, from the big joker down to 3, with 2 and the ace above the king.
    constexpr std::array order{15, 14, 2, 1, 13, 12, 11, 10, 9, 8, 7, 6, 5, 4, 3};
    addLabel(hidden(addButton(panel, button, {-400, 365, 0}, "记牌器", 90, 48)), "count", {0, -36, 0},
             "未购买", 18);

    auto& block = hidden(addSprite(panel, counts, {0, -150, 0}, "toast", 9 * column, 112));
    for (int place = 0; const int rank : order) {
        // Eight cells in the upper row and seven in the lower: place 0 is at x -126, place 7 at
        // 126, and place 8 starts the second row at -126.
        const Vector3 cell{(place % perRow - 3.5) * column, place < perRow ? 12.0 : -40.0, 0};
        // Named by rank and not by place, since ShowCardCount looks it up by rank.
        auto& count = addLabel(block, std::to_string(rank), cell, "", 22);
        count.addComponent<SwitchFontController>();
        addLabel(count, "Rank", {0, 24, 0}, captions.at(rank), 18);
        ++place;
    }

    auto& frame = addPopup(panel, "CardToolBuy/frame", 640, 300);
    addLabel(frame, "Title", {0, 105, 0}, "记牌器", 30);
    double x = -200;
    for (std::size_t i = 0; i < goods.size(); ++i) {
        // Offers are named from 1, and the constructor connects as many buttons as it has goods.
        // Both must get the same list, or a button would sell something other than it says.
        auto& offer =
            addButton(frame, std::to_string(i + 1), {x, -50, 0}, std::to_string(goods[i].price) + "元宝");
        addLabel(offer, "Days", {0, 60, 0}, std::to_string(goods[i].days) + "天");
        x += 200;
    }
}

CardCounter::CardCounter(UITable& screen, const Counts& fullDeck, std::vector<Goods> goods)
    : screen_(screen), fullDeck_(fullDeck), goods_(std::move(goods)) {
    const auto& panel = screen.scriptPanel;
    screen.show(button, true);
    ScriptHelper::AddClick(panel.getItem(button), [this] { OnClickRemember(); });
    // Goes by goods_, because the parameter has been moved from.
    for (std::size_t i = 0; i < goods_.size(); ++i) {
        ScriptHelper::AddClick(panel.getItem(shop + "/frame/" + std::to_string(i + 1)),
                               [this, i] { OnBuyCardTool(goods_[i]); });
    }
    WebRequest::getInstance().AddCommand("user_buy_goods",
                                         [this](const auto& reply) { UCionBuyData(reply); });
    setCounts(fullDeck_);
}

void CardCounter::onUserUpdateRecordToolCallback(std::int64_t iRecordToolTime) {
    auto& data = GlobalDataManager::getInstance();
    if (auto* self = data.getUserByID(data.getSelfUserID())) {
        // An expiry on the same clock as World's, not a length of time. remainingSeconds takes the
        // difference.
        self->wCardTool = iRecordToolTime;
        restart();
    }
}

void CardCounter::UserStateChange(std::uint32_t dwUserID, int, int) {
    // Only the own state matters, as the expiry is read from the own user's data.
    if (dwUserID == GlobalDataManager::getInstance().getSelfUserID()) {
        restart();
    }
}

void CardCounter::restart() {
    // Stops the running countdown first, so there is never more than one writing the label.
    remainTime_.clear();
    remainTime_.start(OnChargeRemainTime());
}

static std::string remainText(std::int64_t seconds) {
    const auto twoDigits = [](std::int64_t value) { return (value < 10 ? "0" : "") + std::to_string(value); };
    // Whole units only: 93784 seconds are 1 day, 2 hours, 3 minutes and 4 seconds and give 01, 02
    // and 03. In the last minute all three are 00.
    return twoDigits(seconds / 86400) + "天" + twoDigits(seconds / 3600 % 24) + "小时" +
           twoDigits(seconds / 60 % 60) + "分钟";
}

static std::int64_t remainingSeconds() {
    const auto* self = GlobalDataManager::getInstance().getSelfUser();
    // Without an own user the time counts as used up. After the expiry the difference is negative,
    // which the countdown treats like 0.
    return self ? self->wCardTool - World::current().clock() : 0;
}

Coroutine CardCounter::OnChargeRemainTime() {
    // Read anew on each pass instead of counted down, so late wakeups add no error and a changed
    // expiry takes effect within a second.
    for (auto left = remainingSeconds(); left > 0; left = remainingSeconds()) {
        canUseCardTool = true;
        screen_.write(button + "/count", remainText(left));
        co_await WaitForSeconds(1);
    }
    canUseCardTool = false;
    screen_.write(button + "/count", "未购买");
    // Closes counts that are open when the time runs out, as a tap would now lead to the shop.
    screen_.show(counts, false);
}

void CardCounter::onRoundEnd(const std::vector<std::int64_t>&) {
    screen_.show(counts, false);
}

void CardCounter::ResetAll() {
    screen_.show(counts, false);
    setCounts(fullDeck_);
}

void CardCounter::setCounts(const Counts& cardCount) {
    CradCountTb = cardCount;
    // Starts at 1 because there is no label for rank 0.
    for (int rank = 1; rank < static_cast<int>(CradCountTb.size()); ++rank) {
        ShowCardCount(rank);
    }
}

void CardCounter::see(int rank) {
    // May fall below 0 if more cards are seen than were counted. ShowCardCount shows 0 then, while
    // the stored number stays negative.
    --CradCountTb.at(rank);
    ShowCardCount(rank);
}

void CardCounter::ShowCardCount(int rank) {
    const auto label = counts + "/" + std::to_string(rank);
    const int left = std::max(0, CradCountTb.at(rank));
    screen_.write(label, std::to_string(left));
    // Color 1 marks a rank with no cards left, 0 all others. It is set each time, so a reset
    // brings the usual color back.
    screen_.scriptPanel.need<SwitchFontController>(label)->SwitchColor(left == 0 ? 1 : 0);
}

void CardCounter::show() {
    // Without paid time this hides the counts, so callers needn't check first.
    screen_.show(counts, canUseCardTool);
}

void CardCounter::OnClickRemember() {
    if (canUseCardTool) {
        screen_.show(counts, !screen_.scriptPanel.need(counts)->activeSelf());
    } else {
        screen_.show(shop, true);
    }
}

void CardCounter::OnBuyCardTool(const Goods& goods) {
    screen_.show(shop, false);
    askToBuy(purchase_, std::to_string(goods.days) + "天记牌器", goods.price,
             [id = goods.id] { WebRequest::getInstance().g_SendBuyNewGoods(id); });
}

void CardCounter::UCionBuyData(const WebRequest::Reply& reply) {
    // Comes before the result is looked at, so that a refused purchase can be tried again too.
    purchase_.answered();
    if (reply.result) {
        UITipManager::ShowConfirm("购买成功");
        GameSocketBase::getInstance().sendCardTools();
    } else {
        UITipManager::ShowConfirm(reply.info);
    }
}

}  // namespace tables
