#include "Games/DDZ/DDZParts.h"

#include "Games/Cards/CardTable.h"
#include "Games/DDZ/Allowance.h"
#include "Games/DDZ/LiveShow.h"
#include "Games/DDZ/ReferralShare.h"
#include "Games/GoldRoom/Awards.h"
#include "Games/GoldRoom/Bets.h"
#include "Games/GoldRoom/Broadcasts.h"
#include "Games/GoldRoom/CardCounter.h"
#include "Games/GoldRoom/IdleCountdown.h"
#include "Games/GoldRoom/LessGold.h"
#include "Games/GoldRoom/MatchTip.h"
#include "Games/GoldRoom/ReadyCheck.h"
#include "Games/GoldRoom/RedEnvelopes.h"
#include "Games/GoldRoom/Tickets.h"
#include "Games/GoldRoom/Trustee.h"

namespace tables {

static const std::vector<CardCounter::Goods> cardTools{{20, 1, 32}, {60, 3, 33}, {140, 7, 34}};

// The parts whose widgets fill the screen come last. Those that the settlement opens belong to its scene.
void buildPartsScene(SceneObject& panel, const TableProfile& profile) {
    Awards::buildScene(panel, profile);
    Tickets::buildScene(panel, profile);
    Broadcasts::buildScene(panel);
    LiveShow::buildScene(panel);
    RedEnvelopes::buildScene(panel);
    MatchTip::buildScene(panel);
    Trustee::buildScene(panel, profile);
    CardCounter::buildScene(panel, cardTools);
    Bets::buildScene(panel);
}

template <class Part, class... Arguments>
static void add(TableLogic& table, UITable& screen, Arguments... arguments) {
    table.parts.push_back(std::make_unique<Part>(screen, std::move(arguments)...));
}

void addParts(TableLogic& table, UITable& screen) {
    constexpr Trustee::Messages trustee{.SUB_S_TRUSTEE = 118, .SUB_C_TRUSTEE = 7};
    constexpr LessGold::Messages gold{
        .SUB_S_LESSGOLD = 120, .SUB_S_USERGOLDNOTIFY = 122, .SUB_C_GIVE_UP = 12};
    constexpr int SUB_S_ADDSCORE = 123;
    const std::map<int, LessGold::Offer> goldOffers{
        {1, {100, 100000}}, {2, {500, 500000}}, {3, {15000, 15000000}}, {4, {50000, 50000000}}};

    add<Trustee>(table, screen, trustee, [] { CardTable::getInstance()->hand->ResetPokersUp(); });
    add<LessGold>(table, screen, gold, goldOffers);
    add<Tickets>(table, screen, SUB_S_ADDSCORE);
    add<Awards>(table, screen);
    add<Broadcasts>(table, screen, 11);
    add<RedEnvelopes>(table, screen);
    add<LiveShow>(table, screen);
    add<ReferralShare>(table, screen);

    const auto& data = GlobalDataManager::getInstance();
    if (!data.isOpenRoom()) {
        add<IdleCountdown>(table, screen, 20);
        add<MatchTip>(table, screen);
    }
    if (data.isGoldenGame()) {
        constexpr CardCounter::Counts fullDeck{0, 4, 4, 4, 4, 4, 4, 4, 4, 4, 4, 4, 4, 4, 1, 1};
        screen.show("game_trusteeship", true);
        add<CardCounter>(table, screen, fullDeck, cardTools);
        add<Bets>(table, screen);
        add<ReadyCheck>(table, screen, std::vector<int>{20000, 50000});
        add<Allowance>(table, screen);
    }
}

}  // namespace tables
