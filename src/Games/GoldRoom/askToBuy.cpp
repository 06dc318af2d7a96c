/*
 * Puts the question for a purchase in ingots, or shows a waiting toast while the purchase rests.
 */
#include "Games/GoldRoom/askToBuy.h"

#include "Common/ACommonFunc.h"

namespace tables {

void askToBuy(Asked& purchase, const std::string& goods, int price, UITipManager::Answer onConfirm) {
    if (purchase.rests()) {
        return UIToast::Show(UIWaiting::text);
    }
    UITipManager::AskToSpend("是否花费" + std::to_string(price) + "元宝购买" + goods +
                                 "？\n[FF0000FF]此次充值可获得" + numberText(price / 100.0) + "股权额度！",
                             "确定", "取消", [&purchase, onConfirm = std::move(onConfirm)] {
                                 // Checked again on the answer, since another purchase may have
                                 // begun while the question stood. The purchase is held by
                                 // reference and must outlive the question.
                                 if (purchase.ask()) {
                                     onConfirm();
                                 }
                             });
}

}  // namespace tables
