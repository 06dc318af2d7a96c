#include "Games/GoldRoom/askToBuy.h"

#include "Common/ACommonFunc.h"

namespace tables {

void askToBuy(const std::string& goods, int price, UITipManager::Answer onConfirm) {
    UITipManager::AskToSpend("是否花费" + std::to_string(price) + "元宝购买" + goods +
                                 "？\n[FF0000FF]此次充值可获得" + numberText(price / 100.0) + "股权额度！",
                             "确定", "取消", std::move(onConfirm));
}

}  // namespace tables
