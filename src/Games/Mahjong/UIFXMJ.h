#pragma once

#include <deque>
#include <string>
#include <vector>

#include "Games/Mahjong/ActionButtons.h"
#include "Games/Table/UITable.h"
#include "Shell/Table/TileWidgets.h"
#include "Shell/Widgets/UIMJHuTip.h"

namespace tables {

// A sequence that a chi can make: the claimed tile, its place in the sequence as an action bit, and the three
// tiles.
struct ChiType {
    int cbActionCard = 0;
    int cbActionMask = 0;
    int card1 = 0;
    int card2 = 0;
    int card3 = 0;
    bool operator==(const ChiType&) const = default;
};

// A kong that the own hand can make, with its claim where the server names it, and the tiles shown for the
// choice if they aren't four of it.
struct GangOption {
    int tile = 0;
    int claim = 0;
    std::vector<int> tiles{};
    bool operator==(const GangOption&) const = default;
};

// The mahjong table screen: on the shared frame the action buttons with their choosers, the ting aids, the
// effects and kong scores at the seats, the wall's count and the wild tiles' corner.
class UIFXMJ : public UITable {
  public:
    static UIFXMJ* getInstance() { return static_cast<UIFXMJ*>(UITable::getInstance()); }

    static void buildScene(SceneObject& panel, const MahjongProfile& profile);

    UIFXMJ(ScriptPanel& scriptPanel, const MahjongProfile& profile);

    // The tile picture under the finger and the prompt to discard.
    Ref<SceneObject> dragMahjong;
    Ref<MahjongCardSprite> dragMahjongSprite;
    Ref<SceneObject> chuPaiTextAnim;

    void SetLeftCardCount(int count);
    // The wild tiles in the corner; none hides it.
    void SetMagicCard(const std::vector<int>& tiles);

    // The action buttons of these claims; none hides them all.
    void ShowControl(int claims) { buttons_.show(claims); }
    void HideControl() { ShowControl(WIK_NULL); }
    void OnShowChiChose(const std::vector<ChiType>& chiTypes);
    void OnHideChiChose() { show("ChiPanel", false); }
    void OnShowGangChose(const std::vector<GangOption>& options);
    void OnHideGangChose() { show("GangChosePanel", false); }

    // Ting aids
    void ShowTingPai(const std::vector<TingTile>& tiles);
    void HideTingPai();
    void ShowTingHuArrow(int slot, const Vector3& position);
    void HideTingHuArrows();
    void ShowTingPaiButton(bool visible);

    // Effects. A chair gives the voice.
    void ShowUIAnim(int animType, int viewSeat, int wChairID);
    void PlayDuoHu(int count, int viewSeat);
    void ShowGameEndAnim();
    void PlayQianghuaHupai();
    void ReSetReadyPlayQH() { readyQiangHua = false; }
    void ShowGangScoreAnim(int slot, std::int64_t score);
    // Those that wait belong to the round before.
    void dropGangScores();

    void onCoroutinesStopped() override;

  protected:
    const MahjongProfile& profile_;

  private:
    struct KongScores {
        std::deque<std::int64_t> waiting;
        CoroutineHandle sequence;
    };

    void bindChooser(const std::string& panel, int options, void (UIFXMJ::*choose)(int));
    void closeChooser(const std::string& panel);
    void OnChoseChi(int index);
    void OnChoseGang(int index);
    void OnClickGameHintButton(bool pressed);
    void showTile(const Ref<SceneObject>& place, int tile) const;
    void playEffect(const std::string& object, const std::string& clip);
    void playEffectAt(const std::string& object, int viewSeat);
    void PlayGangScoreAnim(int slot, std::int64_t score);
    Coroutine playGangScores(int slot);

    const ActionButtons buttons_;
    std::vector<ChiType> ChiChoseData;
    std::vector<GangOption> GangChoseData;
    Slots<KongScores> kongScores_;
    bool readyQiangHua = false;
};

}  // namespace tables
