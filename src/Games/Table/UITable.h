#pragma once

#include <deque>
#include <memory>
#include <string>
#include <utility>

#include "Engine/Coroutine.h"
#include "Engine/Slots.h"
#include "Engine/Widgets.h"
#include "Games/Table/TableLogic.h"
#include "Shell/ScriptPanel.h"
#include "Shell/Widgets/Panels.h"
#include "Shell/Widgets/ScriptMicrophoneController.h"
#include "Shell/Widgets/WXHeadIcon.h"

namespace tables {

// The frame of every table screen: seats with heads, marks and scores, the room's labels and buttons, voice,
// chat and props. Seats are numbered by slot: view seat + 1. Widgets that a scene lacks stay out of play.
class UITable {
  public:
    static UITable* getInstance() { return World::current().find<UITable>(); }

    static void buildScene(SceneObject& panel, const TableProfile& profile);

    UITable(ScriptPanel& scriptPanel, const TableProfile& profile);
    virtual ~UITable() = default;

    static constexpr auto handCover = "TrusteePanel";

    ScriptPanel& scriptPanel;
    Ref<AudioDictionaries> audioCtrl;
    Ref<SceneObject> RoomNum;

    // Widgets by path; a seat's are named below its group.
    Ref<SceneObject> seatItem(int slot, const std::string& path) const;
    void hideAtSeats(const std::string& path);
    void write(const std::string& path, const std::string& text);
    void show(const std::string& path, bool visible) {
        ChangeGameObjectActive(scriptPanel.getItem(path), visible);
    }

    // Seats
    virtual void SetUserInfo(const User* user, int viewSeat);
    void UserStateChange(int slot, const User* user, std::uint32_t dwUserID, int cbUserStatus);
    void ResetFengSprite();
    Ref<WXHeadIcon> GetWXHeadIcon(int slot) const;
    void SetZhuangIcon(int viewSeat);
    void HideZhuangIcon() { hideAtSeats("Zhuang"); }
    // The places that somebody can sit on, with the invitation for a player who stands.
    void ShowChairs();
    void ShowFengHuIcon(int slot, bool visible);
    void ShowScore(int slot, std::int64_t score);
    void AddScore(int slot, std::int64_t delta);
    void ShowOffline(int slot, bool visible);
    void SetStandbyState(int slot, bool visible);
    void HideAllStandby() { hideAtSeats("StandBy"); }
    virtual void SetStandbyButtonState(bool visible);
    virtual void OnClickStandby();

    // The table
    void SetGameState(int state);
    void ShowRoundText(const std::string& text);
    void ShowRoomText(std::uint32_t password);
    void ShowRulePanel(bool visible);
    // While others play for the own seat. Nothing points at tiles that can't be played.
    void CoverHand(bool covered);
    // The distances between chairs.
    void UpdateGPSData(const std::vector<GPSInfo>& datainfo);

    // Voice messages play one after another while music and sounds are turned down.
    void PlayVoice(int slot, const std::string& url);
    void AddVoiceQueue(int slot, const AudioClip& clip);
    void ShowUserChat(int slot, const std::string& szChatMessage, int wChairID);
    void PlayChatVoice(int wChairID, const std::string& chatMessage);
    void OnGetUsePropItem(int fromChairID, int propID, const std::string& content);
    void ShowPropAnim(int fromChairID, int toChairID, int propID);

    void OnShowSetting();
    void OnClickGPSButton();
    // A replay is only watched.
    virtual void hideLiveControls();
    // The buttons of a replay lie below the table, unless the game has no room there.
    virtual void placeReplayMenu() {}

    // Ends whatever the screen still shows of the round.
    virtual void onCoroutinesStopped();

  protected:
    // A tap on a seat; an empty one is taken, a player is thrown props at.
    virtual void OnChoseChair(int slot);
    const User* userAt(int slot) const;
    void StartPlayVoice(int slot, const AudioClip& clip);

    TableLogic& game() const { return *TableLogic::getInstance(); }

    Tasks sequences;  // run on over a round's end

  private:
    struct Seat {
        Ref<Label> name, score;
        Ref<Sprite> face, frame;
        Ref<ScriptMicrophoneController> voice;
        std::int64_t ScoreCached = 0;
        std::uint32_t user = 0;  // 0 for none
    };

    struct Distance {
        std::uint32_t user, other;
        double metres;
    };

    void bindSeat(int slot);
    void bindButtons();
    void showWinds(int position);
    void showDistances();
    void requestChair(int slot);
    bool anyVoice() const;
    Coroutine playVoiceQueue();
    void OnVoicePlayProgress(int slot, bool completed, double time, double totalTime);

    const TableProfile& profile_;
    Slots<Seat> seats_;
    std::deque<std::pair<int, AudioClip>> voiceQueue;
    CoroutineHandle voiceInQueuing;
    UIGameVoice gameVoice_;
    std::unique_ptr<UIXLMJSetting> setting_;
    std::unique_ptr<UIGPSPanel> GPSPanel_;
    std::vector<Distance> distances_;
    std::unique_ptr<UIChatFace> chat_;
    std::unique_ptr<UIPropMenu> propMenu_;
    std::unique_ptr<UIShare> share_;
};

}  // namespace tables
