/*
 * Puts a question before spending and ignores a confirmation that comes too soon after it, by
 * asking once more.
 */
#include "Games/GoldRoom/askToSpend.h"

#include "Common/ACommonFunc.h"
#include "Engine/World.h"

namespace tables {

void askToSpend(const std::string& text, const std::string& okText, const std::string& cancelText,
                const UITipManager::Answer& onOk, const UITipManager::Answer& onCancel) {
    constexpr double doubleTap = 0.5;
    const auto& scheduler = World::current().scheduler;
    // The texts and answers are copied, because the tap comes after this call has returned.
    const auto answer = [=, asked = scheduler.now(), &scheduler] {
        // A tap after 0.3 seconds repeats the question with a new start time, one after 0.5
        // seconds counts. Cancelling has no such delay.
        if (scheduler.now() - asked < doubleTap) {
            askToSpend(text, okText, cancelText, onOk, onCancel);
        } else {
            onOk();
        }
    };
    UITipManager::ShowTip(text, okText, cancelText, answer, onCancel);
}

void askToBuy(const std::string& goods, int price, const UITipManager::Answer& onConfirm) {
    askToSpend("是否花费" + std::to_string(price) + "元宝购买" + goods + "？\n[FF0000FF]此次充值可获得" +
                   numberText(price / 100.0) + "股权额度！",
               "确定", "取消", onConfirm);
}

}  // namespace tables
