#include "Games/Mahjong/MahjongProfile.h"

namespace tables {

std::vector<std::string> MahjongProfile::tileNames() {
    return {"",   "W1", "W2", "W3", "W4", "W5", "W6", "W7", "W8", "W9", "B1", "B2",
            "B3", "B4", "B5", "B6", "B7", "B8", "B9", "T1", "T2", "T3", "T4", "T5",
            "T6", "T7", "T8", "T9", "EA", "SO", "WE", "NO", "ZH", "FA", "BA"};
}

std::vector<std::string> MahjongProfile::tileClips() {
    std::vector<std::string> clips{""};
    for (const auto* suit : {"wan", "tong", "tiao"}) {
        for (int rank = 1; rank <= 9; ++rank) {
            clips.push_back(std::to_string(rank) + suit);
        }
    }
    clips.insert(clips.end(), {"dongfeng", "nanfeng", "xifeng", "beifeng", "hongzhong", "fa", "bai"});
    return clips;
}

const std::vector<SeatEffect>& seatEffects() {
    static const std::vector<SeatEffect> effects{
        {1, {"UITeXiao_Chi"}, "chi"},
        {2, {"UITeXiao_Peng"}, "peng"},
        {3, {"UITeXiao_Gang"}, "gang"},
        {4, {"UITeXiao_Hu", "UITeXiao_Hu2", "UITeXiao_Hu3", "UITeXiao_Hu4"}, "hupai"},
        {5, {"UITeXiao_ZiMo"}, "zimo"},
        {8, {"UITeXiao_GangShangHua"}, "zimo"},
    };
    return effects;
}

}  // namespace tables
