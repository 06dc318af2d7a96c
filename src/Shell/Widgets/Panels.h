#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <vector>

#include "Engine/Widgets.h"
#include "Shell/GameLogic.h"
#include "Shell/ScriptPanel.h"
#include "Shell/Table/AudioDictionaries.h"

namespace tables {

struct User;

// The lower edge of what opens over a table: above the action buttons and the own hand, which may have to
// answer meanwhile.
constexpr double openPanelsEnd = -50;

// A button of the shell's own panels, with its caption in "Text".
SceneObject& addPanelButton(SceneObject& parent, const std::string& path, Vector3 position,
                            const std::string& caption, std::function<void()> onClick, double width = 180,
                            double height = 56);

// The shell's panels over a table. Each builds its own widgets on the host panel when it is made, hidden:
// a "frame" with its title and the close button "Cancel".
class ShellPanel {
  public:
    void Open() { root_.SetActive(true); }
    void Close() { root_.SetActive(false); }
    bool IsOpen() const { return root_.activeInHierarchy(); }

  protected:
    ShellPanel(ScriptPanel& scriptPanel, const std::string& name, const std::string& title, double width,
               double height);

    SceneObject& root_;
    SceneObject& frame_;
};

// "Setting": music and sounds, on or off, kept in the preferences.
class UIXLMJSetting : public ShellPanel {
  public:
    UIXLMJSetting(ScriptPanel& scriptPanel, Ref<AudioDictionaries> audioCtrl);
    void Open();

  private:
    void addSwitch(const std::string& name, const std::string& caption, double y,
                   void (UIXLMJSetting::*turn)(bool on));
    void showSwitch(const std::string& name, bool on);
    void OnClickBGM(bool on);
    void OnClickAudio(bool on);
    void CheckBGMAndAudio();

    Ref<AudioDictionaries> audioCtrl_;
};

// "UIGPS": the distances between the players.
class UIGPSPanel : public ShellPanel {
  public:
    explicit UIGPSPanel(ScriptPanel& scriptPanel);
    // Players are named by their seat slots.
    void UpdateGPSData(const std::vector<GPSInfo>& datainfo);

  private:
    Label& distances_;
};

// "UIShare": invites friends to the room, or to the game where rooms have no number.
class UIShare : public ShellPanel {
  public:
    explicit UIShare(ScriptPanel& scriptPanel);
    void Show(const std::string& game);

  private:
    Label& invitation_;
};

// "UIChatFace": quick phrases and faces to send, opened by a button of the table.
class UIChatFace : public ShellPanel {
  public:
    UIChatFace(ScriptPanel& scriptPanel, Ref<SceneObject> button, const std::vector<std::string>& phrases);

  private:
    void send(const std::string& text);
};

// "PropMenu": the props that can be thrown at a player.
class UIPropMenu : public ShellPanel {
  public:
    UIPropMenu(ScriptPanel& scriptPanel, int props);
    void Show(const User& user);
    // Closes once the player has gone.
    void Refresh();

  private:
    Label& name_;
    std::uint32_t target_ = 0;
};

// Push-to-talk: records while pressed and sends the message on release.
class UIGameVoice {
  public:
    void OnPress(bool pressed);
};

// A prop that flies from one head to another.
class UIPropAnim : public Animation {
  public:
    std::string_view typeName() const override { return "UIPropAnim"; }
    Vector3 from;
    Vector3 to;
    void Show(const SceneObject& sender, const SceneObject& target);
};

// The replay's controls: "UI_RePlay" with play and pause, previous, next, and a button to leave, which may
// take the place of a live table's.
class UIRecordMenuPanel {
  public:
    struct Actions {
        std::function<bool()> ChangePlayState;  // gives whether the replay is paused now
        std::function<void()> PlayPreviousRecord;
        std::function<void()> PlayNextRecord;
    };

    UIRecordMenuPanel(ScriptPanel& scriptPanel, const std::string& levelRoom, Actions actions);
    // One press of the play and pause control.
    void OnClickPlay();
    void OnClickRecordQuitRoom();

  private:
    Actions actions_;
    Ref<Label> play_;
};

}  // namespace tables
