/*
 * Keeps the open bet and the joined one as the server reports them and draws the panel from the
 * two. Nothing is redrawn when a bet opens; the panel is filled when the player taps the button or
 * when a join is confirmed during play. A tap on a multiple only sends the request, and joined_ is
 * set by the reply. The result clears it and is told as a chat bubble.
 */
#include "Games/GoldRoom/Bets.h"

#include "Games/GoldRoom/addPopup.h"
#include "Games/Table/SceneParts.h"
#include "Shell/GameSocketBase.h"
#include "Shell/ScriptHelper.h"

namespace tables {

static constexpr auto panelName = "GameBet";
static const std::string frame = "GameBet/PanelBg1/";
static constexpr auto noBet = "暂无竞猜";

void Bets::buildScene(SceneObject& panel) {
    hidden(addButton(panel, "Bet", {-662, 120, 0}, "竞猜", 90, 48));
    auto& bet = addPopup(panel, "GameBet/PanelBg1", 620, 280);
    addLabel(bet, "Label", {0, 90, 0}, noBet, 28);
    addLabel(bet, "LabelPrize", {0, 40, 0});
    addLabel(bet, "LabelCardNum", {0, 0, 0});
    hidden(addLabel(bet, "LabelJoin", {0, -80, 0}));
    hidden(addButton(bet, "1", {-110, -80, 0}, "1倍"));
    hidden(addButton(bet, "10", {110, -80, 0}, "10倍"));
}

Bets::Bets(UITable& screen) : screen_(screen) {
    const auto& panel = screen.scriptPanel;
    screen.show("Bet", true);
    ScriptHelper::AddClick(panel.getItem("Bet"), [this] { OnClickBetBtn(); });
    for (const int multiple : {1, 10}) {
        ScriptHelper::AddClick(panel.getItem(frame + std::to_string(multiple)),
                               [this, multiple] { join(multiple); });
    }
}

void Bets::OnClickBetBtn() {
    OnSendReqBetData();
    screen_.show(panelName, true);
}

void Bets::OnSendReqBetData() {
    // The joined bet goes before the open one, so the player keeps seeing the bet that the stake
    // is on.
    const auto& bet = joined_ ? joined_ : open_;
    for (const auto* button : {"1", "10"}) {
        // Joining is offered only for an open bet that isn't joined yet, and not while an earlier
        // request still rests.
        screen_.show(frame + button, open_ && !joined_ && !join_.rests());
    }
    screen_.show(frame + "LabelJoin", joined_.has_value());
    for (const auto* label : {"LabelPrize", "LabelCardNum"}) {
        screen_.show(frame + label, bet.has_value());
    }
    if (!bet) {
        // The other labels were hidden above, as there is neither a joined nor an open bet, so
        // their old texts can stay.
        return screen_.write(frame + "Label", noBet);
    }
    const auto cards = GlobalDataManager::getInstance().userAccount.BetCardNum;
    screen_.write(frame + "Label", bet->szDescribe);
    screen_.write(frame + "LabelPrize", "奖励:" + std::to_string(bet->llPrize) + "桔子");
    screen_.write(frame + "LabelCardNum", "剩余竞猜卡数量:" + std::to_string(cards) + "张");
    screen_.write(frame + "LabelJoin", "已参与" + std::to_string(bet->dwMultiple) + "倍竞猜");
}

void Bets::join(int multiple) {
    // A second tap while the first request is pending sends nothing, but the panel closes either
    // way.
    if (join_.ask()) {
        GameSocketBase::getInstance().JoinSendBetData(multiple);
    }
    screen_.show(panelName, false);
}

// The result of the one before may have been missed.
void Bets::OnRevReqBetTableDataCallback(const BetTableData& data) {
    // With bet 7 joined and open, the arrival of bet 8 drops the join, while bet 7 sent again
    // keeps it.
    if (open_ && open_->dwID != data.dwID) {
        joined_.reset();
    }
    open_ = data;
}

void Bets::OnRevReqBetUserDataCallback(const BetTableData& data) {
    join_.answered();
    // Must be set before the panel is drawn below, which then shows the joined multiple in place
    // of the buttons. The same goes for the number of cards.
    joined_ = data;
    GlobalDataManager::getInstance().userAccount.BetCardNum = data.PropCount;
    if (TableLogic::getInstance()->isGaming()) {
        OnClickBetBtn();
    }
}

void Bets::OnRevReqBetCheckCallback(const BetCheck& check) {
    const auto& game = *TableLogic::getInstance();
    // Cleared even if the chair isn't a seat, since the bet is over in any case.
    joined_.reset();
    if (game.isSeat(check.ChairID)) {
        const auto text =
            check.BetWin ? "竞猜成功获得" + std::to_string(check.Score) + "桔子!" : "竞猜失败,请再接再厉!";
        screen_.ShowUserChat(game.seatSlot(check.ChairID), text, check.ChairID);
    }
}

}  // namespace tables
