/*
 * Builds and drives the screen of a card table. The static buildScene() lays out cards, seats,
 * buttons, clocks and effects, mostly hidden; the constructor then finds them by name and ties the
 * buttons to CardTable, so names must agree in both. Afterwards CardTable calls in with seat slots
 * counted from 1, the own seat being 1, while the profile's seats count from 0. ShowButtons()
 * opens an own turn with its countdown, a click or the countdown's end goes back to the table, and
 * StopWaiting() clears up once the answer is sent.
 */
#include "Games/Cards/UICardTable.h"

#include <algorithm>

#include "Common/ACommonFunc.h"
#include "Games/Cards/CardTable.h"
#include "Games/Table/SceneParts.h"
#include "Shell/ScriptHelper.h"

namespace tables {

namespace {

// The hand finds its own places from here.
constexpr Vector3 handPlace{637, -477, 0};

struct TurnButton {
    const char* name;
    const char* caption;
    double x;
};
// The first three are offered together, the last two alone. The gap between BuChu at -205 and
// TiShi at 25 leaves room for the clock at -90.
constexpr TurnButton turnButtons[]{{"BuChu", "不出", -205},
                                   {"TiShi", "提示", 25},
                                   {"ChuPai", "出牌", 205},
                                   {"ChuPai2", "出牌", 30},
                                   {"YaoBuQi", "要不起", 30}};
constexpr double buttonHeight = -110;
// The index plus 1 gives the name, so the three at -90 are CountDown3 to CountDown5, which the own
// turn's button sets use.
constexpr double countdownPlaces[]{0, 0, -90, -90, -90};

// By their number.
std::vector<SeatMark> seatMarks(const CardProfile& profile) {
    // The pass must stay first: ShowUIText() numbers the marks from 1, which is passText, so the
    // profile's own marks begin at 2.
    std::vector<SeatMark> marks{{"BuChu", "不出"}};
    marks.insert(marks.end(), profile.marks.begin(), profile.marks.end());
    return marks;
}

// The side of a seat that looks to the middle of the table.
double inwardOf(const SeatGroup& seat) {
    return seat.place.x < 0 ? 1 : -1;
}

// A row of played cards begins below its seat; that of the own seat lies in the middle.
Vector3 playedPlace(const CardProfile& profile, std::size_t seat) {
    // A seat at (-500, 200) looks to the right, so its row starts at (-415, -6).
    const auto& group = profile.seats[seat];
    return seat == 0 ? Vector3{0, -50, 0}
                     : Vector3{group.place.x + 85 * inwardOf(group), group.place.y - 206, 0};
}

void addCards(SceneObject& panel, const std::string& group, Vector3 place, int places, double width,
              double height) {
    auto& cards = panel.add(group, place);
    for (int slot = 1; slot <= places; ++slot) {
        hidden(cards.add("Card" + std::to_string(slot))).addComponent<PokerCard>(width, height);
    }
}

// In rows of ten, each over the lower half of the one before. Left of the middle they begin at the group's
// place, right of it they end there.
void layOut(SceneObject& group, const Cards& pokers, bool isLord, const CardTable& table) {
    constexpr int perRow = 10;
    constexpr double distance = 0.45;
    // Cards beyond the number of places are not drawn.
    const int count = std::min(static_cast<int>(pokers.size()), group.childCount());
    const double side = group.localPosition.x;
    // How many card steps the first card lies left of the group. With 12 cards, a full row of ten
    // counts: 0 steps on the left side, 9 on the right, 4.5 in the middle. So on the right the
    // tenth card lies exactly at the group's place.
    const double before = (side < 0 ? 0 : side > 0 ? 1 : 0.5) * (std::min(count, perRow) - 1);
    // Runs over all places, not just the cards, so that those left from a longer row are switched
    // off.
    for (int i = 0; i < group.childCount(); ++i) {
        auto& place = *group.children()[i];
        place.SetActive(i < count);
        if (i < count) {
            auto& poker = *place.get<PokerCard>();
            // The division i / perRow is meant to be whole: cards 0 to 9 give row 0, and card 10
            // starts row 1, which lies 0.45 of a card's height lower.
            place.localPosition = {(i % perRow - before) * distance * poker.width,
                                   -(i / perRow) * distance * poker.height, 0};
            poker.setCardToSprite(pokers[i], isLord, table.isWild(pokers[i]));
        }
    }
}

// Clear of the ranks: above cards in the middle, which have the buttons below them, else over the lower edge
// of the last row.
Vector3 effectPlace(const SceneObject& played) {
    const auto& place = played.localPosition;
    double lowest = 0;
    for (const auto& card : played.children()) {
        // Places that are switched off may keep an old position and count as 0. With a second row
        // of cards 104 high, lowest is -46.8.
        lowest = std::min(lowest, card->activeSelf() ? card->localPosition.y : 0);
    }
    return place.x == 0 ? Vector3{0, place.y + 105, 0} : Vector3{0.7 * place.x, place.y + lowest - 50, 0};
}

void addCountdown(SceneObject& parent, const std::string& path, Vector3 place) {
    addLabel(hidden(addSprite(parent, path, place, "img_game_clock", 50, 54)), "text", {0, -2, 0}, "", 22);
}

// Adds to a seat group that must already be in the panel, so it runs after UITable::buildScene().
void buildSeat(SceneObject& panel, const CardProfile& profile, std::size_t seat) {
    const auto& group = profile.seats[seat];
    const double inward = inwardOf(group);
    auto& root = *panel.find(group.name);
    if (!profile.choosesSeats) {
        root.find("Icon/Text")->destroy();
        root.find("Icon")->get<Sprite>()->spriteName.clear();
    }
    // Speech keeps clear of the own buttons and of the others' card counts.
    for (const auto* speech : {"game_voice", "face", "chat"}) {
        root.find(speech)->localPosition.y = seat == 0 ? 118 : -80;
    }
    for (const auto& [name, text] : seatMarks(profile)) {
        // playedPlace() is in the panel's coordinates but the mark hangs on the seat, so the
        // seat's place is taken off again. For a seat at (-500, 200) the mark comes to (-395, -6)
        // in the panel, which is (105, -206) from the seat.
        const auto place = playedPlace(profile, seat) + Vector3{seat == 0 ? 0 : 20 * inward, 0, 0};
        hidden(addLabel(root, name, {place.x - group.place.x, place.y - group.place.y, 0}, text, 34));
    }
    // The own seat gets no card count, warning or clock of its own; its countdown uses the clocks
    // beside the turn buttons.
    if (seat > 0) {
        auto& held = hidden(root.add("card", {85 * inward, 34, 0}));
        held.addComponent<PokerCard>(44, 60);
        addLabel(held, "text", {}, "", 26);
        hidden(addSprite(root, "Warning", {110 * inward, 58, 0}, "img_game_warning", 32, 32));
        addCountdown(root, "CountDown", {145 * inward, 34, 0});
    }
}

}  // namespace

// The cards lie below all else.
void UICardTable::buildScene(SceneObject& panel, const CardProfile& profile) {
    panel.add("DoubleClick", {0, 80, 0}).addComponent<Button>(1422, 640);
    for (std::size_t seat = 0; seat < profile.seats.size(); ++seat) {
        const auto& [name, place] = profile.seats[seat];
        addCards(panel, name + "_Card2", playedPlace(profile, seat), profile.handSlots, 76, 104);
        if (seat > 0) {
            addCards(panel, name + "_Card_mingpai",
                     {place.x + 160 * inwardOf(profile.seats[seat]), place.y - 65, 0}, profile.handSlots, 64,
                     88);
        }
    }
    // If the game lays out the own hand itself, the group is still made, but without places.
    addCards(panel, profile.seats.front().name + "_Card1", handPlace,
             profile.handInRow ? profile.handSlots : 0, 112, 154);

    UITable::buildScene(panel, profile);
    panel.find("Mask")->destroy();
    for (std::size_t seat = 0; seat < profile.seats.size(); ++seat) {
        buildSeat(panel, profile, seat);
    }
    for (const auto& [name, caption, x] : turnButtons) {
        hidden(addButton(panel, name, {x, buttonHeight, 0}, caption, 170, 60));
    }
    int number = 0;
    for (const double x : countdownPlaces) {
        addCountdown(panel, "CountDown" + std::to_string(++number), {x, buttonHeight, 0});
    }
    hidden(addLabel(panel, "BuFuHeGuiZe", {0, -50, 0}, "您选择的牌不符合规则", 26));
    hidden(addLabel(panel, "meiyoupai", {0, -50, 0}, "您没有牌大过上家", 26));
    for (const auto& [type, look] : profile.plays) {
        // Several types may share one effect, so it is added only once.
        if (!look.effect.empty() && !panel.find(look.effect)) {
            addSprite(panel, look.effect, {}, look.effect, 260, 120).addComponent<Animation>(1.5);
        }
    }
}

UICardTable::UICardTable(ScriptPanel& panel, const CardProfile& profile)
    : UITable(panel, profile), profile_(profile), countdowns_(static_cast<int>(profile.seats.size())) {
    if (profile.handInRow) {
        std::vector<Ref<PokerCard>> places;
        // The children come in the order in which addCards() made them, so slot 1 of selfPokerUI
        // is Card1.
        for (const auto& place : panel.need(profile.seats.front().name + "_Card1")->children()) {
            places.push_back(place->get<PokerCard>());
        }
        selfPokerUI = Slots(places);
    }

    // Friends may come into gold rooms, too.
    if (GlobalDataManager::getInstance().isGoldenGame()) {
        show("RoomNum/InviteFriends", true);
    }
    ScriptHelper::AddClick(panel.getItem("DoubleClick"), [this] { table().hand->ClearPokersUp(); });
    ScriptHelper::AddClick(panel.need("TiShi"), [this] { table().ShowTiShiPoker(); });
    for (const auto* button : {"ChuPai", "ChuPai2"}) {
        ScriptHelper::AddClick(panel.need(button), [this] { OnClickChuPaiButton(); });
    }
    for (const auto* button : {"BuChu", "YaoBuQi"}) {
        ScriptHelper::AddClick(panel.need(button), [this] { OnClickBuChuButton(); });
    }
    panel.need<Button>("BuChu")->settles = Touch::glance;
}

CardTable& UICardTable::table() const {
    return static_cast<CardTable&>(game());
}

void UICardTable::SetPlayerIconVisiable(bool visible) {
    // Starts at 1 to leave out the own seat.
    for (std::size_t seat = 1; seat < profile_.seats.size(); ++seat) {
        show(profile_.seats[seat].name, visible);
    }
}

void UICardTable::OnChoseChair(int slot) {
    const bool thrownAt = slot != 1 && userAt(slot) && GlobalDataManager::getInstance().isGoldenGame();
    if (profile_.choosesSeats || thrownAt) {
        UITable::OnChoseChair(slot);
    }
}

// at() throws for a slot that has no seat. A group that isn't there is passed over: the own seat
// has no _Card_mingpai, so showMingPai() may be called for every slot.
void UICardTable::showCards(const char* group, int slot, const Cards& pokers, bool isLord) {
    const auto& seat = profile_.seats.at(slot - 1);
    if (const auto places = scriptPanel.getItem(seat.name + group)) {
        layOut(*places, pokers, isLord, table());
    }
}

void UICardTable::ShowCardObj(int slot, bool visible) {
    ChangeGameObjectActive(seatItem(slot, "card"), visible);
    if (!visible) {
        // The warning belongs to the count and goes with it.
        ShowWaring(slot, false);
    }
}

// With fewCards at 3, a count of 4 shows just the number, 3 also warns, and 0 hides count and
// warning. Where a seat has no count, as the own one, nothing happens.
void UICardTable::ShowCardNum(int slot, int count) {
    const auto held = seatItem(slot, "card/text");
    if (!held) {
        return;
    }
    held->get<Label>()->text = std::to_string(count);
    if (count == 0) {
        ShowCardObj(slot, false);
    } else if (count <= profile_.fewCards) {
        ShowWaring(slot, true);
    }
}

void UICardTable::ShowWaring(int slot, bool visible) {
    const auto warning = seatItem(slot, "Warning");
    // The alert sounds only when the warning turns visible, so going from 3 cards to 2 doesn't
    // sound it again.
    if (warning && visible && !warning->activeSelf()) {
        game().PlayAudio("Special_alert");
    }
    ChangeGameObjectActive(warning, visible);
}

void UICardTable::PlayCardTypeAnim(int cbCardType, int slot) {
    const auto look = profile_.plays.find(cbCardType);
    if (look == profile_.plays.end() || look->second.effect.empty()) {
        return;
    }
    const auto effect = scriptPanel.need(look->second.effect);
    // The place depends on the cards lying there, so the played row has to be shown before the
    // effect starts.
    effect->localPosition = effectPlace(*scriptPanel.need(profile_.seats.at(slot - 1).name + "_Card2"));
    effect->get<Animation>()->Play(look->second.effect);
}

void UICardTable::ShowUIText(int slot, int state) {
    // number is raised before it is compared, so the first mark is 1. One mark at most is switched
    // on and the others off; noText, being 0, matches none.
    int number = noText;
    for (const auto& mark : seatMarks(profile_)) {
        ChangeGameObjectActive(seatItem(slot, mark.name), ++number == state);
    }
}

void UICardTable::ClearUIText() {
    for (int slot = 1; slot <= countdowns_.size(); ++slot) {
        ShowUIText(slot, noText);
    }
}

// The old set goes first, because buttons_ is what HideAllButton() uses to know which to hide. In
// a replay the buttons are disabled and onEnd is dropped, so the countdown runs out without
// sending anything.
void UICardTable::ShowButtons(const ButtonSet& set) {
    HideAllButton();
    buttons_ = set.buttons;
    for (const auto& name : buttons_) {
        const auto button = scriptPanel.need(name);
        button->SetActive(true);
        button->get<Button>()->enabled = !watched_;
    }
    startCountdown(1, scriptPanel.need(set.countdown), set.seconds, watched_ ? nullptr : set.onEnd);
}

void UICardTable::HideAllButton() {
    for (const auto& button : buttons_) {
        show(button, false);
    }
    buttons_.clear();
    show("meiyoupai", false);
    ShowBuFuHeGuiZei(false);
}

void UICardTable::ShowSendCardButton() {
    ShowButtons({{"BuChu", "TiShi", "ChuPai"}, "CountDown3", sendCardCountdownTime, [this] {
                     OnClickBuChuButton();
                 }});
}

// Without onEnd the clock stops at 0 and the button stays, since a lead can't be passed by
// waiting.
void UICardTable::ShowSendCardButton1() {
    ShowButtons({{"ChuPai2"}, "CountDown5", sendCardCountdownTime, nullptr});
}

void UICardTable::ShowYaoBuQiButton() {
    ShowButtons({{"YaoBuQi"}, "CountDown4", 3, [this] { OnClickBuChuButton(); }});
    // Has to follow ShowButtons(), which hides this message through HideAllButton().
    show("meiyoupai", true);
}

void UICardTable::OnClickChuPaiButton() {
    const auto result = table().TryToOutCard();
    if (result == CardTable::sent) {
        StopWaiting();
    } else {
        // The message stands for cards against the rules and for none raised. If only the sending
        // failed, it is hidden and the buttons stay for another try.
        ShowBuFuHeGuiZei(result != CardTable::notSent);
    }
}

void UICardTable::OnClickBuChuButton() {
    // The buttons and the clock stay if the pass wasn't sent.
    if (table().sendBuChuPai()) {
        StopWaiting();
    }
}

void UICardTable::UserStartCountdown(int slot, int seconds) {
    if (const auto clock = seatItem(slot, "CountDown")) {
        startCountdown(slot, clock, seconds, nullptr);
    }
}

void UICardTable::startCountdown(int slot, const Ref<SceneObject>& object, int seconds,
                                 std::function<void()> onEnd) {
    // An earlier countdown at this slot must end first, or its handle would be lost and it would
    // run on. The clock is remembered with it because slot 1 uses different ones, and
    // stopCountdown() must hide the right one.
    stopCountdown(slot);
    object->SetActive(true);
    countdowns_[slot].object = object;
    countdowns_[slot].running =
        sequences.start(CountdownAnim(object->find("text")->get<Label>(), seconds, std::move(onEnd)));
}

// The parameters are taken by value so that they live on in the coroutine across its waits. With 3
// seconds the label shows 3, 2, 1 and 0, and onEnd follows right after the 0.
Coroutine UICardTable::CountdownAnim(Ref<Label> text, int seconds, std::function<void()> onEnd) {
    text->text = std::to_string(seconds);
    while (seconds > 0) {
        co_await WaitForSeconds(1);
        text->text = std::to_string(--seconds);
    }
    // Keep this the last step: a pass that is sent leads through StopWaiting() to stopCountdown()
    // for this very countdown.
    if (onEnd) {
        onEnd();
    }
}

// Also called for slots whose countdown has never run, with both fields still empty.
void UICardTable::stopCountdown(int slot) {
    auto& countdown = countdowns_[slot];
    StopCoroutine(countdown.running);
    ChangeGameObjectActive(countdown.object, false);
}

void UICardTable::StopAndHideAllCountdown() {
    for (int slot = 1; slot <= countdowns_.size(); ++slot) {
        stopCountdown(slot);
    }
}

void UICardTable::StopWaiting() {
    HideAllButton();
    StopAndHideAllCountdown();
}

void UICardTable::ResetAll() {
    StopWaiting();
    ClearUIText();
    for (int slot = 1; slot <= countdowns_.size(); ++slot) {
        ShowWaring(slot, false);
        showMingPai(slot, {}, false);
    }
    // buildScene() has added every effect named in the profile, so each one can be required here.
    for (const auto& [type, look] : profile_.plays) {
        if (!look.effect.empty()) {
            scriptPanel.need<Animation>(look.effect)->Stop();
        }
    }
}

void UICardTable::placeReplayMenu() {
    const auto menu = scriptPanel.need("UI_RePlay");
    menu->localPosition = {620, -125, 0};
    menu->find("Previous")->localPosition = {0, 56, 0};
    menu->find("Next")->localPosition = {0, -56, 0};
}

// watched_ is read when ShowButtons() runs, so it has to be set before the replay's first own turn
// for the buttons to be disabled.
void UICardTable::hideLiveControls() {
    UITable::hideLiveControls();
    show("DoubleClick", false);
    watched_ = true;
}

}  // namespace tables
