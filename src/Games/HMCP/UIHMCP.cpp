/*
 * Draws the table and passes the player's clicks on to HMCPTable, which decides what they do.
 * Slots count from 1, with the player's own seat as slot 1, and a slot's scene objects are found
 * by the seat name in the profile plus an ending. The table calls the show methods with complete
 * lists, so each call replaces what was drawn before. The marked card is kept in marked_, because
 * rows and melds drawn later have to light it too.
 */
#include "Games/HMCP/UIHMCP.h"

#include <algorithm>

#include "Games/HMCP/HMCPCardSprite.h"
#include "Games/HMCP/HMCPSeatPlaces.h"
#include "Games/HMCP/HMCPTable.h"
#include "Shell/ScriptHelper.h"

namespace tables::HMCP {

namespace {

// Slots start at 1; a slot of 0, used elsewhere for no seat, throws here.
const HMCPSeatPlaces& placesOf(int slot) {
    return hmcpSeatPlaces.at(static_cast<std::size_t>(slot - 1));
}

SceneObject& placeAt(SceneObject& cards, int place) {
    return *cards.children().at(static_cast<std::size_t>(place - 1));
}

void mark(SceneObject& cards, const std::string& marked) {
    for (const auto& card : cards.children()) {
        // Cards are compared by sprite name, so all copies of the marked card light up. An empty
        // name turns the lights off.
        card->find("Light")->SetActive(!marked.empty() && card->get<Sprite>()->spriteName == marked);
    }
}

// A meld leaves three places of the row empty and needs one; one of two cards leaves none.
double placesMoved(const std::vector<WeaveItem>& melds) {
    // Two triplets and one pair give 2 * 2 - 1 = 3 places; a pair alone gives -1, as the hand
    // stays full and the pair still needs room.
    const auto pairs =
        std::ranges::count_if(melds, [](const auto& meld) { return (meld.cbWeaveKind & WIK_GANG_BU) != 0; });
    const auto others = std::ssize(melds) - pairs;
    return static_cast<double>((others < 8 ? 2 * others : 12) - pairs);
}

}  // namespace

UIHMCP::UIHMCP(ScriptPanel& panel, const MahjongProfile& profile)
    : UITable(panel, profile),
      profile_(profile),
      buttons_(panel, profile, [this](const ActionButton& button) {
          table().onUIControlCallback(button.choice, 0, button.claims);
      }) {
    for (int viewSeat = 0; viewSeat < static_cast<int>(profile.seats.size()); ++viewSeat) {
        // Named with its class because virtual calls don't reach a derived class during
        // construction. The null user also keeps table() from being called here.
        UIHMCP::SetUserInfo(nullptr, viewSeat);
    }
    bindButtons();
}

HMCPTable& UIHMCP::table() const {
    // Holds just as long as this panel is used with an HMCPTable, since the cast isn't checked.
    return static_cast<HMCPTable&>(game());
}

SceneObject& UIHMCP::cardsAt(int slot, const std::string& sort) const {
    return *scriptPanel.need(profile_.seats.at(static_cast<std::size_t>(slot - 1)).name + sort);
}

SceneObject& UIHMCP::handAt(int slot) const {
    return cardsAt(slot, "_Cards/" + profile_.seats.at(static_cast<std::size_t>(slot - 1)).name + "_Card1");
}

void UIHMCP::bindButtons() {
    for (int place = 1; place <= HMCPHand::drawn; ++place) {
        const auto card = placeAt(handAt(1), place).ref();
        ScriptHelper::AddClick(card, [this, place] { table().OnSelectPoker(place); });
        ScriptHelper::AddPress(card, [this, place](bool pressed) { table().OnPressCard(place, pressed); });
    }
    const auto chooser = scriptPanel.need("GangChosePanel");
    // The last child is left out, being no gang. The handlers are bound once, so the click itself
    // checks whether its option has a gang at that moment.
    for (std::size_t option = 0; option + 1 < chooser->children().size(); ++option) {
        ScriptHelper::AddClick(chooser->children()[option]->ref(), [this, option] {
            if (option < gangs_.size()) {
                table().sendOperateCard(gangs_[option].claim, gangs_[option].card);
            }
        });
    }
    ScriptHelper::AddClick(chooser->find("Cancel"), [this] {
        HideGangChose();
        table().offerAgain();
    });
    ScriptHelper::AddClick(scriptPanel.need("ChuPai"), [this] { table().sendOneCard(); });
    ScriptHelper::AddClick(scriptPanel.need("MaiZhuang"), [this] { table().sendMaiZhuangMsg(true); });
    ScriptHelper::AddClick(scriptPanel.need("BuMaiZhuang"), [this] { table().sendMaiZhuangMsg(false); });
}

// An empty seat isn't seen at all. The dealer's mark outlasts a change of the players.
void UIHMCP::SetUserInfo(const User* user, int viewSeat) {
    UITable::SetUserInfo(user, viewSeat);
    const int slot = viewSeat + 1;
    show(profile_.seats.at(static_cast<std::size_t>(viewSeat)).name, user != nullptr);
    if (user && table().isSeat(table().wbankerUser)) {
        ChangeGameObjectActive(seatItem(slot, "Zhuang"), table().seatSlot(table().wbankerUser) == slot);
    }
}

void UIHMCP::showHandCard(int slot, int place, int card) {
    SetHMCPCard(placeAt(handAt(slot), place), card);
}

void UIHMCP::showHand(int slot, const HMCPHand& hand) {
    for (int place = 1; place <= HMCPHand::drawn; ++place) {
        showHandCard(slot, place, hand[place]);
    }
}

void UIHMCP::SetPokerUp(int place) {
    constexpr double raised = 35;
    // All places are set, so at most one card stands up, and place 0 lowers them all.
    for (int each = 1; each <= HMCPHand::drawn; ++each) {
        placeAt(handAt(1), each).localPosition.y = each == place ? raised : 0;
    }
}

void UIHMCP::ShowOutCards(int slot, const std::vector<int>& discards) {
    auto& cards = cardsAt(slot, "_OutCard");
    showHMCPCards(cards, discards);
    mark(cards, marked_);
}

void UIHMCP::ShowXiPaiPokers(int slot, int xiCards) {
    showHMCPCards(cardsAt(slot, "_XiPai"), std::vector<int>(static_cast<std::size_t>(xiCards), xiCard));
}

void UIHMCP::showMelds(int slot, const std::vector<WeaveItem>& melds) {
    const auto& places = placesOf(slot);
    auto& cards = cardsAt(slot, "_Cards");
    // Piles beyond the last meld are drawn with an empty list, which clears what a former round
    // left there.
    for (std::size_t i = 0; i < static_cast<std::size_t>(profile_.meldPlaces); ++i) {
        auto& pile = *cards.find("Meld" + std::to_string(i + 1));
        showHMCPCards(pile, i < melds.size() ? hmcpMeldCards(melds[i]) : std::vector<int>());
        mark(pile, marked_);
    }
    auto& hand = handAt(slot);
    const double moved = placesMoved(melds);
    // In slot 1 one triplet moves the hand to -746 - 2 * 60 = -866. Two pairs give moved = -2, so
    // it goes inwards to -626, and tooFar is 1: the scale falls from 0.98 by one part in
    // HMCPHand::drawn to keep the far end from running out.
    const double tooFar = std::max(0.0, -moved - 1);  // the row draws together by as many places
    hand.localPosition.x = places.row.x - moved * places.step;
    hand.localScale.x = places.scale - tooFar / HMCPHand::drawn;
}

void UIHMCP::checkSelectedCard(int card) {
    marked_ = hmcpSpriteName(card);
    for (int slot = 1; slot <= static_cast<int>(profile_.seats.size()); ++slot) {
        mark(cardsAt(slot, "_OutCard"), marked_);
        for (int meld = 1; meld <= profile_.meldPlaces; ++meld) {
            mark(*cardsAt(slot, "_Cards").find("Meld" + std::to_string(meld)), marked_);
        }
    }
}

void UIHMCP::HideAllChuPaiAnim() {
    for (int slot = 1; slot <= static_cast<int>(profile_.seats.size()); ++slot) {
        cardsAt(slot, "_Center").SetActive(false);
    }
}

void UIHMCP::PlayChuPaiAnim(int slot, int card) {
    HideAllChuPaiAnim();
    auto& flying = cardsAt(slot, "_Center");
    SetHMCPCard(flying, card);
    flying.localEulerAngles = {0, 0, placesOf(slot).centreTurn};
    // A flight still under way would go on setting positions against the new one.
    StopCoroutine(flight_);
    flight_ = sequences.start(fly(flying, placesOf(slot).centreStart));
}

Coroutine UIHMCP::fly(SceneObject& card, Vector3 from) {
    constexpr Vector3 to{0, 170, 0};
    constexpr double seconds = 0.2;
    const auto& clock = World::current().scheduler;
    const double start = clock.now();
    // The share follows the clock and not the frames. After 0.1 of the 0.2 seconds it is 0.5, and
    // a card from y = -100 is at -100 + 0.5 * 270 = 35. The last frame seldom falls on 1, so the
    // end position is set after the loop.
    for (double share = 0; share < 1; share = (clock.now() - start) / seconds) {
        card.localPosition = {from.x + share * (to.x - from.x), from.y + share * (to.y - from.y), 0};
        co_await Yield();
    }
    card.localPosition = to;
}

void UIHMCP::playEffect(const std::string& effect, int slot) {
    // Object and clip share the effect's name. Effects of a seat lie in a child named by the slot;
    // without a slot the object itself plays.
    scriptPanel.need<Animation>(slot > 0 ? effect + "/" + std::to_string(slot) : effect)->Play(effect);
}

void UIHMCP::SetHandCardNum(int slot, int number) {
    const auto held = seatItem(slot, "CardNum");
    held->SetActive(number > 0);
    held->find("Text")->get<Label>()->text = std::to_string(number);
}

void UIHMCP::SetLeftCardCount(int cbLeftCardCount) {
    write("JiFenBan/LeftCard", std::to_string(cbLeftCardCount));
}

void UIHMCP::ShowJiangCard(const std::vector<int>& cards) {
    showHMCPCards(*scriptPanel.need("JiFenBan/Jiang"), cards);
}

void UIHMCP::ShowChuPaiZhong(int slot) {
    // Starts at 2 because the own turn is shown by ShowYourTurn. Slot 0 clears the others' marks.
    for (int other = 2; other <= static_cast<int>(profile_.seats.size()); ++other) {
        ChangeGameObjectActive(seatItem(other, "ChuPaiZhong"), other == slot);
    }
}

void UIHMCP::ShowMaiZhuangTip(bool visible) {
    show("MaiZhuang", visible);
    show("BuMaiZhuang", visible);
}

void UIHMCP::ShowControl(int claims) {
    HideGangChose();
    buttons_.show(claims);
}

void UIHMCP::OnShowGangChose(const std::vector<HMCPGang>& gangs) {
    constexpr double step = 104;
    // Comes first because ShowControl hides the chooser that is filled and shown below.
    ShowControl(WIK_NULL);
    gangs_ = gangs;
    const auto chooser = scriptPanel.need("GangChosePanel");
    // Centres the gangs together with the cancel button: for two gangs they stand at -104 and 0,
    // and the button at 104. Unused options share the button's place but are switched off.
    const double first = -step * static_cast<double>(gangs.size()) / 2;
    for (std::size_t i = 0; i < chooser->children().size(); ++i) {
        auto& option = *chooser->children()[i];
        option.localPosition.x = first + step * static_cast<double>(std::min(i, gangs.size()));
        if (const auto cards = option.find("Cards")) {
            option.SetActive(i < gangs.size());
            // A claim that hmcpMeldOf doesn't know shows no cards, though its option stays
            // visible.
            const auto* meld = i < gangs.size() ? hmcpMeldOf(gangs[i].claim) : nullptr;
            showHMCPCards(*cards, std::vector<int>(meld ? static_cast<std::size_t>(meld->cards) : 0,
                                                   meld ? gangs[i].card : 0));
        }
    }
    chooser->SetActive(true);
}

void UIHMCP::hideLiveControls() {
    UITable::hideLiveControls();
    // Without this the own cards would still take clicks while no live play goes on.
    for (const auto& card : handAt(1).children()) {
        card->get<Button>()->enabled = false;
    }
}

void UIHMCP::placeReplayMenu() {
    scriptPanel.need("UI_RePlay")->localPosition = {420, 365, 0};
    scriptPanel.need("RecordLevelRoom")->localPosition = {662, 365, 0};
    // This position counts from TopRight, its parent, unlike the two above.
    scriptPanel.need("TopRight/SettingBtn")->localPosition = {190, 365, 0};
    show("TopRight", true);
}

}  // namespace tables::HMCP
