#pragma once

#include <array>
#include <vector>

#include "Games/Mahjong/MahjongPart.h"
#include "Games/Mahjong/UIFXMJ.h"

namespace tables::CCMJ {

// Claims of Changchun: to lay a set, to add to one, and a peng of a tile that is still in the other's hand.
constexpr int WIK_QISHOUGANG = WIK_OWN;
constexpr int WIK_QISHOUBUGANG = WIK_OWN << 1;
constexpr int WIK_QIANG_PENG = WIK_OWN << 2;

enum CCMJEffect : int {
    AnDanEffect = OwnEffect,
    AnDaDanEffect,
    MingDanEffect,
    MingDaDanEffect,
    YaoEffect,
    JiuEffect,
    XuanFengEffect,
    XiEffect,
    PlainGangEffect,
};

// The kinds of sets, in bits: three tiles each, and four of XUANFENG_GANG.
enum CCMJSetKind : int { YAO_GANG = 0x01, JIU_GANG = 0x02, XUANFENG_GANG = 0x04, XI_GANG = 0x08 };

// Sets of special tiles, laid from the hand, to which single tiles are added later. The one of bamboos stands
// for a tile that a set lacks.
class CCMJSets : public MahjongPart {
  public:
    static void buildScene(SceneObject& panel, const MahjongProfile& profile);

    CCMJSets();

    // What the own hand can lay, behind the round's start, and what a restored table tells.
    void onQiShouGangInfo(ZOzReader& reader);
    void readScene(ZOzReader& reader);

    bool takesChoice(int choice, int tile, int type) override;
    void describeHand(HandInfo& hand) const override;
    void onRestore(const GameSceneInfo& scene) override;
    void ResetAll() override { cbOperateCardsQiShou.clear(); }

  private:
    static constexpr int filler = 19;
    static constexpr std::size_t most = 4;

    // A set as it is offered: 0 is a place that the filler takes, or none.
    struct Offer {
        std::array<int, most> GangCardData{};
        int cbFillCount = 0;
        int GangType = 0;
    };
    struct Addition {
        int cbBuGangType = 0;
        int cbBuCardData = 0;
    };
    struct LaidSet {
        int chair = 0;
        int kinds = 0;
        std::vector<int> tiles;
        std::vector<int> added;
    };

    void readRows(ZOzReader& reader);
    void readBuGangs(ZOzReader& reader);
    void readGangs(ZOzReader& reader);
    std::vector<int> readSet(ZOzReader& reader, int kinds) const;

    std::vector<int> tilesOf(std::size_t row) const;
    std::vector<GangOption> options(int claims) const;
    void send(int claim);

    void OnQiShouBuGangInfo(ZOzReader& reader);
    void onQiShouGangSucc(ZOzReader& reader);
    void OnQiShouBuGangSucc(ZOzReader& reader);
    // One copy of each.
    void takeFromHand(int chair, const std::vector<int>& tiles);
    void lay(const LaidSet& set);
    void showAdded(int chair, int tile);
    void ShowXiaoJiFeiDan(int chair);

    std::array<Offer, most> QiShoucbCardData;
    std::vector<Addition> buGangs_;
    std::vector<int> cbOperateCardsQiShou;  // the kinds of the own sets
    std::vector<LaidSet> restored_;
};

}  // namespace tables::CCMJ
