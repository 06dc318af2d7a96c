/*
 * Offers gold for sale and follows one purchase through several replies. offer() requests the
 * list, OnGetLoseInFo turns it into a grid with one button per priced offer, and a click goes
 * through OnBuyOrange to the buying request. A successful answer only requests a currency refresh;
 * the refresh result then settles purchase_ and closes the panel. A refused purchase is settled at
 * once and leaves the panel open.
 */
#include "Games/DDZ/Allowance.h"

#include <charconv>

#include "Common/ACommonFunc.h"
#include "Games/GoldRoom/ReplyFields.h"
#include "Games/GoldRoom/addPopup.h"
#include "Games/GoldRoom/askToBuy.h"
#include "Games/Table/SceneParts.h"
#include "Shell/GameSocketBase.h"
#include "Shell/ScriptHelper.h"
#include "Shell/UITipManager.h"

namespace tables::DDZ {

static constexpr auto panelName = "UI_BuChang";
static constexpr auto grid = "UI_BuChang/frame_03/GridTran";

void Allowance::buildScene(SceneObject& panel) {
    auto& frame = addPopup(panel, "UI_BuChang/frame_03", 760, 360);
    addLabel(frame, "Title", {0, 140, 0}, "桔子补偿", 30);
    addLabel(frame, "Text", {0, 100, 0}, "用元宝购买桔子", 22);
    frame.add("GridTran", {-240, 55, 0}).addComponent<Grid>(240, 115, 3);
}

Allowance::Allowance(UITable& screen, int kind) : screen_(screen), kind_(kind) {
    auto& web = WebRequest::getInstance();
    // Both handlers capture this, so they may run only while this object lives.
    web.AddCommand("game_bankrupt_allowance_list", [this](const auto& reply) { OnGetLoseInFo(reply); });
    web.AddCommand("game_bankrupt_allowance", [this](const auto& reply) { OnGetBuySpecialInfo(reply); });
}

void Allowance::offer() {
    WebRequest::getInstance().g_SendSpecialGift(kind_);
}

// In ingots; 0 for what is no whole number.
static int priceOf(const WebRequest::Fields& offered) {
    const auto text = textOf(offered, "UB");
    int price = 0;
    // from_chars stops at the first character that is no digit, so the end pointer is compared
    // too: "12" gives 12, but "12a" gives 0 instead of 12. Empty or overflowing text sets an error
    // and also gives 0. "-5" is read as -5, which the caller drops along with 0.
    const auto read = std::from_chars(text.data(), text.data() + text.size(), price);
    return read.ec == std::errc() && read.ptr == text.data() + text.size() ? price : 0;
}

void Allowance::OnGetLoseInFo(const WebRequest::Reply& reply) {
    // The grid is emptied before anything else, or a second list would be appended to the first.
    // This also hides the panel, so the early return below leaves it closed.
    OnCloseBuChangPanel();
    if (!reply.result || reply.list.empty() || numberOf(reply.fields, "allowanceNumber") <= 0) {
        return;
    }
    const auto items = screen_.scriptPanel.need(grid);
    for (const auto& offered : reply.list) {
        const int price = priceOf(offered);
        if (price <= 0) {
            continue;
        }
        const auto score = numberOf(offered, "score");
        // Numbered by the items already in the grid, not by the place in the reply: if the second
        // of three offers is skipped, the others become BuChangItem1 and BuChangItem2.
        auto& item = items->add("BuChangItem" + std::to_string(items->childCount() + 1));
        addLabel(item, "Label", {}, formatScoreText(static_cast<double>(score)), 28);
        ScriptHelper::AddClick(addButton(item, "BUY_Button", {0, -50, 0}, textOf(offered, "UB")).ref(),
                               [this, price, score] { OnBuyOrange(price, score); });
    }
    items->get<Grid>()->Reposition();
    // Stays hidden if every offer was skipped for its price.
    screen_.show(panelName, items->childCount() > 0);
}

void Allowance::OnBuyOrange(int price, std::int64_t score) {
    askToBuy(purchase_, formatScoreText(static_cast<double>(score)) + "桔子", price,
             [this, price, score] { WebRequest::getInstance().g_SendBuySpecial(kind_, price, score); });
}

// The player's gold is asked for anew, which tells of the purchase.
void Allowance::OnGetBuySpecialInfo(const WebRequest::Reply& reply) {
    if (reply.result) {
        GameSocketBase::getInstance().sendRefreshCurrencyMsg(kind_);
    } else {
        // No refresh is requested after a refusal, so the purchase has to be settled here.
        purchase_.answered();
        UITipManager::ShowConfirm(reply.info);
    }
}

void Allowance::onUserRefreshCoinSuccessResult(const RefreshCoinResult& result) {
    // A refresh on another channel leaves both the purchase and the panel as they are.
    if (result.Channel == 1 || result.Channel == 3) {
        purchase_.answered();
        OnCloseBuChangPanel();
    }
}

void Allowance::OnCloseBuChangPanel() {
    screen_.scriptPanel.need(grid)->destroyChildren();
    screen_.show(panelName, false);
}

}  // namespace tables::DDZ
