#pragma once

#include <cstdint>
#include <map>
#include <set>
#include <vector>

#include "Games/Mahjong/MahjongPart.h"
#include "Games/Mahjong/UIFXMJ.h"

namespace tables::HBMJ {

// The cover phase (扣牌) that some rounds have between the deal and the first turn: a player may cover tiles
// of the hand, which stay in it, grey, and aren't played in this round. The server ends the phase.
class HBMJKouPai : public MahjongPart {
  public:
    static void buildScene(SceneObject& panel);

    explicit HBMJKouPai(const UIFXMJ& screen);

    // The phase as a round's start tells it, and as a restore does, which gives whether it still runs.
    void readStart(ZOzReader& reader);
    bool readScene(ZOzReader& reader);

    void UserStateChange(std::uint32_t dwUserID, int wChairID, int cbUserStatus) override;
    void onGameStart() override;
    void endSequences() override;
    Coroutine beforeFirstTurn() override;
    bool mayTouch(int slot) override;
    bool mayPlay(int) override { return !IsChooseKouPai; }
    bool takesClick(int slot) override;
    void onOwnTurn() override { SetKouPaiCard(); }
    void onDiscard(int, int) override { SetKouPaiCard(); }
    void onHandShown() override { SetKouPaiCard(); }

  private:
    void onKouPaiResult(ZOzReader& reader);
    void onKouPaiState(ZOzReader& reader);
    double onRecordState(ZOzReader& reader);
    std::vector<int> readTiles(ZOzReader& reader) const;

    void SelectMahjong(int slot);
    void clearSelection();
    void OnClickKouPai();
    void OnClickBuKouPai();
    void sendKouPai(const std::vector<int>& slots) const;
    void showControls();

    std::set<int> coveredSlots(int chair) const;
    void SetKouPaiCard();

    bool running_ = false;
    bool IsChooseKouPai = false;                 // the own player has yet to choose
    int KouPaiCount = 0;                         // what he may cover
    std::vector<int> SanZhangIndexes;            // the slots picked for it
    std::map<int, std::vector<int>> KouPaiCard;  // the covered tiles, by chair
};

}  // namespace tables::HBMJ
