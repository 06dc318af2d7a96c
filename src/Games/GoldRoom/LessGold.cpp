#include "Games/GoldRoom/LessGold.h"

#include "Common/ACommonFunc.h"
#include "Shell/GameMessage.h"
#include "Shell/GameSocketBase.h"
#include "Shell/UITipManager.h"

namespace tables {

void LessGold::onGameEventCallback(int wSubCmdID, ZOzReader& pszData) {
    if (wSubCmdID == messages_.SUB_S_LESSGOLD) {
        onLessGold(pszData);
    } else if (wSubCmdID == messages_.SUB_S_USERGOLDNOTIFY) {
        onGoldNotfy(pszData);
    }
}

void LessGold::onLessGold(ZOzReader& reader) {
    const auto& game = *TableLogic::getInstance();
    for (int left = reader.count(game.GAME_PLAYER); left > 0; --left) {
        const int chair = reader.chair(game.GAME_PLAYER);
        if (game.isSeat(chair) && chair == game.ownChair()) {
            offerGold();
        }
    }
}

void LessGold::offerGold() {
    const auto& data = GlobalDataManager::getInstance();
    const auto* room = data.getCurrentRoomInfo();
    const auto* self = data.getSelfUser();
    const auto offer = offers_.find(room ? room->RoomType : 0);
    if (offer == offers_.end() || self->Diamond < offer->second.diamonds) {
        sendGiveUp();
        UITipManager::ShowConfirm("您的桔子已不足支付本次比赛，无法继续游戏。");
        return;
    }
    const auto [diamonds, gold] = offer->second;
    const auto exchange = "消耗" + formatMoney(diamonds) + "钻石兑换" + formatMoney(gold) + "桔子？";
    const auto giveUp = [this] { sendGiveUp(); };
    const auto buy = [price = diamonds] { GameSocketBase::getInstance().sendBuyGoldMsg(price); };
    const auto confirm = [exchange, buy, giveUp] {
        UITipManager::ShowTip("确认" + exchange, "确认", "取消", buy, giveUp);
    };
    UITipManager::ShowTip("您的桔子已不足支付本次比赛，是否" + exchange, "是", "否", confirm, giveUp);
}

void LessGold::sendGiveUp() {
    sendGameMessage(messages_.SUB_C_GIVE_UP, {});
}

void LessGold::onGoldNotfy(ZOzReader& reader) {
    auto& game = *TableLogic::getInstance();
    const int chair = reader.chair(game.GAME_PLAYER);
    const auto userGold = reader.readLong();
    if (auto* user = GlobalDataManager::getInstance().getUserByChair(chair); user && game.isSeat(chair)) {
        user->lScore = userGold;
        game.onUserScoreCallback(user->dwUserID);
        screen_.ShowScore(game.seatSlot(chair), userGold);
    }
}

void LessGold::onUserRefreshCoinSuccessResult(const RefreshCoinResult& result) {
    switch (result.Channel) {
        case 1:
        case 3:
            UITipManager::ShowConfirm("购买成功");
            screen_.ShowScore(1, result.Original + result.AddAmount);
            break;
        case 2:
            UITipManager::ShowConfirm("领取成功");
            break;
    }
}

}  // namespace tables
