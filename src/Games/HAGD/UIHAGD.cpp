/*
 * Lays out and drives the table screen of a four-player card game with teams. buildScene makes the
 * objects, and the constructor then finds them by path and wires the clicks, so it needs the scene
 * first. The tribute is the main flow: SetUserPay stores what is asked of each chair and shows the
 * confirm button, OnClickSureButton checks and sends the marked card, and HideSureButton notes
 * that it was given. Cards that change hands are collected by PlayFlyCard and set moving together
 * by ShowFlyEffect. ResetAll empties the state that these steps share.
 */
#include "Games/HAGD/UIHAGD.h"

#include <algorithm>

#include "Games/GoldRoom/seatedUsers.h"
#include "Games/HAGD/HAGDTable.h"
#include "Games/HAGD/TeamBoard.h"
#include "Games/Table/SceneParts.h"
#include "Shell/ScriptHelper.h"
#include "Shell/UITipManager.h"

namespace tables::HAGD {

namespace {

constexpr auto flights = "TeXiao/FlyCards";
constexpr auto resisted = "TeXiao/KangGong";
constexpr auto regroup = "play1Right/ChongXinZhengLi";
constexpr double payWidth = 68;
constexpr double payHeight = 93;

// Where a given card leaves a seat and reaches it. The own one lies above the hand.
void addPayPlace(SceneObject& panel, const SeatGroup& seat) {
    // The own seat is told by its negative y. Any other seat has the card on the side towards the
    // middle: a seat at x -500 gets it at +210, one at x 500 at -210.
    const Vector3 place =
        seat.place.y < 0 ? Vector3{350, 180, 0} : Vector3{seat.place.x < 0 ? 210.0 : -210.0, -70, 0};
    hidden(panel.add(seat.name + "/FlyCard", place)).addComponent<PokerCard>(payWidth, payHeight);
}

// A team's level; the banker's team is lit.
void addLevel(SceneObject& panel, const std::string& path, double x, const std::string& title) {
    // Hidden until SetSeries fills in Text, switches CurBg by the banker's team and shows the
    // whole.
    auto& level = hidden(panel.add(path, {x, 365, 0}));
    addSprite(level, "CurBg", {}, "diban_win", 124, 40);
    addLabel(level, "Title", {-24, 0, 0}, title, 20);
    addLabel(level, "Text", {32, 0, 0}, "", 26);
}

}  // namespace

void UIHAGD::buildScene(SceneObject& panel, const CardProfile& profile) {
    // Runs before the finds below, which rely on their objects being there already.
    UICardTable::buildScene(panel, profile);
    panel.find("meiyoupai")->destroy();
    auto& refusal = *panel.find("BuFuHeGuiZe");
    refusal.addComponent<HideAfter>(2);
    refusal.localPosition.y = 10;  // above the marks of the tribute
    HAGDHand::buildScene(panel);
    addButton(panel, "play1Right/KanZhuoMian", {535, 0, 0}, "看桌面", 120);
    auto& cover = hidden(addHandCover(panel, "MengBan", HAGDHand::top));
    cover.addComponent<Button>();
    // The label's place counts from the cover, so the cover's own y is taken off again; the text
    // then lies 18 above the top of the hand.
    addLabel(cover, "Text", {0, HAGDHand::top + 18 - cover.localPosition.y, 0}, "", 26);

    addLevel(panel, "Top/Lbl_MS", -200, "我方");
    addLevel(panel, "Top/Lbl_OS", -60, "对方");
    addLabel(panel, "Top/BeiShuText", {60, 365, 0}, "倍数", 20);
    addLabel(panel, "Top/BeiShu", {120, 365, 0}, "", 22).get<Label>()->width = 76;

    // Above the tools, clear of the buttons at the edge, and below the score.
    for (const auto& [seat, place] : {std::pair{"play1", Vector3{46, 170, 0}},
                                      {"play4", {170, -32, 0}},
                                      {"play2", {-170, -32, 0}},
                                      {"play3", {-60, -100, 0}}}) {
        panel.find(seat + std::string("/chat"))->localPosition = place;
    }

    panel.find("CountDown1")->localPosition.x = -90;
    // SetUserPay shows this button when a card is asked of the own chair.
    hidden(addButton(panel, "Sure", {30, -110, 0}, "确定", 170, 60));
    for (const auto& seat : profile.seats) {
        addPayPlace(panel, seat);
        hidden(addSprite(panel, seat.name + "/Rank", {13, 0, 0}, "", 68, 34));
    }
    // An empty parent for the cards in flight: PlayFlyCard adds them here by name, and ResetAll
    // clears them away by destroying its children.
    panel.add(flights);
    addSprite(panel, resisted, {0, 60, 0}, resisted, 260, 120).addComponent<Animation>(1.5);
}

UIHAGD::UIHAGD(ScriptPanel& panel, const CardProfile& profile) : UICardTable(panel, profile) {
    ScriptHelper::AddClick(panel.need("Sure"), [this] { OnClickSureButton(); });
    ScriptHelper::AddClick(panel.need(regroup), [this] { sequences.start(sendClean()); });
    // Held down, the button hides the own cards; letting go shows them again.
    ScriptHelper::AddPress(panel.need("play1Right/KanZhuoMian"),
                           [this](bool pressed) { show("play1_Card1", !pressed); });
}

// Without a seat of its own the screen has no chair to index with and gets 0, the value with which
// each chair starts.
int UIHAGD::ownPayType() const {
    const int own = game().ownChair();
    return game().isSeat(own) ? tribute.bPayType.at(static_cast<std::size_t>(own)) : 0;
}

void UIHAGD::SetUserPay(const PayTypes& bPayType) {
    // Marks and button of the former request go first, as the loop below adds marks but takes none
    // away.
    ResetUserPay();
    tribute.bPayType = bPayType;
    for (int chair = 0; chair < game().GAME_PLAYER; ++chair) {
        const int type = bPayType.at(static_cast<std::size_t>(chair));
        const bool gives = type == PayTributeInfo::pays || type == PayTributeInfo::returns;
        if (gives) {
            ShowUIText(game().seatSlot(chair), type == PayTributeInfo::pays ? payText : returnText);
        }
        // given holds the type that was last confirmed, so the same request told twice doesn't
        // bring the button back. Who has paid and is then asked to return a card has another type
        // and does get it again.
        if (gives && chair == game().ownChair() && !game().isRecordMode() && type != tribute.given) {
            show("Sure", true);
        }
    }
}

// Adds the marks of those who return a card and leaves the other marks, the stored tribute and the
// button as they are.
void UIHAGD::SetUserPay1(const PayTypes& bPayType) {
    for (int chair = 0; chair < game().GAME_PLAYER; ++chair) {
        if (bPayType.at(static_cast<std::size_t>(chair)) == PayTributeInfo::returns) {
            ShowUIText(game().seatSlot(chair), returnText);
        }
    }
}

void UIHAGD::ResetUserPay() {
    ClearUIText();
    show("Sure", false);
}

void UIHAGD::HideSureButton() {
    // Reads the type from tribute.bPayType, so this has to come before a new request replaces it.
    tribute.given = ownPayType();
    show("Sure", false);
}

void UIHAGD::OnClickSureButton() {
    auto& game = *HAGDTable::getInstance();
    // Read before finishDeal, so that the card checked below is the one marked at the click.
    const Cards marked = game.hand->selectedPokers();
    game.finishDeal();  // the best card may still be to come
    const bool pays = ownPayType() == PayTributeInfo::pays;
    // Exactly one card must be marked, and the size is tested first because marked[0] needs it. A
    // payment is judged against the whole hand, a returned card by itself.
    const bool fits = marked.size() == 1 && (pays ? game.level.mayPay(marked[0], game.hand->selfPokers)
                                                  : game.level.mayReturn(marked[0]));
    if (!fits) {
        ShowBuFuHeGuiZei(true);
    } else if (game.sendPayTribute(pays, marked[0])) {
        // The button goes when the sending reports success; otherwise it stays for another try.
        // given is left alone here, it is set by HideSureButton.
        show("Sure", false);
    }
}

void UIHAGD::ShowJinGong() {
    ShowButtons({{}, "CountDown1", 10, nullptr});
}

void UIHAGD::ShowFlyCard(int slot, int card) {
    const auto place = seatItem(slot, "FlyCard");
    place->get<PokerCard>()->setCardToSprite(card, false);
    // Card 0 stands for no card and hides the place, which PlayFlyCard and ResetAll use to empty
    // it.
    place->SetActive(card != 0);
}

// The cards of a whole tribute fly together. One may be told of more than once.
void UIHAGD::PlayFlyCard(int fromSlot, int toSlot, int card) {
    ShowFlyCard(fromSlot, 0);
    // The two slots make the key, as "1-3". A flight told of again finds its card under this name
    // and isn't added twice.
    const auto name = std::to_string(fromSlot) + "-" + std::to_string(toSlot);
    const auto group = scriptPanel.need(flights);
    if (!group->find(name)) {
        const auto from = seatItem(fromSlot, "FlyCard")->position();
        auto& flying = group->add(name, from);
        flying.addComponent<PokerCard>(payWidth, payHeight).setCardToSprite(card, false);
        flights_.push_back({flying.ref(), from, seatItem(toSlot, "FlyCard")->position()});
    }
}

void UIHAGD::ShowFlyEffect() {
    StopWaiting();
    // The exchange hands the list to the coroutine and leaves flights_ empty, so cards told of
    // later are collected for another flight.
    sequences.start(fly(std::exchange(flights_, {})));
}

// Takes the list by value, since it has to outlive the caller and last through the waits.
Coroutine UIHAGD::fly(std::vector<Flight> flying) {
    constexpr double flightTime = 0.6;
    constexpr double stay = 1.5;
    const auto& scheduler = World::current().scheduler;
    const double start = scheduler.now();
    for (double share = 0; share < 1 && !flying.empty();) {
        co_await Yield();
        // After 0.3 of the 0.6 seconds the share is 0.5, and a card going from x 100 to 300 stands
        // at 200. The limit of 1 makes the last step end exactly on the target, however late the
        // frame comes.
        share = std::min(1.0, (scheduler.now() - start) / flightTime);
        for (const auto& [card, from, to] : flying) {
            // ResetAll can destroy the cards between two frames, so each reference is tested
            // before use, here and after the stay.
            if (card) {
                card->localPosition = {from.x + share * (to.x - from.x), from.y + share * (to.y - from.y), 0};
            }
        }
    }
    co_await WaitForSeconds(stay);
    for (const auto& [card, from, to] : flying) {
        if (card) {
            card->destroy();
        }
    }
}

void UIHAGD::ShowKangGong() {
    scriptPanel.need<Animation>(resisted)->Play(resisted);
}

void UIHAGD::SetSeries(const std::array<int, 2>& levels, int ownTeam, int bankerTeam) {
    // Teams are 0 and 1, hence 1 - ownTeam is the other one. With ownTeam 1 the left level shows
    // levels[1] and the right one levels[0].
    for (const auto& [path, team] : {std::pair{"Top/Lbl_MS", ownTeam}, {"Top/Lbl_OS", 1 - ownTeam}}) {
        const std::string level = path;
        show(level, true);
        show(level + "/CurBg", team == bankerTeam);
        write(level + "/Text", levelName(levels.at(static_cast<std::size_t>(team))));
    }
}

void UIHAGD::HideSeries() {
    show("Top/Lbl_MS", false);
    show("Top/Lbl_OS", false);
}

void UIHAGD::SetUserRank(int slot, int Rank) {
    if (const auto picture = placePicture(Rank); !picture.empty()) {
        const auto mark = seatItem(slot, "Rank");
        mark->get<Sprite>()->spriteName = picture;
        mark->SetActive(true);
    }
}

void UIHAGD::ShowMengBan() {
    write("MengBan/Text", "队友" + seatItem(3, "Text")->get<Label>()->text + "的手牌");
    show("MengBan", true);
}

// Whatever the popup tells about is put back.
void UIHAGD::ShowBuFuHeGuiZei(bool visible) {
    const auto popup = scriptPanel.need("BuFuHeGuiZe");
    if (visible) {
        table().hand->ResetPokersUp();
        popup->get<HideAfter>()->Show();
    } else {
        popup->SetActive(false);
    }
}

// The server has time to answer.
Coroutine UIHAGD::sendClean() {
    constexpr double answerTime = 2;
    const auto button = scriptPanel.need<Button>(regroup);
    // Keeps the request from being sent again for two seconds. The button comes back by time,
    // whether or not an answer has arrived.
    button->enabled = false;
    HAGDTable::getInstance()->sendCleanCard();
    co_await WaitForSeconds(answerTime);
    button->enabled = true;
}

void UIHAGD::SetStandbyButtonState(bool visible) {
    // While teams are being chosen the button needs mayStart as well; after that the caller's wish
    // passes unchanged. A false hides it in either case.
    UICardTable::SetStandbyButtonState(visible && (!TeamBoard::choosing() || TeamBoard::mayStart()));
}

void UIHAGD::OnClickStandby() {
    // A gold room goes ahead without counting the seats; in a card room all four chairs must be
    // taken first.
    if (GlobalDataManager::getInstance().isGoldenGame() || seatedUsers() == game().GAME_PLAYER) {
        UICardTable::OnClickStandby();
    } else {
        UIToast::Show("有玩家未选择阵营!");
    }
}

void UIHAGD::ResetAll() {
    UICardTable::ResetAll();
    ResetUserPay();
    // Clears given too. Otherwise a player asked for the same type in the next round would get no
    // button.
    tribute = {};
    // The list and its cards go together, so that no later ShowFlyEffect starts with cards of the
    // old round.
    flights_.clear();
    scriptPanel.need(flights)->destroyChildren();
    scriptPanel.need<Animation>(resisted)->Stop();
    for (int slot = 1; slot <= game().GAME_PLAYER; ++slot) {
        ShowFlyCard(slot, 0);
        ChangeGameObjectActive(seatItem(slot, "Rank"), false);
    }
}

void UIHAGD::hideLiveControls() {
    UICardTable::hideLiveControls();
    show("play1Right", false);
    // Destroyed and not just hidden, so nothing can show it again.
    scriptPanel.need("refuseTrust")->destroy();
}

}  // namespace tables::HAGD
