#pragma once

#include <vector>

#include "Games/Mahjong/MahjongPart.h"
#include "Games/Mahjong/UIFXMJ.h"

namespace tables::CSMJ {

// The kong of Changsha with which the player gives the hand away for the rest of the round: two tiles of the
// wall are opened, and the server plays on.
class CSMJBuZhang : public MahjongPart {
  public:
    static constexpr int choice = ChoiceOwn;  // of its button

    static void buildScene(SceneObject& panel);

    CSMJBuZhang();

    // What a restore tells.
    struct Restored {
        std::vector<bool> bHasBuZhang;  // by chair
        bool bBuZhang = false;          // the opened tiles are still being shown
        std::vector<int> cbBuZhangCardData;
    };
    Restored restored;

    bool mayTouch(int) override { return !bIsBuZhang; }
    void onOwnTurn() override;
    int closedClaims() override;
    int standingClaims() override;
    bool takesChoice(int typeName, int tile, int type) override;
    void onDiscard(int chair, int tile) override;
    void onRestore(const GameSceneInfo& scene) override;
    void onRestored(const GameSceneInfo& scene) override;
    void endSequences() override;
    void ResetAll() override;

  private:
    void onGangPaiInfo(ZOzReader& reader);
    void onBuZhang(int chair, const std::vector<int>& tiles);
    void layOpened(int chair, const std::vector<int>& tiles);
    Coroutine BuZhangCards(std::vector<int> tiles);
    void hideOpened();
    void sendBuZhang(int tile);
    void lockHand(bool locked);

    bool bIsBuZhang = false;             // made by the own player in this round
    std::vector<GangOption> shaiZiCard;  // of what the server allows it, as it told last
    int toldRound_ = 0;                  // the room's round that it told them for
    Tasks shown_;
};

}  // namespace tables::CSMJ
