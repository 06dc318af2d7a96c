/*
 * Keeps the seats' gold up to date and asks the own player, when he is short of it, whether to
 * exchange diamonds or give up. onLessGold starts the compass for the seats named and calls
 * offerGold for the own one, whose dialogs lead to answer, which sends the choice and leaves
 * answer_ waiting. While a question or an answer is open, a further message only sets toldAgain_.
 * A rise of the own gold, a purchase result or close ends the wait.
 */
#include "Games/GoldRoom/LessGold.h"

#include "Common/ACommonFunc.h"
#include "Games/GoldRoom/countOnCompass.h"
#include "Shell/GameMessage.h"
#include "Shell/GameSocketBase.h"
#include "Shell/UITipManager.h"

namespace tables {

LessGold::LessGold(UITable& screen, const GoldRoomProfile& gold) : screen_(screen), gold_(gold) {
    if (gold.SUB_S_LESSGOLD) {
        messages[*gold.SUB_S_LESSGOLD] = {
            .handle = [this](ZOzReader& reader) { onLessGold(reader); }, .waits = false, .always = true};
    }
    if (gold.SUB_S_USERGOLDNOTIFY) {
        messages[*gold.SUB_S_USERGOLDNOTIFY] = {
            .handle = [this](ZOzReader& reader) { onGoldNotfy(reader); }, .waits = false, .always = true};
    }
}

void LessGold::ResetAll() {
    if (!TableLogic::getInstance()->restoring()) {
        close();
    }
}

void LessGold::UserStateChange(std::uint32_t dwUserID, int wChairID, int) {
    if (dwUserID == GlobalDataManager::getInstance().getSelfUserID() && wChairID == INVALID_CHAIR) {
        close();
    }
}

std::unique_ptr<TablePart> LessGold::anew() {
    // The dialog's callbacks hold this object, so the question is withdrawn before another one
    // takes its place.
    close();
    return std::make_unique<LessGold>(screen_, gold_);
}

void LessGold::close() {
    UITipManager::Withdraw(question_);
    answer_.answered();
}

void LessGold::onLessGold(ZOzReader& reader) {
    constexpr int seconds = 20;
    const auto& game = *TableLogic::getInstance();
    // The message holds a count and then the chairs; one that is no seat is still read, so that
    // the next is read from the right place.
    for (int left = reader.count(game.GAME_PLAYER); left > 0; --left) {
        const int chair = reader.chair(game.GAME_PLAYER);
        if (!game.isSeat(chair)) {
            continue;
        }
        countOnCompass(seconds, game.ConvertUserChair(chair));
        if (chair == game.ownChair()) {
            offerGold();
        }
    }
}

// The message names the own seat again while another one is short of gold, too.
void LessGold::offerGold() {
    if (UITipManager::Stands(question_) || answer_.rests()) {
        toldAgain_ = true;
        return;
    }
    const auto& data = GlobalDataManager::getInstance();
    const auto* room = data.getCurrentRoomInfo();
    const auto* self = data.getSelfUser();
    before_ = self->lScore.value_or(0);
    const auto exchange = gold_.exchanges.find(room ? room->RoomType : 0);
    // By default a room of type 3 asks for 100 diamonds. With 99, or in a room whose type has no
    // entry, there is nothing to choose, and giving up is sent without a question.
    if (exchange == gold_.exchanges.end() || self->Diamond < exchange->second.diamonds) {
        sendGiveUp();
        UITipManager::ShowConfirm("您的桔子已不足支付本次比赛，无法继续游戏。");
        return;
    }
    const auto [diamonds, gold] = exchange->second;
    const auto price = "消耗" + formatMoney(diamonds) + "钻石兑换" + formatMoney(gold) + "桔子？";
    const auto giveUp = [this] { sendGiveUp(); };
    const auto buy = [this, diamonds = diamonds] {
        answer([diamonds] { GameSocketBase::getInstance().sendBuyGoldMsg(diamonds); });
    };
    // A yes leads to a second dialog. question_ then holds that one's number, so that close
    // withdraws whichever of the two stands.
    const auto confirm = [this, price, buy, giveUp] {
        question_ = UITipManager::AskToSpend("确认" + price, "确认", "取消", buy, giveUp);
    };
    question_ =
        UITipManager::ShowTip("您的桔子已不足支付本次比赛，是否" + price, "是", "否", confirm, giveUp);
}

void LessGold::answer(const std::function<void()>& send) {
    // A repeat that came while the question stood is settled by this answer; only one that comes
    // after it makes the callback ask again.
    toldAgain_ = false;
    answer_.ask([this] {
        if (toldAgain_) {
            offerGold();
        }
    });
    send();
}

void LessGold::sendGiveUp() {
    answer([this] { sendGameMessage(gold_.SUB_C_GIVEUP, {}); });
}

void LessGold::onGoldNotfy(ZOzReader& reader) {
    auto& game = *TableLogic::getInstance();
    const int chair = reader.chair(game.GAME_PLAYER);
    const auto userGold = reader.readLong();
    if (auto* user = GlobalDataManager::getInstance().getUserByChair(chair); user && game.isSeat(chair)) {
        // For the own seat the new total is stored whether it rose or not, but only a rise ends
        // the wait: after 500, a total of 100500 does, while 400 just becomes the next value to
        // compare with.
        if (chair == game.ownChair() && userGold > std::exchange(before_, userGold)) {
            answer_.answered();
        }
        user->lScore = userGold;
        game.onUserScoreCallback(user->dwUserID);
        screen_.ShowScore(game.seatSlot(chair), userGold);
    }
}

void LessGold::onUserRefreshCoinSuccessResult(const RefreshCoinResult& result) {
    // Channel 2 leaves both the wait and the shown score alone, and a channel not listed here does
    // nothing.
    switch (result.Channel) {
        case 1:
        case 3:
            answer_.answered();
            UITipManager::ShowConfirm("购买成功");
            screen_.ShowScore(1, result.Original + result.AddAmount);
            break;
        case 2:
            UITipManager::ShowConfirm("领取成功");
            break;
    }
}

}  // namespace tables
