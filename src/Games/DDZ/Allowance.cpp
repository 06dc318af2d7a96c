#include "Games/DDZ/Allowance.h"

#include "Common/ACommonFunc.h"
#include "Games/GoldRoom/ReplyFields.h"
#include "Games/GoldRoom/addPopup.h"
#include "Games/GoldRoom/askToBuy.h"
#include "Games/Table/SceneParts.h"
#include "Shell/GameSocketBase.h"
#include "Shell/ScriptHelper.h"
#include "Shell/UITipManager.h"

namespace tables {

static constexpr auto panelName = "UI_BuChang";
static constexpr auto grid = "UI_BuChang/frame_03/GridTran";

void Allowance::buildScene(SceneObject& panel) {
    auto& frame = addPopup(panel, "UI_BuChang/frame_03", 760, 360);
    addLabel(frame, "Title", {0, 140, 0}, "桔子补偿", 30);
    addLabel(frame, "Text", {0, 100, 0}, "用元宝购买桔子", 22);
    frame.add("GridTran", {-240, 55, 0}).addComponent<Grid>(240, 115, 3);
}

Allowance::Allowance(UITable& screen) : screen_(screen) {
    auto& web = WebRequest::getInstance();
    web.AddCommand("game_bankrupt_allowance_list", [this](const auto& reply) { OnGetLoseInFo(reply); });
    web.AddCommand("game_bankrupt_allowance", [this](const auto& reply) { OnGetBuySpecialInfo(reply); });
}

static int gameKind() {
    const auto* room = GlobalDataManager::getInstance().getCurrentRoomInfo();
    return room ? room->GameKind : 0;
}

void Allowance::offer() {
    WebRequest::getInstance().g_SendSpecialGift(gameKind());
}

void Allowance::OnGetLoseInFo(const WebRequest::Reply& reply) {
    OnCloseBuChangPanel();
    if (!reply.result || reply.list.empty() || numberOf(reply.fields, "allowanceNumber") <= 0) {
        return;
    }
    const auto items = screen_.scriptPanel.need(grid);
    for (const auto& offered : reply.list) {
        const int price = static_cast<int>(numberOf(offered, "UB"));
        const auto score = numberOf(offered, "score");
        auto& item = items->add("BuChangItem" + std::to_string(items->childCount() + 1));
        addLabel(item, "Label", {}, formatScoreText(static_cast<double>(score)), 28);
        ScriptHelper::AddClick(addButton(item, "BUY_Button", {0, -50, 0}, textOf(offered, "UB")).ref(),
                               [this, price, score] { OnBuyOrange(price, score); });
    }
    items->get<Grid>()->Reposition();
    screen_.show(panelName, true);
}

void Allowance::OnBuyOrange(int price, std::int64_t score) {
    askToBuy(formatScoreText(static_cast<double>(score)) + "桔子", price,
             [price, score] { WebRequest::getInstance().g_SendBuySpecial(gameKind(), price, score); });
}

// The player's gold is asked for anew, which tells of the purchase.
void Allowance::OnGetBuySpecialInfo(const WebRequest::Reply& reply) {
    if (reply.result) {
        GameSocketBase::getInstance().sendRefreshCurrencyMsg(gameKind());
    } else {
        UITipManager::ShowConfirm(reply.info);
    }
}

void Allowance::onUserRefreshCoinSuccessResult(const RefreshCoinResult& result) {
    if (result.Channel == 1 || result.Channel == 3) {
        OnCloseBuChangPanel();
    }
}

void Allowance::OnCloseBuChangPanel() {
    screen_.scriptPanel.need(grid)->destroyChildren();
    screen_.show(panelName, false);
}

}  // namespace tables
