#pragma once

#include <array>
#include <cstdint>
#include <map>
#include <vector>

#include "Games/GYZJMJ/GYZJMJScores.h"
#include "Games/GYZJMJ/UIChaBaoJi.h"
#include "Games/Mahjong/MahjongPart.h"

namespace tables::GYZJMJ {

enum GYZJMJEffect : int {
    ZeRenJiEffect = OwnEffect,
    WuGuZeRenJiEffect,
    ChongFengJiEffect,
    WuGuChongFengJiEffect
};

// The chickens of Guiyang: the server tells each when it is discarded or claimed, and at the round's end what
// they are worth. The table marks them, and shows them before the settlement.
class GYZJMJChickens : public MahjongPart {
  public:
    explicit GYZJMJChickens(UIFXMJ& screen);

    GYZJMJOptions options;
    GYZJMJRound round;
    // The chairs of a restore that have discarded a chicken, by tile, and those between whom one went.
    struct Restored {
        std::map<int, int> chongFengJi;
        std::map<int, GYZJMJRound::ZeRenJi> zeRenJi;
    };
    Restored restored;
    bool liuJu = false;  // nobody has won the round

    void onRoundStart() override;
    Coroutine beforeWinners() override;
    Coroutine beforeSettlement() override;
    // Marked tiles lie closer as their river grows, and may leave it.
    void onDiscard(int, int) override { showMarks(); }
    void onMeld(const OperateResultInfo&) override { showMarks(); }
    void onRoundEnd(const std::vector<std::int64_t>&) override { showMarks(); }
    void onRestored(const GameSceneInfo& scene) override;
    void ResetAll() override;

  private:
    // A chicken on the table: a discard, or in the melds of who claimed it.
    struct Mark {
        int chair = INVALID_CHAIR;
        int tile = 0;
        bool claimed = false;
    };

    // By message.
    static const std::map<int, void (GYZJMJChickens::*)(ZOzReader&)> told;

    void onChongZeJiShow(int chickenType, int provider, int cusvider, int cardData);
    void onFlopJiShow(ZOzReader& reader);
    void GameModleInfo(ZOzReader& reader);
    void onZhuoJiData(ZOzReader& reader);
    void GameEndHuKing(ZOzReader& reader);
    void ChaDaJiao(ZOzReader& reader);
    void GameEndChiCkenShow(ZOzReader& reader);

    Coroutine markFalling(int chair);
    Coroutine markLater(Mark mark);
    void showMarks();
    void forget();

    UIChaBaoJi view_;
    std::array<UIChaBaoJi::Check, 4> baoJiDatas_;  // by chair
    std::array<std::int64_t, 4> daJiaoScore_{};    // what nobody's win earns, by chair
    std::vector<Mark> marks_;
    bool running_ = false;  // a round, until its chickens have been shown
    Tasks later_;
};

}  // namespace tables::GYZJMJ
