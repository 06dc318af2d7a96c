/*
 * Lists the quick phrases with the clips that speak them, in the usual wording and in a variant
 * that changes one line.
 */
#include "Games/Table/TableProfile.h"

#include <algorithm>

namespace tables {

const std::vector<QuickPhrase>& quickPhrases() {
    static const std::vector<QuickPhrase> phrases{
        {"大家好，很高兴见到各位", "dajiahao"},
        {"快点啊，等到花儿都谢了", "kuaidian"},
        {"你的牌打的也太好了", "dadehao"},
        {"不要吵了不要吵了，专心玩游戏吧", ""},
        {"怎么又断线，网络怎么这么差啊", "duanxian"},
        {"不好意思，我要离开一会儿", "buhaoyisi"},
        {"不要走，决战到天亮", ""},
        {"你是MM还是GG", "mmorgg"},
        {"我们交个朋友吧，能不能告诉我你的联系方式", "jiaogepengyou"},
        {"再见了，我会想念大家的", ""},
    };
    return phrases;
}

std::vector<QuickPhrase> friendlyPhrases() {
    auto phrases = quickPhrases();
    // The entry is found by its clip and dereferenced at once, so this clip has to stay in
    // quickPhrases().
    std::ranges::find(phrases, "jiaogepengyou", &QuickPhrase::clip)->text = "交个朋友吧，能告诉我联系方式吗";
    return phrases;
}

}  // namespace tables
