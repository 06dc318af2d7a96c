/*
 * Equips a table with what surrounds the card game. buildPartsScene builds the widgets without
 * regard to the room, while addParts attaches the logic behind them and adds some parts only in a
 * gold game. addRecordParts attaches just the common gold room parts. All of them draw on the one
 * profile from ddzGoldRoom().
 */
#include "Games/DDZ/DDZParts.h"

#include "Games/Cards/CardTable.h"
#include "Games/DDZ/Allowance.h"
#include "Games/DDZ/LiveShow.h"
#include "Games/DDZ/Medals.h"
#include "Games/DDZ/ReferralShare.h"
#include "Games/GoldRoom/Bets.h"
#include "Games/GoldRoom/Broadcasts.h"
#include "Games/GoldRoom/CardCounter.h"
#include "Games/GoldRoom/ReadyCheck.h"
#include "Games/GoldRoom/RedEnvelopes.h"
#include "Games/GoldRoom/Shares.h"
#include "Games/GoldRoom/Trustee.h"
#include "Games/GoldRoom/goldRoomParts.h"

namespace tables::DDZ {

// Used for both the counter's scene and its logic, so that the two list the same goods.
static const std::vector<CardCounter::Goods> cardTools{{20, 1, 32}, {60, 3, 33}, {140, 7, 34}};

// Starts from the values common to card games and overrides some; whatever is not set here keeps
// the common value. In each row of exchanges the last number is 1000 times the one before it, as
// in 500 and 500'000.
static GoldRoomProfile makeGoldRoom() {
    auto gold = cardGoldRoom();
    gold.SUB_S_LESSGOLD = 120;
    gold.SUB_S_USERGOLDNOTIFY = 122;
    gold.SUB_S_ADDSCORE = 123;
    gold.SUB_C_TRUSTEE = 7;
    gold.SUB_C_GIVEUP = 12;
    gold.exchanges = {
        {1, {100, 100'000}}, {2, {500, 500'000}}, {3, {15'000, 15'000'000}}, {4, {50'000, 50'000'000}}};
    gold.addsPoints = false;
    gold.trusteePlace = {371, 365, 0};
    gold.coverTop = -236;
    gold.marksTrustees = true;
    gold.startEndsTrustee = true;
    gold.sharesName = "股权积分";
    gold.pointsLabel = "TopLeft/Lbl_point";
    gold.pointsPlace = {175, 365, 0};
    return gold;
}

const GoldRoomProfile& ddzGoldRoom() {
    static const auto gold = makeGoldRoom();
    return gold;
}

// The parts whose widgets fill the screen come last. Those that the settlement opens belong to its scene.
void buildPartsScene(SceneObject& panel, const TableProfile& profile) {
    Medals::buildScene(panel, profile);
    Broadcasts::buildScene(panel, true);
    LiveShow::buildScene(panel);
    RedEnvelopes::buildScene(panel);
    buildGoldRoomScene(panel, profile, ddzGoldRoom());
    CardCounter::buildScene(panel, cardTools);
    Bets::buildScene(panel);
}

void addRecordParts(TableLogic& table) {
    table.parts = goldRoomParts(table.profile, ddzGoldRoom(), true);
}

// Each part's constructor must take the screen first and then the arguments in the order given
// here. The table owns the part.
template <class Part, class... Arguments>
static void add(TableLogic& table, UITable& screen, Arguments&&... arguments) {
    table.parts.push_back(std::make_unique<Part>(screen, std::forward<Arguments>(arguments)...));
}

void addParts(TableLogic& table, UITable& screen, int kind) {
    const auto& data = GlobalDataManager::getInstance();
    const auto& gold = ddzGoldRoom();
    // This assignment replaces the whole list, so it must come before the add calls, whose parts
    // it would otherwise discard. It must also supply a Trustee, since the next line uses it
    // without a check.
    table.parts = goldRoomParts(table.profile, gold, false);
    table.part<Trustee>()->onSend = [] { CardTable::getInstance()->hand->ResetPokersUp(); };
    screen.show(Trustee::button, data.isGoldenGame());
    add<Shares>(table, screen, gold);
    add<Medals>(table, screen);
    add<Broadcasts>(table, screen, 11);
    add<RedEnvelopes>(table, screen);
    add<LiveShow>(table, screen);
    add<ReferralShare>(table, screen);
    if (data.isGoldenGame()) {
        // Indexed by rankOf: nothing at 0, four cards for each rank from 1 to 13, and one for each
        // joker at 14 and 15. That makes 13 * 4 + 2 = 54 cards, which equals three hands of 17 and
        // the 3 bottom cards.
        constexpr CardCounter::Counts fullDeck{0, 4, 4, 4, 4, 4, 4, 4, 4, 4, 4, 4, 4, 4, 1, 1};
        add<CardCounter>(table, screen, fullDeck, cardTools);
        add<Bets>(table, screen);
        add<ReadyCheck>(table, screen, std::vector<int>{20000, 50000});
        add<Allowance>(table, screen, kind);
    }
}

}  // namespace tables::DDZ
