/*
 * Runs the cover phase between the deal and the first turn. readStart or readScene sets the state,
 * beforeFirstTurn holds the round back while running_ is set, and the clicks of the own player
 * gather slots that sendKouPai sends. The server's result stores the tiles covered, and its state
 * message clears running_ and so lets the round go on. KouPaiCard keeps tiles and not slots, so
 * coveredSlots works out the slots afresh for each painting or touch.
 */
#include "Games/HBMJ/HBMJKouPai.h"

#include <algorithm>
#include <utility>

#include "Games/Mahjong/DODALogic.h"
#include "Games/Table/SceneParts.h"
#include "Shell/GameMessage.h"
#include "Shell/ScriptHelper.h"

namespace tables::HBMJ {

namespace {

// The result answers the own player's choice; the state ends the phase.
enum OwnMessage : int { SUB_S_KOU_PAI_RESULT = 114, SUB_S_KOU_PAI_STATE = 115 };
enum Item : int { itemResult = 213, itemState = 214 };
constexpr int SUB_C_KOUPAI = 6;

constexpr int runs = 1;
constexpr int most = 4;
// Sent in place of the number of tiles by a player who covers none.
constexpr int declined = 255;

}  // namespace

// The constructor and showControls find these controls by name, so a renamed one must change there
// too.
void HBMJKouPai::buildScene(SceneObject& panel) {
    hidden(addButton(panel, "KouPai", {-110, -186, -40}, "扣牌", 130));
    hidden(addButton(panel, "BuKouPai", {110, -186, -40}, "不扣", 130));
    hidden(addLabel(panel, "Tip2", {0, -186, 0}, "请等待其他玩家扣牌", 28));
    auto& tip = hidden(addSprite(panel, "KouPai_Tip", {0, 0, -50}, "panel", 460, 200));
    addLabel(tip, "Text", {0, 40, 0}, "", 28);
    addButton(tip, "Confirm_BT", {0, -45, 0}, "确定");
}

HBMJKouPai::HBMJKouPai(const UIFXMJ& screen) {
    const auto& panel = screen.scriptPanel;
    ScriptHelper::AddClick(panel.need("KouPai"), [this] { OnClickKouPai(); });
    ScriptHelper::AddClick(panel.need("BuKouPai"), [this] { OnClickBuKouPai(); });
    ScriptHelper::AddClick(panel.need("KouPai_Tip/Confirm_BT"),
                           [this] { table->screen().show("KouPai_Tip", false); });
    // They come while the opening holds back the round's other messages.
    messages = {{SUB_S_KOU_PAI_RESULT,
                 {.handle = [this](ZOzReader& reader) { onKouPaiResult(reader); }, .waits = false}},
                {SUB_S_KOU_PAI_STATE,
                 {.handle = [this](ZOzReader& reader) { onKouPaiState(reader); }, .waits = false}}};
    gathers = {itemResult, itemState};
    items[itemResult] = [](ZOzReader&) { return 0.0; };  // the end of the phase tells it again
    items[itemState] = [this](ZOzReader& reader) { return onRecordState(reader); };
}

// Must read the fields in the order sent: the phase, then a number for each chair.
void HBMJKouPai::readStart(ZOzReader& reader) {
    running_ = reader.readByte() == runs;
    KouPaiCount = 0;
    for (int chair = 0; chair < table->GAME_PLAYER; ++chair) {
        const int allowed = reader.count(most);
        // The other chairs' numbers are read only to move the reader on. Without an own chair
        // among them the count stays 0.
        KouPaiCount = chair == table->ownChair() ? allowed : KouPaiCount;
    }
    // A record offers no choice, since nobody can answer it.
    IsChooseKouPai = live() && running_ && KouPaiCount > 0;
    KouPaiCard.clear();
}

bool HBMJKouPai::readScene(ZOzReader& reader) {
    running_ = reader.readByte() == runs;
    KouPaiCount = reader.count(most);
    const bool chosen = reader.readByte() != 0;
    IsChooseKouPai = running_ && KouPaiCount > 0 && !chosen;
    // Replaces the whole map, so covered tiles of an earlier state are dropped for every chair.
    KouPaiCard = {{table->ownChair(), readTiles(reader)}};
    return running_;
}

// A player who has declined has no number of tiles.
std::vector<int> HBMJKouPai::readTiles(ZOzReader& reader) const {
    const int number = reader.readByte();
    // The 255 of a refusal exceeds handSlots and so becomes 0 tiles.
    return reader.tiles(number > table->mahjong.handSlots ? 0 : number, table->mahjong.MAX_INDEX());
}

// After a refusal the player chooses again.
void HBMJKouPai::onKouPaiResult(ZOzReader& reader) {
    if (reader.readBoolean()) {
        KouPaiCard[table->ownChair()] = readTiles(reader);
        IsChooseKouPai = false;
        clearSelection();
        SetKouPaiCard();
    }
    showControls();
}

void HBMJKouPai::onKouPaiState(ZOzReader& reader) {
    // These are the claims open to the player once the phase is over, so they replace those of the
    // round's start.
    table->gameStart->cbUserAction = table->mahjong.codes.read(reader);
    // Clearing running_ releases the loop in beforeFirstTurn.
    running_ = IsChooseKouPai = false;
    clearSelection();
    endSequences();
}

double HBMJKouPai::onRecordState(ZOzReader& reader) {
    reader.readByte();  // claims
    for (int chair = 0; chair < table->GAME_PLAYER; ++chair) {
        reader.readByte();  // their number; an empty place has no tile
        // Four places are read for each chair however many are filled; the zeros of empty ones are
        // then removed.
        KouPaiCard[chair] = reader.tiles(most, table->mahjong.MAX_INDEX());
        std::erase(KouPaiCard[chair], 0);
    }
    running_ = false;
    SetKouPaiCard();
    return 1;
}

// Who stands up leaves the choice to others.
void HBMJKouPai::UserStateChange(std::uint32_t dwUserID, int wChairID, int) {
    const bool own = dwUserID == GlobalDataManager::getInstance().getSelfUserID();
    // The exchange lets this happen once, and only if a choice was still open.
    if (own && !table->isSeat(wChairID) && std::exchange(IsChooseKouPai, false)) {
        clearSelection();
        endSequences();
        // Must follow endSequences, which hides the waiting line too; with the phase still
        // running, this brings it back.
        showControls();
    }
}

void HBMJKouPai::onGameStart() {
    // A player with a choice gets the buttons from beforeFirstTurn, when the hand can be picked
    // from; the others may read the waiting line at once.
    if (!IsChooseKouPai) {
        showControls();
    }
}

void HBMJKouPai::endSequences() {
    for (const auto* control : {"KouPai", "BuKouPai", "KouPai_Tip", "Tip2"}) {
        table->screen().show(control, false);
    }
}

// The first player already holds the tile of his draw. A record need not tell the end of the phase.
Coroutine HBMJKouPai::beforeFirstTurn() {
    if (!running_) {
        SetKouPaiCard();  // the phase may be over before the deal has been shown
        co_return;
    }
    const int first = table->gameStart->wCurrentUser;
    // The drawn tile lies in the last slot, whose index is handSlots.
    const int drawn = table->mahjong.handSlots;
    table->shaiZi->Close();
    table->setLeftCardCount(1);
    if (table->isSeat(first) && first == table->ownChair()) {
        table->handAt(first).SetCard(drawn, table->tileName(table->hand(first)[drawn]), true);
    }
    clearSelection();
    SetKouPaiCard();
    showControls();
    constexpr double recordedPhase = 3;
    const auto& clock = World::current().scheduler;
    const double end = clock.now() + recordedPhase;
    // Live play waits for the server without a limit. A record goes on when its state item clears
    // running_, or after three seconds.
    while (running_ && (live() || clock.now() < end)) {
        co_await Yield();
    }
    table->setLeftCardCount(-1);
}

void HBMJKouPai::showControls() {
    auto& screen = table->screen();
    // While the phase runs, either the two buttons or the waiting line shows, never both.
    const bool waits = live() && running_ && table->isGaming();
    screen.show("KouPai", waits && IsChooseKouPai);
    screen.show("BuKouPai", waits && IsChooseKouPai);
    screen.show("Tip2", waits && !IsChooseKouPai);
}

bool HBMJKouPai::mayTouch(int slot) {
    return !coveredSlots(table->ownChair()).contains(slot);
}

// During the choice a click picks a tile and counts as used; at other times it is left to the
// usual handling.
bool HBMJKouPai::takesClick(int slot) {
    if (IsChooseKouPai) {
        SelectMahjong(slot);
    }
    return IsChooseKouPai;
}

void HBMJKouPai::SelectMahjong(int slot) {
    // Taking the slot out first makes a second click undo the pick, and picked keeps it from being
    // added again below. With a limit of four and four picked, a fifth slot changes nothing.
    const bool picked = std::erase(SanZhangIndexes, slot) > 0;
    const bool fits = static_cast<int>(SanZhangIndexes.size()) < KouPaiCount;
    if (!picked && fits && table->cbCardData()[slot] != 0) {
        SanZhangIndexes.push_back(slot);
    }
    auto& own = *table->cardControllers[0];
    // Lowering the whole hand before raising the picks keeps the display equal to the list, also
    // after a pick is undone.
    own.ResetCardUp();
    std::ranges::for_each(SanZhangIndexes, [&own](int raised) { own.SetSelectCardBeforeReady(raised); });
}

void HBMJKouPai::clearSelection() {
    SanZhangIndexes.clear();
    table->cardControllers[0]->ResetCardUp();
}

// Who may cover four tiles covers four or none.
void HBMJKouPai::OnClickKouPai() {
    auto& screen = table->screen();
    const auto picked = static_cast<int>(SanZhangIndexes.size());
    // With a limit of 4, one to three picks bring up the tip and four are sent; with a limit of 3,
    // one, two or three are sent.
    const bool sends = picked > 0 && (KouPaiCount < most || picked == most);
    screen.show("KouPai_Tip", !sends);
    if (sends) {
        sendKouPai(SanZhangIndexes);
    } else {
        screen.write("KouPai_Tip/Text", picked == 0 ? "请选择要扣的牌" : "第一次扣牌请选择四张");
    }
}

void HBMJKouPai::OnClickBuKouPai() {
    sendKouPai({});
    endSequences();
}

void HBMJKouPai::sendKouPai(const std::vector<int>& slots) const {
    // Nine fields of fixed place: the number, four slots, four tiles. Slots 3 and 7 give 2, 3, 7,
    // 0, 0, then their two tiles and two zeros.
    std::vector<int> fields(1 + 2 * most);
    fields.front() = slots.empty() ? declined : static_cast<int>(slots.size());
    for (std::size_t i = 0; i < slots.size(); ++i) {
        fields[1 + i] = slots[i];
        fields[1 + most + i] = table->cbCardData()[slots[i]];
    }
    sendGameMessage(SUB_C_KOUPAI, fields);
}

// Of equal tiles the first ones are covered, so that the others can be played. Who has nothing else to
// discard, as after a fourth peng, plays a covered one.
std::set<int> HBMJKouPai::coveredSlots(int chair) const {
    std::set<int> slots;
    const auto covered = KouPaiCard.find(chair);
    if (covered != KouPaiCard.end()) {
        const auto& cards = table->hand(chair);
        for (const int tile : covered->second) {
            for (int slot = 1; slot <= cards.size(); ++slot) {
                // The insertion fails for a slot already taken, so the next equal tile moves on:
                // two covered fives among fives in slots 1 to 3 take 1 and 2 and leave 3 free.
                if (cards[slot] == tile && slots.insert(slot).second) {
                    break;
                }
            }
        }
        const auto held = std::ranges::count_if(cards, [](int tile) { return tile != 0; });
        // A remainder of 2 means that the player has to discard. If two tiles are left and both
        // are covered, the covers are lifted.
        if (held % 3 == 2 && std::cmp_equal(slots.size(), held)) {
            slots.clear();
        }
    }
    return slots;
}

void HBMJKouPai::SetKouPaiCard() {
    constexpr int plain = 0;
    constexpr int grey = 2;
    // Without a round there is no hand to paint, so a null gameStart ends the loop at once.
    for (int chair = 0; table->gameStart && chair < table->GAME_PLAYER; ++chair) {
        const auto covered = coveredSlots(chair);
        for (int slot = 1; table->knowsHand(chair) && slot <= table->mahjong.handSlots; ++slot) {
            // Uncovered slots are painted plain as well, which removes the grey of tiles that have
            // since moved.
            table->handAt(chair).SetMaterial(slot, covered.contains(slot) ? grey : plain);
        }
    }
}

}  // namespace tables::HBMJ
