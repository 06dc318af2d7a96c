#pragma once

#include <array>
#include <cstdint>
#include <map>
#include <string>
#include <vector>

#include "Common/GlobalDef.h"
#include "Games/Mahjong/Records.h"
#include "Shell/ZOzReader.h"

namespace tables::GYZJMJ {

// The score lines of Guiyang, in beans (豆): the win, kongs, and above all the chickens. One of bamboos and
// eight of dots are chickens by themselves, others by a tile that is turned up at the round's end.

enum GYZJMJTile : int { ChuiFengJi = 14, WuGuJi = 17, YaoJi = 19 };

// The room's rules, as the server tells them.
struct GYZJMJOptions {
    bool wuGuJi = false;
    bool vertical = false;  // the turned up tile's neighbours are chickens, not only the next one
    bool oneself = false;   // and the tile itself
    bool manTangJi = false;
    bool ziMoJia = false;
    bool lianZhuangJia = false;
    bool douQuanBao = false;
    bool liuJu = false;  // a drawn round shows the chickens, too
    bool air = false;    // the five of dots blows the chickens away

    static constexpr std::size_t bytes = 9;
    static GYZJMJOptions read(ZOzReader& reader);
    // In the order of the suit, whose ends meet.
    std::vector<int> fanJiDatas(int fanCardData) const;
    bool chuiFengBool(int fanCardData) const;
};

// What the server tells of a round's chickens before it ends the round.
struct GYZJMJRound {
    enum JiaoZui { WeiJiaoZui, YiJiaoZui, YiHuPai };  // not ready, ready, won
    // Whose discarded chicken another player has claimed.
    struct ZeRenJi {
        int provider = INVALID_CHAIR;
        int cusvider = INVALID_CHAIR;
    };
    // A player's chickens of one kind, 1 to 7, and what they are worth.
    struct JiPai {
        int kind = 0;
        int num = 0;
        double fenshu = 0;
    };

    int fanCardData = 0;               // the tile turned up
    std::array<int, 4> huKing{};       // by chair
    std::map<int, ZeRenJi> zeRenJi{};  // by tile
    // By player, from the own one on in the order of play; none before they are told.
    std::vector<std::vector<JiPai>> jiPaiData{};
};

// What the end itself tells.
struct GYZJMJEnd {
    struct QuanBao {
        int provider = INVALID_CHAIR;
        int customer = INVALID_CHAIR;
        double fenQuanbao = 0;
    };

    int zimoCard = INVALID_CHAIR;  // who drew the winning tile
    int wPointGunUser = INVALID_CHAIR;
    bool liuJu = false;
    std::array<int, 4> cbHuInfo{};  // by chair
    std::array<double, 4> lianZhan{};
    std::vector<GangRecord> dou{};  // of the own player
    std::vector<QuanBao> quanBao{};
};

// A win by the bits of its hand: name, beans, and the effect of a special last tile. Without a name it is
// none.
struct GYZJMJHu {
    std::string name;
    int fenshu = 0;
    int effect = 0;
};
GYZJMJHu GYZJMJHuInfo(int cbHuInfo);

std::vector<DetailScoreInfo> GYZJMJScoreLines(int own, const GYZJMJOptions& options, const GYZJMJRound& round,
                                              const GYZJMJEnd& end);

}  // namespace tables::GYZJMJ
