/*
 * Tells a change of shares in the chat bubble of the seat concerned. onUpdateSharesCallback
 * chooses the amount and wording by the profile and the type of change, and shareText builds the
 * sentence; a chair that is no seat is passed over.
 */
#include "Games/GoldRoom/Shares.h"

#include <array>

#include "Common/ACommonFunc.h"

namespace tables {

// Multiples come in hundredths: 100 is once, 250 is two and a half times.
static constexpr int single = 100;

std::string Shares::shareText(int wStockMultiple, std::int64_t wKindStock) const {
    // The stock comes in units of 1/100000, so 250000 stands for 2.5.
    auto amount = numberText(static_cast<double>(wKindStock) / 100000);
    if (wStockMultiple > single) {
        amount += "X" + numberText(wStockMultiple / 100.0);
        return "哈哈，我赢得了" + amount + gold_.sharesName + "，加速卡真好用。";
    }
    const std::array texts{
        "哈哈，我赢得了" + amount + gold_.sharesName + "，你们要加油啊。",
        "哦也！又拿到" + amount + gold_.sharesName + "，游戏数据价值又增高了。",
        "这" + amount + gold_.sharesName + "拿的也太容易了，我的" + gold_.sharesName + "越来越多了。"};
    // The upper bound has to follow the number of texts above.
    return texts.at(std::uniform_int_distribution<std::size_t>(0, 2)(World::current().random));
}

void Shares::onUpdateSharesCallback(int wChairID, std::int64_t fLimitCell, int cbChangeType,
                                    int wStockMultiple, std::int64_t wKindStock) {
    constexpr int won = 1;
    const auto& game = *TableLogic::getInstance();
    if (game.isSeat(wChairID)) {
        // Passing single keeps the multiple out of the sentence.
        const auto text = gold_.sharesInLimitCell ? shareText(single, fLimitCell)
                          : cbChangeType == won   ? shareText(wStockMultiple, wKindStock)
                                                  : "恭喜获得赏金" + gold_.sharesName + "！";
        screen_.ShowUserChat(game.seatSlot(wChairID), text, wChairID);
    }
}

}  // namespace tables
