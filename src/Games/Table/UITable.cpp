/*
 * Builds and runs the table's screen: seats, room texts, winds, voice messages, chat and props.
 * buildScene makes the objects from the profile, and the constructor then binds them by the same
 * paths. Widgets are addressed by slot, which counts from 1 and equals view seat + 1, while chairs
 * are mapped to slots by the game. SetUserInfo stores the id of a seat's user, on which ShowChairs
 * and OnChoseChair rely. Voice clips go from PlayVoice, through a queue if the profile asks for
 * it, to StartPlayVoice, and OnVoicePlayProgress ends them.
 */
#include "Games/Table/UITable.h"

#include <algorithm>
#include <array>
#include <charconv>

#include "Common/ACommonFunc.h"
#include "Common/GameKindDefine.h"
#include "Common/GlobalDef.h"
#include "Games/Table/HeadPicture.h"
#include "Games/Table/QuitMenu.h"
#include "Games/Table/SceneParts.h"
#include "Shell/GameSocketBase.h"
#include "Shell/ScriptHelper.h"
#include "Shell/Table/MahjongCentralController.h"

namespace tables {

namespace {

constexpr auto locationButton = "TopLeft/GPS_Button";

constexpr std::array FengSpriteName{"img_game_frame_character_e", "img_game_frame_character_n",
                                    "img_game_frame_character_w", "img_game_frame_character_s"};

std::string titleOf(const TableProfile& profile) {
    return profile.title.empty() ? GetGameNameByKindID(profile.kind) : profile.title;
}

SceneObject& addMark(SceneObject& seat, const std::string& path, Vector3 place, const std::string& text) {
    auto& mark = hidden(addSprite(seat, path, place, "toast", 24, 24));
    addLabel(mark, "Text", {}, text, 16);
    return mark;
}

// What is said stands beside the cards: above the heads at the sides, below the one at the top.
Vector3 speechPlace(const Vector3& seat) {
    // This is 1 on the left and -1 elsewhere, so that x moves towards the middle. A seat at (-600,
    // 100) gives (50, 95), one at (400, 350) gives (-50, -100), and a seat with y below 0 gets
    // (150, 65).
    const double inward = seat.x < 0 ? 1 : -1;
    return seat.y < 0 ? Vector3{150, 65, 0} : Vector3{inward * 50, seat.y > 300 ? -100.0 : 95.0, 0};
}

// What comes and goes appears on the side that looks to the middle, at the bottom above the action buttons.
void buildSeat(SceneObject& panel, const SeatGroup& group, const TableWidgets& widgets) {
    constexpr Vector3 middle{13, 22, 0};
    constexpr double staying = 3;
    const auto& place = group.place;
    const double inward = place.x < 0 ? 1 : -1;
    const double faceHeight = place.y < 0 ? 80 : 22;

    auto& seat = panel.add(group.name, place);
    auto& chair = addSprite(seat, "Icon", middle, "panel", 64, 64);
    chair.addComponent<Button>(64, 64);
    addLabel(chair, "Text", {}, "坐下", 20);
    auto& picture = addSprite(seat, "headIcon", middle, "", 64, 64).add("WXIcon").addComponent<WXHeadIcon>();
    picture.width = picture.height = 64;
    addSprite(seat, "Icon_frame", middle, "", 68, 68);
    addLabel(seat, "Text", {0, -24, 0}, "", 18).get<Label>()->width = 118;
    addLabel(seat, "Score", {0, -46, 0}, "0", 20);

    if (widgets.winds) {
        // The lower-case text is the wind's sprite, while Text above is the label for sitting
        // down. The paths differ only in case, and showWinds and ShowChairs depend on that.
        addSprite(chair, "text", {-46, -25, 0}, "", 24, 24);
        addMark(seat, "Feng", {inward * 80, 22, 0}, "风");
    }
    if (widgets.dealers) {
        addMark(seat, "Zhuang", {-33, 47, 0}, "庄");
        addMark(seat, "Housekeeper", {-33, 22, 0}, "主");
    }
    hidden(addLabel(seat, "StandBy", {inward * 80, 22, 0}, "准备", 24));
    auto& offline = hidden(addSprite(seat, "off-line", middle, "img_game_mask", 64, 64));
    addLabel(offline, "Text", {}, "离线", 22);

    auto& voice = hidden(seat.add("game_voice", {inward * 80, 50, 0}));
    voice.addComponent<ScriptMicrophoneController>();
    addSprite(voice, "coumtdown", {}, "img_game_voice", 36, 36);
    auto& face = hidden(addSprite(seat, "face", {inward * 90, faceHeight, 0}, "", 80, 80));
    face.addComponent<HideAfter>(staying);
    auto& chat = hidden(addSprite(seat, "chat", speechPlace(place), "img_game_chat", 205, 66));
    chat.addComponent<HideAfter>(staying);
    auto& text = *addLabel(chat, "Text", {}, "", 18).get<Label>();
    text.width = 185;
    text.height = 60;
}

}  // namespace

void UITable::buildScene(SceneObject& panel, const TableProfile& profile) {
    constexpr int props = 5;

    addSprite(panel, "Mask", {}, "img_game_mask", coverWidth, coverHeight);
    addLabel(panel, "Lbl_Room", {-600, 375, 0}, "", 22);
    addLabel(panel, "Lbl_Round", {-600, 348, 0}, "", 22);
    if (profile.widgets.spectators) {
        hidden(addLabel(panel, "GuanZhanIcon", {-400, 315, 0}, "旁观", 24));
    }
    if (profile.widgets.location) {
        auto& location = addSprite(panel, locationButton, {-440, 365, 0}, "button", 90, 48);
        location.addComponent<Button>(90, 48);
        location.addComponent<TweenColor>();
        addLabel(location, "Text", {}, "位置");
    }
    addButton(panel, "LevelRoom", {565, 365, 0}, "离开", 90, 48);
    addButton(panel, "TopRight/SettingBtn", {662, 365, 0}, "设置", 90, 48);
    addButton(panel, "game_voice", {662, -40, 0}, "语音", 90, 48);
    addButton(panel, "game_chat", {662, -100, 0}, "聊天", 90, 48);

    auto& room = addLabel(panel, "RoomNum", {0, -60, 0}, "", 26);
    addButton(room, "InviteFriends", {0, -125, -45}, "邀请好友", 180);
    hidden(addButton(room, "Start", {0, -190, 0}, profile.readyCaption, 180));
    if (profile.widgets.rules) {
        panel.add("RulePanel");
    }

    for (const auto& seat : profile.seats) {
        buildSeat(panel, seat, profile.widgets);
    }
    // ShowPropAnim finds an animation by its propID, so these names have to start at 1 and match
    // the ids in use.
    for (int prop = 1; profile.widgets.props && prop <= props; ++prop) {
        panel.add("Prop_Anim/Prop_" + std::to_string(prop)).addComponent<UIPropAnim>();
    }
}

UITable::UITable(ScriptPanel& panel, const TableProfile& profile)
    : scriptPanel(panel),
      RoomNum(panel.getItem("RoomNum")),
      profile_(profile),
      seats_(static_cast<int>(profile.seats.size())) {
    for (int slot = 1; slot <= seats_.size(); ++slot) {
        bindSeat(slot);
    }
    showWinds(0);
    bindButtons();
    // A preference that was never stored also reads as 1, so the sounds are changed only for
    // another stored value.
    if (const double sounds = World::current().preferences.GetFloat(audioPlayerPrefs, 1); sounds != 1) {
        AudioDictionaries::ChangePlaySound(sounds);
    }
    if (const auto* room = GlobalDataManager::getInstance().getCurrentRoomInfo()) {
        ShowRoomText(room->password);
    }
}

// Slots count from 1 but the profile's seats from 0, and at() throws for a slot out of range. The
// result can be empty: Feng, Zhuang and Housekeeper, for example, are built only if the profile
// asks for them.
Ref<SceneObject> UITable::seatItem(int slot, const std::string& path) const {
    return scriptPanel.getItem(profile_.seats.at(slot - 1).name + "/" + path);
}

void UITable::hideAtSeats(const std::string& path) {
    for (int slot = 1; slot <= seats_.size(); ++slot) {
        ChangeGameObjectActive(seatItem(slot, path), false);
    }
}

void UITable::write(const std::string& path, const std::string& text) {
    if (const auto label = scriptPanel.getItem<Label>(path)) {
        label->text = text;
    }
}

void UITable::bindSeat(int slot) {
    const auto group = profile_.seats.at(slot - 1).name + "/";
    auto& seat = seats_[slot];
    seat.name = scriptPanel.need<Label>(group + "Text");
    seat.score = scriptPanel.need<Label>(group + "Score");
    seat.face = scriptPanel.need<Sprite>(group + "headIcon");
    seat.frame = scriptPanel.need<Sprite>(group + "Icon_frame");
    seat.voice = scriptPanel.need<ScriptMicrophoneController>(group + "game_voice");
    seat.voice->RegisterPlayProgress([this, slot](bool completed, double time, double totalTime) {
        OnVoicePlayProgress(slot, completed, time, totalTime);
    });
    ScriptHelper::AddClick(seatItem(slot, "Icon"), [this, slot] { OnChoseChair(slot); });
    // This comes last because SetUserInfo uses the parts bound above. It leaves the seat empty
    // until a user arrives.
    SetUserInfo(nullptr, slot - 1);
}

void UITable::bindButtons() {
    for (const auto* button : {"TopRight/SettingBtn", "Sound"}) {
        ScriptHelper::AddClick(scriptPanel.getItem(button), [this] { OnShowSetting(); });
    }
    for (const auto* button : {"LevelRoom", "TopLeft/QuitGame"}) {
        ScriptHelper::AddClick(scriptPanel.getItem(button), [] { GameSocketBase::getInstance().quitRoom(); });
    }
    ScriptHelper::AddClick(scriptPanel.getItem("RoomNum/Start"), [this] { OnClickStandby(); });
    ScriptHelper::AddPress(scriptPanel.getItem("game_voice"),
                           [this](bool pressed) { gameVoice_.OnPress(pressed); });

    // GPSPanel_ exists only together with this button. OnClickGPSButton can use it unchecked
    // because its click is registered here, while showDistances, which also runs without the
    // button, has to test it.
    if (const auto button = scriptPanel.getItem(locationButton)) {
        GPSPanel_ = std::make_unique<UIGPSPanel>(scriptPanel);
        ScriptHelper::AddClick(button, [this] { OnClickGPSButton(); });
    }
    const auto& data = GlobalDataManager::getInstance();
    const auto invite = scriptPanel.need("RoomNum/InviteFriends");
    share_ = std::make_unique<UIShare>(scriptPanel);
    ScriptHelper::AddClick(invite, [this] { share_->Show(titleOf(profile_)); });
    // An invitation needs a current room, which must also be an open one if the profile says so.
    invite->SetActive(data.getCurrentRoomInfo() && (data.isOpenRoom() || !profile_.invitesInOpenRoomOnly));
    std::vector<std::string> phrases;
    for (const auto& phrase : profile_.phrases) {
        phrases.push_back(phrase.text);
    }
    chat_ = std::make_unique<UIChatFace>(scriptPanel, scriptPanel.need("game_chat"), phrases);
    if (profile_.widgets.propMenu) {
        // buildScene makes Prop_Anim only when widgets.props is set, so a profile with propMenu
        // needs props too. The menu gets the number of props from the children.
        propMenu_ = std::make_unique<UIPropMenu>(scriptPanel, scriptPanel.need("Prop_Anim")->childCount());
    }
    if (scriptPanel.getItem("QuitMenu")) {
        bindQuitMenu(*this);
    }
}

void UITable::SetUserInfo(const User* user, int viewSeat) {
    const auto& data = GlobalDataManager::getInstance();
    const int slot = viewSeat + 1;
    auto& seat = seats_[slot];
    // Distances are kept by user, so their slots are worked out anew whenever a seat changes.
    // While the constructor binds the seats, distances_ is still empty and GPSPanel_ null, so
    // nothing is shown.
    showDistances();
    seat.user = user ? user->dwUserID : 0;
    seat.face->object().SetActive(user);
    seat.frame->object().SetActive(user);
    seat.score->object().SetActive(user);
    ChangeGameObjectActive(seatItem(slot, "Housekeeper"), user && user->dwUserID == data.getOpenOwnerID());
    // On the own place another player, as a spectator sees him, keeps to the built-in face.
    const bool ownPlace = viewSeat == 0 && user && user->dwUserID != data.getSelfUserID();
    const auto picture = GetWXHeadIcon(slot);
    if (!user || ownPlace) {
        picture->ClearTexture();
    }
    if (!user) {
        seat.name->text.clear();
        // The constructor also gets here through bindSeat, when there may be no table yet. As long
        // as a table is not cleared, the dealer's mark stays although the player has gone.
        if (const auto* table = TableLogic::getInstance(); !table || table->isCleared()) {
            ChangeGameObjectActive(seatItem(slot, "Zhuang"), false);
        }
        ShowOffline(slot, false);
        return;
    }
    seat.name->text = shownName(*user);
    showHead(seat.face, ownPlace ? Ref<WXHeadIcon>() : picture, user->wFaceID, user->dwUserID);
    showHeadFrame(seat.frame, user->dwNowVipType, user->dwStockvalue);
}

void UITable::UserStateChange(int slot, const User* user, std::uint32_t dwUserID, int cbUserStatus) {
    if (dwUserID == GlobalDataManager::getInstance().getSelfUserID()) {
        show("GuanZhanIcon", cbUserStatus == US_LOOKON);
        SetStandbyButtonState(cbUserStatus == US_SIT);
        // Turns the view seat of chair 0 into the own place, so that the slot of chair 0 gets the
        // first wind. If chair 0 is at view seat 3, the position is 1, and showWinds gives slot 4
        // the index (1 + 4 - 1) % 4 = 0. At view seat 0, the remainder turns 4 into 0.
        const int position = (4 - game().ConvertUserChairByChair(game().ownChair(), 0)) % 4;
        if (const auto compass = World::current().scene.find(MahjongCentralController::sceneObject)) {
            compass->get<MahjongCentralController>()->Init(position);
        }
        showWinds(position);
    }
    SetStandbyState(slot, cbUserStatus == US_READY);
    ShowOffline(slot, cbUserStatus == US_OFFLINE);
    // For a null user this hides the offline mark again, so it has to follow the call that sets
    // the mark by status.
    SetUserInfo(user, slot - 1);
}

// The position is the own place, counted from the east.
void UITable::showWinds(int position) {
    for (int slot = 1; slot <= seats_.size(); ++slot) {
        if (const auto wind = seatItem(slot, "Icon/text")) {
            wind->get<Sprite>()->spriteName = FengSpriteName.at((position + slot - 1) % 4);
        }
    }
}

// Who has stood up still sees the table from the place held last.
void UITable::ResetFengSprite() {
    showWinds((4 - game().ConvertUserChair(0)) % 4);
    hideAtSeats("off-line");
    show("GuanZhanIcon", true);
}

Ref<WXHeadIcon> UITable::GetWXHeadIcon(int slot) const {
    // ShowPropAnim may come with a chair that has no seat here. The check keeps seatItem from
    // throwing, and a caller with such a slot has to test for the empty reference.
    return seats_.has(slot) ? seatItem(slot, "headIcon/WXIcon")->get<WXHeadIcon>() : Ref<WXHeadIcon>();
}

void UITable::SetZhuangIcon(int viewSeat) {
    if (seats_.has(viewSeat + 1)) {
        const auto rules = static_cast<int>(GlobalDataManager::getInstance().getOpenGameSet());
        // If the room's rules contain the profile's bit, no seat is marked, and a mark set before
        // goes too. With a bit of 4, rules of 6 hide the mark and rules of 3 allow it. A bit of 0
        // allows it for all rules.
        const bool marked = !(rules & profile_.noDealerBit);
        for (int slot = 1; slot <= seats_.size(); ++slot) {
            ChangeGameObjectActive(seatItem(slot, "Zhuang"), marked && slot == viewSeat + 1);
        }
    }
}

void UITable::ShowChairs() {
    const auto* self = GlobalDataManager::getInstance().getSelfUser();
    const bool watches = self && self->cbUserStatus == US_LOOKON;
    const auto& session = GameSocketBase::getInstance();
    const bool stands = watches || (self && self->cbUserStatus == US_FREE);
    const bool invited = stands && session.mayAsk(session.chair);
    if (watches) {
        show("GuanZhanIcon", true);
    }
    for (int slot = 1; slot <= seats_.size(); ++slot) {
        // With fewer players than seats, some slots belong to no chair: if GAME_PLAYER is 3 at a
        // table of four, one slot stays without its icon.
        bool exists = false;
        for (int chair = 0; chair < game().GAME_PLAYER; ++chair) {
            exists = exists || game().seatSlot(chair) == slot;
        }
        ChangeGameObjectActive(seatItem(slot, "Icon"), exists);
        // The offer to sit appears on empty seats only, and only for a spectator or a free user
        // who may ask for a chair.
        ChangeGameObjectActive(seatItem(slot, "Icon/Text"), invited && seats_[slot].user == 0);
    }
    if (propMenu_) {
        propMenu_->Refresh();
    }
    if (!game().isRecordMode()) {
        write("LevelRoom/Text", GlobalDataManager::getInstance().leavesTogether() ? "解散" : "离开");
    }
}

void UITable::ShowFengHuIcon(int slot, bool visible) {
    ChangeGameObjectActive(seatItem(slot, "Feng"), visible);
}

void UITable::ShowScore(int slot, std::int64_t score) {
    const bool golden = GlobalDataManager::getInstance().isGoldenGame();
    auto& seat = seats_[slot];
    // In a golden game the score stops at 0, and AddScore goes on from the cached value: 100 with
    // -300 becomes 0, and +50 then makes 50.
    seat.ScoreCached = golden ? std::max(score, INT64_ZERO) : score;
    seat.score->text = golden || profile_.shortensScores
                           ? formatScoreText(static_cast<double>(seat.ScoreCached))
                           : std::to_string(seat.ScoreCached);
}

void UITable::AddScore(int slot, std::int64_t delta) {
    // Unsigned addition wraps where signed overflow would be undefined. Ordinary sums come out the
    // same, such as 100 + (-30) = 70.
    const auto sum = static_cast<std::uint64_t>(seats_[slot].ScoreCached) + static_cast<std::uint64_t>(delta);
    ShowScore(slot, static_cast<std::int64_t>(sum));
}

void UITable::ShowOffline(int slot, bool visible) {
    ChangeGameObjectActive(seatItem(slot, "off-line"), visible);
}

void UITable::SetStandbyState(int slot, bool visible) {
    ChangeGameObjectActive(seatItem(slot, "StandBy"), visible);
}

void UITable::SetStandbyButtonState(bool visible) {
    const auto& session = GameSocketBase::getInstance();
    show("RoomNum/Start", visible && session.mayAsk(session.ready));
}

void UITable::OnClickStandby() {
    // The button goes first, so that a second click cannot send the request again.
    SetStandbyButtonState(false);
    GameSocketBase::getInstance().sendRequestReadyRoom();
}

const User* UITable::userAt(int slot) const {
    return GlobalDataManager::getInstance().getUserByID(seats_[slot].user);
}

void UITable::OnChoseChair(int slot) {
    // A click on a taken seat can only open the prop menu, and not on slot 1, the own place. It
    // never leads to a request for the chair.
    if (const auto* user = userAt(slot)) {
        if (slot != 1 && propMenu_) {
            propMenu_->Show(*user);
        }
        return;
    }
    const auto* self = GlobalDataManager::getInstance().getSelfUser();
    if (self && (self->cbUserStatus == US_LOOKON || self->cbUserStatus == US_FREE)) {
        requestChair(slot);
    }
}

// Who has stood up still sees the table from the place held last.
void UITable::requestChair(int slot) {
    // The request names a chair, so the one shown at this slot is searched. The first match ends
    // the search, and a slot without a chair sends nothing.
    for (int chair = 0; chair < game().GAME_PLAYER; ++chair) {
        if (game().seatSlot(chair) == slot) {
            GameSocketBase::getInstance().sendRequestSitRoom(chair);
            return game().offer();
        }
    }
}

void UITable::SetGameState(int state) {
    show("Mask", state == 0);
}

void UITable::ShowRoundText(const std::string& text) {
    write("Lbl_Round", text);
}

void UITable::ShowRoomText(std::uint32_t password) {
    const auto number = std::to_string(password);
    write("RoomNum", profile_.titlesRoom ? titleOf(profile_) + "\n房间号：" + number : number);
    write("Lbl_Room", profile_.roomCaption + number);
}

void UITable::ShowRulePanel(bool visible) {
    show("RulePanel", visible);
}

void UITable::CoverHand(bool covered) {
    show(handCover, covered);
    show("TingHuArrows", !covered);
}

void UITable::UpdateGPSData(const std::vector<GPSInfo>& datainfo) {
    distances_.clear();
    for (const auto& [first, second, metres] : datainfo) {
        const auto* user = GlobalDataManager::getInstance().getUserByChair(first);
        const auto* other = GlobalDataManager::getInstance().getUserByChair(second);
        // An entry whose second chair is 0 is dropped, so a pair with chair 0 counts only if that
        // chair comes first. What is kept are user ids, so a distance stays with its players when
        // they change seats.
        if (second != 0 && game().isSeat(first) && game().isSeat(second) && user && other) {
            distances_.push_back({user->dwUserID, other->dwUserID, metres});
        }
    }
    showDistances();
    if (const auto tween = scriptPanel.getItem<TweenColor>(locationButton)) {
        // New data starts the button's colour change from the beginning; OnClickGPSButton switches
        // it off once the panel is opened.
        tween->ResetToBeginning();
        tween->enabled = true;
    }
}

// Players may sit elsewhere by now, or nowhere.
void UITable::showDistances() {
    const auto& data = GlobalDataManager::getInstance();
    std::vector<GPSInfo> slots;
    for (const auto& [first, second, metres] : distances_) {
        const auto* user = data.getUserByID(first);
        const auto* other = data.getUserByID(second);
        // Both players must still be known and seated. A pair that fails this is only left out
        // here and stays in distances_, so it returns once both sit again.
        if (user && other && game().sits(*user) && game().sits(*other)) {
            slots.push_back({game().seatSlot(user->wChairID), game().seatSlot(other->wChairID), metres});
        }
    }
    if (GPSPanel_) {
        GPSPanel_->UpdateGPSData(slots);
    }
}

void UITable::OnClickGPSButton() {
    GPSPanel_->Open();
    scriptPanel.getItem<TweenColor>(locationButton)->enabled = false;
}

void UITable::OnShowSetting() {
    if (!setting_) {
        setting_ = std::make_unique<UIXLMJSetting>(scriptPanel, audioCtrl);
    }
    setting_->Open();
}

void UITable::hideLiveControls() {
    for (const auto* control : {locationButton, "TopLeft/Menu", "TopLeft/QuitGame", "LevelRoom", "game_voice",
                                "game_chat", "RoomNum/InviteFriends"}) {
        show(control, false);
    }
    for (int slot = 1; slot <= seats_.size(); ++slot) {
        seatItem(slot, "Icon")->get<Button>()->enabled = false;
    }
}

void UITable::PlayVoice(int slot, const std::string& url) {
    // The clip arrives through a callback. If the download fails, the empty handler drops the
    // message, and nothing is played or queued.
    EngineWebRequest::g_GetUrlAudio(
        url,
        [this, slot](const AudioClip& clip) {
            profile_.queuesVoices ? AddVoiceQueue(slot, clip) : StartPlayVoice(slot, clip);
        },
        [] {});
}

void UITable::AddVoiceQueue(int slot, const AudioClip& clip) {
    // The clip goes in before the sequence starts, because playVoiceQueue ends at once on an empty
    // queue. A running sequence picks up the new clip by itself.
    voiceQueue.emplace_back(slot, clip);
    if (!World::current().scheduler.running(voiceInQueuing)) {
        voiceInQueuing = sequences.start(playVoiceQueue());
    }
}

bool UITable::anyVoice() const {
    return std::any_of(seats_.begin(), seats_.end(),
                       [](const Seat& seat) { return seat.voice->IsPlaying(); });
}

Coroutine UITable::playVoiceQueue() {
    while (!voiceQueue.empty()) {
        // Clips play one after another, with a look every 0.1 seconds whether a seat is still
        // speaking. The sequence can end while the last clip sounds; the next one then waits here.
        if (!anyVoice()) {
            // This has to be a copy, because pop_front destroys the element that a reference would
            // name.
            const auto [slot, clip] = voiceQueue.front();
            voiceQueue.pop_front();
            StartPlayVoice(slot, clip);
        }
        co_await WaitForSeconds(0.1);
    }
}

void UITable::StartPlayVoice(int slot, const AudioClip& clip) {
    constexpr double quiet = 0.1;
    const auto& preferences = World::current().preferences;
    const auto& voice = seats_[slot].voice;
    // Only volumes from 0.5 up are lowered while someone speaks: 0.8 drops to 0.1, but 0.3 stays.
    // OnVoicePlayProgress puts the stored values back.
    if (preferences.GetFloat(bgmPlayerPrefs, 1) >= 0.5) {
        audioCtrl->SetBGMVolume(quiet);
    }
    if (preferences.GetFloat(audioPlayerPrefs, 1) >= 0.5) {
        audioCtrl->SetAudioVolume(quiet);
    }
    voice->SetVolumeFromPlayPrefs(voicePlayerPrefs);
    voice->object().SetActive(true);
    voice->PlayAudioClip(clip);
}

void UITable::OnVoicePlayProgress(int slot, bool completed, double time, double totalTime) {
    auto& player = seats_[slot].voice->object();
    // The picture empties as the clip runs: after 2 of 8 seconds, 0.75 of it is left. A total of 0
    // gives 0 instead of a division by zero.
    player.find("coumtdown")->get<Sprite>()->fillAmount = totalTime > 0 ? 1 - time / totalTime : 0;
    if (!completed) {
        return;
    }
    player.SetActive(false);
    // Without the queue several seats can speak at once, so the volumes come back only when none
    // is playing.
    if (!anyVoice()) {
        const auto& preferences = World::current().preferences;
        audioCtrl->SetBGMVolume(preferences.GetFloat(bgmPlayerPrefs, 1));
        audioCtrl->SetAudioVolume(preferences.GetFloat(audioPlayerPrefs, 1));
    }
}

void UITable::ShowUserChat(int slot, const std::string& szChatMessage, int wChairID) {
    constexpr std::string_view faceMark = "/f";
    const auto mark = szChatMessage.find(faceMark);
    // Up to two characters after the mark name the face, so "/f07" shows shaomai_07, wherever in
    // the message it stands. Without a mark, or with nothing after it, number is empty and the
    // message is shown as text.
    const auto number = mark == szChatMessage.npos ? "" : szChatMessage.substr(mark + faceMark.size(), 2);
    if (!number.empty()) {
        const auto face = seatItem(slot, "face");
        face->get<Sprite>()->spriteName = "shaomai_" + number;
        face->get<HideAfter>()->Show();
        return;
    }
    const auto bubble = seatItem(slot, "chat");
    bubble->find("Text")->get<Label>()->text = szChatMessage;
    bubble->get<HideAfter>()->Show();
    PlayChatVoice(wChairID, szChatMessage);
}

void UITable::PlayChatVoice(int wChairID, const std::string& chatMessage) {
    for (const auto& phrase : profile_.phrases) {
        // Only a message that equals a phrase in full is spoken, and a phrase without a clip stays
        // silent.
        if (phrase.text == chatMessage && !phrase.clip.empty()) {
            game().PlayAudio((game().IsMale(wChairID) ? "" : "g_") + phrase.clip);
        }
    }
}

void UITable::OnGetUsePropItem(int fromChairID, int propID, const std::string& content) {
    int toChairID = INVALID_CHAIR;
    // from_chars leaves the variable alone if the content does not start with a number or the
    // number does not fit, so isSeat then gets INVALID_CHAIR. Text after the number is ignored: "2
    // x" gives chair 2.
    std::from_chars(content.data(), content.data() + content.size(), toChairID);
    if (game().isSeat(toChairID)) {
        ShowPropAnim(fromChairID, toChairID, propID);
    }
}

void UITable::ShowPropAnim(int fromChairID, int toChairID, int propID) {
    const auto prop = scriptPanel.getItem<UIPropAnim>("Prop_Anim/Prop_" + std::to_string(propID));
    const auto sender = GetWXHeadIcon(game().seatSlot(fromChairID));
    const auto target = GetWXHeadIcon(game().seatSlot(toChairID));
    if (prop && sender && target) {
        prop->Show(sender->object(), target->object());
    }
}

void UITable::onCoroutinesStopped() {
    sequences.clear();
    // Clips left in the queue would otherwise be played by the next sequence, ahead of the clip
    // that started it.
    voiceQueue.clear();
}

}  // namespace tables
