#pragma once

#include <deque>
#include <vector>

#include "Games/Mahjong/Parts/Flowers.h"

namespace tables::FZMJ {

enum FZMJEffect : int { SiHuaQiFangEffect = OwnEffect, QiangJinEffect, TingJinKanEffect };

// The seconds of a record's item that the next one follows without the usual step.
constexpr double FZMJRecordAtOnce = -2;

// Fuzhou's flowers: all honours count as such. The server tells four rounds after the deal, and the hands
// that they leave.
class FZMJFlowers : public Flowers {
  public:
    explicit FZMJFlowers(const FlowerRules& flowerRules);

    std::map<int, Slots<int>> cbFillEndCardData;  // by chair

    Coroutine beforeFirstTurn() override;
    void describeHand(HandInfo& hand) const override;
    void ResetAll() override;

  private:
    void onRoundFillCard(ZOzReader& reader, bool own);
    void onFillCard(int chair, int tile, ZOzReader& reader);
    void showSiHuaQiFang(int chair);

    std::vector<int> siHuaQiFang_;  // chairs that have shown four flowers, once for each time
};

// The gold tile, which is turned up after the flowers and wild from then on; the first to be offered it may
// win with it. Who waits for it alone may declare jin-kan, and plays only what is drawn from then on.
class FZMJGold : public MahjongPart {
  public:
    explicit FZMJGold(FZMJFlowers& flowers);

    struct Restored {
        bool bQiangGold = false;
        bool bHaveTingKan = false;
        bool bUserTingKan = false;
    };
    Restored restored;

    void beforeRoundEnd() override { showDraws(); }
    void endSequences() override;
    Coroutine beforeFirstTurn() override;
    bool mayTouch(int slot) override;
    int standingClaims() override;
    bool takesChoice(int choice, int tile, int type) override;
    void onMeld(const OperateResultInfo& result) override;
    void onHandShown() override;
    void onRestore(const GameSceneInfo& scene) override;
    void onRestored(const GameSceneInfo& scene) override;
    void ResetAll() override;

  private:
    Coroutine pause();
    void onSendCard(const ZOzReader& reader);
    Coroutine showDrawsApart();
    void showDraw();
    void showDraws();
    void onJiaoGold(ZOzReader& reader);
    void showJiaoGold();
    void onUserOutCard(ZOzReader& reader);
    void onQiangGold(ZOzReader& reader);
    void onTingKan(int chair);
    void sendJinKan(bool isJinKan);

    FZMJFlowers& flowers_;
    std::vector<int> serverData;  // the tiles turned up
    int goldCarData = 0;
    bool shown_ = false;
    bool tingKan = false;          // offered to the own seat
    bool hasJinKan = false;        // declared
    double open_ = 0;              // when the last draw has been seen
    std::deque<ZOzReader> draws_;  // that wait for it
    Tasks drawing_;
};

}  // namespace tables::FZMJ
