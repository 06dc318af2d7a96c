#pragma once

#include <map>
#include <optional>
#include <string>
#include <vector>

#include "Common/GlobalDef.h"
#include "Engine/Coroutine.h"
#include "Engine/Slots.h"
#include "Engine/World.h"
#include "Games/Table/ResultParts.h"
#include "Games/Table/RoomFinishData.h"
#include "Shell/GlobalDataManager.h"
#include "Shell/ScriptPanel.h"

namespace tables::DODA {

// A round with every seat's score in its parts.
struct RoundDetail {
    struct Seat {
        User user;
        std::int64_t lGameScore = 0;  // all of the round, the four below included
        std::int64_t UpScore = 0;
        std::int64_t DownScore = 0;
        std::int64_t lGangScore = 0;
        std::int64_t HTYXScore = 0;
        std::int64_t lTotalScore = 0;

        // The winning hand, without its empty places, and its name; no name for a seat that didn't win.
        std::optional<std::string> fanXing;
        std::vector<int> handCards;
        int chiHuPlayedCard = 0;
        int cbHuRight1 = 0;
    };

    std::map<int, Seat> seats;  // by chair
    int wPointGunUser = INVALID_CHAIR;
    int wbankerUser = INVALID_CHAIR;
    std::vector<int> UpMagicCard;
};

// A summary in full: after a round every player's score in its parts and the winning hand, after the room the
// totals. It can be shared as a picture.
class UIFXMJOverDetail {
  public:
    static UIFXMJOverDetail* getInstance() { return World::current().find<UIFXMJOverDetail>(); }

    static void buildScene(SceneObject& panel);

    explicit UIFXMJOverDetail(ScriptPanel& scriptPanel);

    // Each fills the screen without opening it.
    void Init(const RoundDetail& round);
    void InitEnd(const RoomFinishData& roomFinishData);
    void OnClickNext();
    void OnClickWeChatShare() { share(false); }
    void OnClickMomentShare() { share(true); }
    void Open();
    void Close() { root_->SetActive(false); }
    bool IsOpen() const { return root_->activeSelf(); }

  private:
    struct Slot {
        Ref<SceneObject> object, huPai, fangPao, zhuang, bigWin, housekeeper;
        PlayerPart player;
        Ref<Label> id;
        std::vector<ScorePart> scores;
        ScorePart total;
    };

    void fill(const RoundDetail& round, bool showsBigWinner);
    void showHand(const RoundDetail::Seat& winner, const std::vector<int>& UpMagicCard);
    static void CreateCard(SceneObject& parent, int tile);
    void showButtons(bool roomFinish);
    void share(bool moments);
    static Coroutine WaitShare(bool moments);

    Ref<SceneObject> root_, next_, quit_, shareButton_, sharePanel_, hand_;
    Slots<Slot> slots_;  // by chair + 1
    std::vector<Ref<SceneObject>> tiles_, jingMarks_;
    Ref<Label> fanXing_, round_, room_, time_;
    Ref<Sprite> winWord_;
    Tasks tasks_;
};

}  // namespace tables::DODA
