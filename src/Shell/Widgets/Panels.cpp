/*
 * Builds the panels that open over a table, and the replay's controls, from sprites, labels and
 * click callbacks. The ShellPanel constructor makes the frame and leaves it hidden; the derived
 * constructors add their widgets to it, and later calls fill in texts and show or hide the whole.
 * Clicks lead to the game session, the preferences, the output or the replay's actions. Many
 * callbacks hold this, so an object must stay at its address as long as its widgets can be
 * clicked.
 */
#include "Shell/Widgets/Panels.h"

#include <algorithm>
#include <array>
#include <cstdio>

#include "Engine/World.h"
#include "Shell/GameSocketBase.h"
#include "Shell/GlobalDataManager.h"
#include "Shell/PlayerPrefs.h"
#include "Shell/ScriptHelper.h"

namespace tables {

SceneObject& addPanelButton(SceneObject& parent, const std::string& path, Vector3 position,
                            const std::string& caption, std::function<void()> onClick, double width,
                            double height) {
    constexpr double rim = 10;
    auto& button = parent.add(path, position);
    button.addComponent<Sprite>("button", width, height);
    // The caption keeps a rim of 10 on both sides: a button 180 wide leaves 160 for the text.
    button.add("Text").addComponent<Label>(caption).width = width - 2 * rim;
    ScriptHelper::AddClick(button.ref(), std::move(onClick));
    return button;
}

// The frame's centre lies half its height above openPanelsEnd, so panels of any height share the
// lower edge: with a height of 340 the centre is at 120 and the edge at -50. root_ must be
// declared before frame_, which is made from it.
ShellPanel::ShellPanel(ScriptPanel& scriptPanel, const std::string& name, const std::string& title,
                       double width, double height)
    : root_(scriptPanel.root().add(name)), frame_(root_.add("frame", {0, openPanelsEnd + height / 2, 0})) {
    frame_.addComponent<Sprite>("panel", width, height);
    frame_.add("Title", {0, height / 2 - 40, 0}).addComponent<Label>(title, 30);
    addPanelButton(
        frame_, "Cancel", {width / 2 - 40, height / 2 - 40, 0}, "×", [this] { Close(); }, 50, 50);
    Close();
}

// Both widgets of a switch are active after this; Open sets which one shows.
UIXLMJSetting::UIXLMJSetting(ScriptPanel& scriptPanel, Ref<AudioDictionaries> audioCtrl)
    : ShellPanel(scriptPanel, "Setting", "设置", 520, 340), audioCtrl_(audioCtrl) {
    addSwitch("BGM", "音乐", 30, &UIXLMJSetting::OnClickBGM);
    addSwitch("Audio", "音效", -60, &UIXLMJSetting::OnClickAudio);
}

// Each state has its widget; a click on it turns the state over.
void UIXLMJSetting::addSwitch(const std::string& name, const std::string& caption, double y,
                              void (UIXLMJSetting::*turn)(bool on)) {
    frame_.add(name, {-110, y, 0}).addComponent<Label>(caption, 28);
    // The two buttons lie on the same spot, and showSwitch leaves one of them active. The "_on"
    // button shows the state on, so its click passes false.
    addPanelButton(
        frame_, name + "_on", {90, y, 0}, "开", [this, turn] { (this->*turn)(false); }, 140);
    addPanelButton(
        frame_, name + "_off", {90, y, 0}, "关", [this, turn] { (this->*turn)(true); }, 140)
        .get<Sprite>()
        ->spriteName = "button_off";
}

void UIXLMJSetting::showSwitch(const std::string& name, bool on) {
    frame_.find(name + "_on")->SetActive(on);
    frame_.find(name + "_off")->SetActive(!on);
}

void UIXLMJSetting::OnClickBGM(bool on) {
    showSwitch("BGM", on);
    // The bool is stored as 1 or 0, which CheckBGMAndAudio reads back against 0.5.
    World::current().preferences.SetFloat(bgmPlayerPrefs, on);
    audioCtrl_->SetBGMVolume(on);
}

void UIXLMJSetting::OnClickAudio(bool on) {
    showSwitch("Audio", on);
    World::current().preferences.SetFloat(audioPlayerPrefs, on);
    audioCtrl_->SetAudioVolume(on);
    AudioDictionaries::ChangePlaySound(on);
}

// A preference that was never stored counts as on.
void UIXLMJSetting::CheckBGMAndAudio() {
    const auto& preferences = World::current().preferences;
    showSwitch("BGM", preferences.GetFloat(bgmPlayerPrefs, 1) >= 0.5);
    showSwitch("Audio", preferences.GetFloat(audioPlayerPrefs, 1) >= 0.5);
}

// Hides the base's Open, which isn't virtual: called through a ShellPanel reference, the panel
// would open without its switches being read from the preferences.
void UIXLMJSetting::Open() {
    CheckBGMAndAudio();
    ShellPanel::Open();
}

UIGPSPanel::UIGPSPanel(ScriptPanel& scriptPanel)
    : ShellPanel(scriptPanel, "UIGPS", "玩家距离", 620, 440),
      distances_(frame_.add("Text", {0, -20, 0}).addComponent<Label>("暂无位置信息", 26)) {}

void UIGPSPanel::UpdateGPSData(const std::vector<GPSInfo>& datainfo) {
    // Who looks on sees the table from somebody else's place.
    const bool plays = GlobalDataManager::getInstance().getSelfChair() != INVALID_CHAIR;
    const std::array names{plays ? "自己" : "本家", "上家", "对家", "下家"};
    std::string text;
    // Slots count from 1 to 4, and at() throws for others. A pair of 1 and 3 at 850 gives "自己 －
    // 对家：850米" for a player; at 1530 the distance reads "1.5公里".
    for (const auto& pair : datainfo) {
        std::array<char, 64> distance;
        const bool near = pair.distance < 1000;
        std::snprintf(distance.data(), distance.size(), near ? "%.0f米" : "%.1f公里",
                      near ? pair.distance : pair.distance / 1000);
        text += (text.empty() ? "" : "\n") + std::string(names.at(pair.wChairID_1 - 1)) + " － " +
                names.at(pair.wChairID_2 - 1) + "：" + distance.data();
    }
    distances_.text = text.empty() ? "暂无位置信息" : text;
}

UIShare::UIShare(ScriptPanel& scriptPanel)
    : ShellPanel(scriptPanel, "UIShare", "邀请好友", 620, 320),
      invitation_(frame_.add("Text", {0, 20, 0}).addComponent<Label>("", 26)) {
    addPanelButton(frame_, "Share", {0, -90, 0}, "发送邀请", [this] {
        World::current().output.say("share", invitation_.text);
        Close();
    });
}

void UIShare::Show(const std::string& game) {
    const auto& data = GlobalDataManager::getInstance();
    // The room stays null outside an open room or while its data is lacking, and the invitation
    // then names the game.
    const auto* room = data.isOpenRoom() ? data.getCurrentRoomInfo() : nullptr;
    invitation_.text = (room ? "房间号：" + std::to_string(room->password) : game) + "，快来一起玩吧！";
    Open();
}

UIChatFace::UIChatFace(ScriptPanel& scriptPanel, Ref<SceneObject> button,
                       const std::vector<std::string>& phrases)
    : ShellPanel(scriptPanel, "UIChatFace", "聊天", 1180, 440) {
    constexpr int faces = 12;
    constexpr int facesPerRow = 3;
    constexpr double faceStep = 85;
    constexpr double top = 165;
    constexpr double room = 350;
    // Rounded up, so the left column takes the odd one: 9 phrases stand as 5 and 4.
    const std::size_t perColumn = (phrases.size() + 1) / 2;
    // Rows close up once they no longer fit: 5 in a column keep the pitch of 58, 7 get 350 / 7 =
    // 50 and buttons 45 high. With no phrases the division gives infinity, the minimum is 58 and
    // the loop below doesn't run.
    const double pitch = std::min(58.0, room / static_cast<double>(perColumn));
    for (std::size_t i = 0; i < phrases.size(); ++i) {
        const double x = i < perColumn ? -373 : 25;
        const double y = top - (static_cast<double>(i % perColumn) + 0.5) * pitch;
        addPanelButton(
            frame_, "Phrase" + std::to_string(i + 1), {x, y, 0}, phrases[i],
            [this, text = phrases[i]] { send(text); }, 385, pitch - 5);
    }
    for (int face = 1; face <= faces; ++face) {
        const std::string number = (face < 10 ? "0" : "") + std::to_string(face);
        // Counted from 0 for the grid. Face 5 has place 4, which is column 1 and row 1, at x 400
        // and y 40; the row relies on the integer division coming before the multiplication.
        const int place = face - 1;
        auto& picture = frame_.add("Face" + number, {315 + place % facesPerRow * faceStep,
                                                     top - 40 - place / facesPerRow * faceStep, 0});
        picture.addComponent<Sprite>("shaomai_" + number, 75, 75);
        // A face travels as chat text, "/f05" for the fifth, by the same way as a phrase.
        ScriptHelper::AddClick(picture.ref(), [this, number] { send("/f" + number); });
    }
    ScriptHelper::AddClick(button, [this] { Open(); });
}

void UIChatFace::send(const std::string& text) {
    GameSocketBase::getInstance().sendUserChat(text);
    Close();
}

UIPropMenu::UIPropMenu(ScriptPanel& scriptPanel, int props)
    : ShellPanel(scriptPanel, "PropMenu", "道具", 140 + props * 120, 300),
      name_(frame_.add("Name", {0, 60, 0}).addComponent<Label>("", 26)) {
    name_.width = 100 + props * 120;
    for (int prop = 1; prop <= props; ++prop) {
        const auto name = "Prop_" + std::to_string(prop);
        // Centres the row on the frame: of 4 props the first stands at -180 and the last at 180.
        auto& picture = frame_.add(name, {(prop - (props + 1) / 2.0) * 120, -40, 0});
        picture.addComponent<Sprite>(name, 100, 100);
        // target_ is read at the click, so the same pictures serve whichever player Show named
        // last.
        ScriptHelper::AddClick(picture.ref(), [this, prop] {
            GameSocketBase::getInstance().sendUserProp(target_, prop);
            Close();
        });
    }
}

void UIPropMenu::Show(const User& user) {
    target_ = user.dwUserID;
    name_.text = user.szNickName;
    Open();
}

// Looks the player up again by ID, as no pointer to the user is kept; one who is still known but
// no longer sits closes the menu as well.
void UIPropMenu::Refresh() {
    const auto* user = GlobalDataManager::getInstance().getUserByID(target_);
    if (!user || !user->sits()) {
        Close();
    }
}

void UIGameVoice::OnPress(bool pressed) {
    auto& session = GameSocketBase::getInstance();
    pressed ? session.startUserVoice() : session.sendUserVoice();
}

// The positions are copied before the animation starts, so a head that moves later doesn't change
// the path.
void UIPropAnim::Show(const SceneObject& sender, const SceneObject& target) {
    from = sender.position();
    to = target.position();
    Play("UIPropAnim");
}

UIRecordMenuPanel::UIRecordMenuPanel(ScriptPanel& scriptPanel, const std::string& levelRoom, Actions actions)
    : actions_(std::move(actions)) {
    auto& menu = scriptPanel.root().add("UI_RePlay", {480, -205, 0});
    addPanelButton(menu, "Previous", {-120, 0, 0}, "上一局", actions_.PlayPreviousRecord, 110);
    auto& play = addPanelButton(
        menu, "Play", {}, "播放", [this] { OnClickPlay(); }, 110);
    addPanelButton(menu, "Next", {120, 0, 0}, "下一局", actions_.PlayNextRecord, 110);
    // The caption is kept because OnClickPlay rewrites it at each press.
    play_ = play.find("Text")->get<Label>();
    // A live table's button of this name goes first, so that the name then belongs to the one that
    // leaves the replay.
    if (const auto live = scriptPanel.getItem(levelRoom)) {
        live->destroy();
    }
    addPanelButton(
        scriptPanel.root(), levelRoom, {565, 365, 0}, "离开", [this] { OnClickRecordQuitRoom(); }, 90, 48);
}

void UIRecordMenuPanel::OnClickPlay() {
    // The caption names what the next press does: "播放" while paused, "暂停" while playing.
    play_->text = actions_.ChangePlayState() ? "播放" : "暂停";
}

void UIRecordMenuPanel::OnClickRecordQuitRoom() {
    GameSocketBase::getInstance().backToMainMenu();
}

}  // namespace tables
