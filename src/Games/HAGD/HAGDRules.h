#pragma once

#include <map>
#include <vector>

#include "Games/Cards/CardProfile.h"

namespace tables::HAGD {

// Cards and plays under the round's level. Both hearts of the level's rank are wild: they stand for any card
// but a joker.
class HAGDRules {
  public:
    enum CardType : int {
        CT_ERROR = 0,
        CT_SINGLE = 1,
        CT_DOUBLE = 2,
        CT_THREE_TIAO = 3,
        CT_SHUN_ZI = 4,
        CT_HU_LU = 5,
        CT_GANG_BAN = 6,       // two triples of neighbouring ranks
        CT_SAN_LIAN_DUI = 7,   // three pairs of neighbouring ranks
        CT_SI_ZHANG_BOMB = 8,  // the bombs, from the weakest to the strongest
        CT_WU_ZHANG_BOMB = 9,
        CT_TONG_HUA_SHUN = 10,
        CT_LIU_ZHANG_BOMB = 11,
        CT_QI_ZHANG_BOMB = 12,
        CT_BA_ZHANG_BOMB = 13,
        CT_JIU_ZHANG_BOMB = 14,
        CT_SHI_ZHANG_BOMB = 15,
        CT_FOUR_KING = 16,
    };
    enum Suit : int { diamonds = 0x00, clubs = 0x10, hearts = 0x20, spades = 0x30 };

    HAGDRules() = default;
    HAGDRules(const HAGDRules&) = delete;  // what cardRules() gave refers to it
    HAGDRules& operator=(const HAGDRules&) = delete;

    // These rules for a card table, always under the present level.
    CardRules cardRules() const;

    // What is heard and seen of plays, by type.
    static std::map<int, PlayLook> playLooks();

    // The jokers have codes of their own in this game's messages.
    static int fromServer(int byte);  // -1 if it is no card; 0 stays 0
    static int toServer(int card);

    int CurrentSeries = 2;  // a rank, 1 to 13
    // Messages give 2 to 14.
    void setLevel(int byte) { CurrentSeries = byte == 14 ? 1 : byte; }

    int CalculateSeries() const { return hearts + CurrentSeries; }  // the wild card
    bool isWild(int card) const { return card == CalculateSeries(); }
    // Does this single card beat that one?
    bool ContrastPoker(int a, int b) const { return strength(a) > strength(b); }

    // Hand order: jokers, wild cards, the level's rank, then the ace down to the 2.
    void SortPoker(Cards& pokers) const;
    // The order of a column that the player made: jokers, the king down to the 2, the ace.
    static void SortPoker_new(Cards& pokers);
    // The 15 rank columns of a hand, also the empty ones: big jokers, small jokers, the level's rank, then
    // the other ranks from the ace down to the 2. Within a column spades, hearts, clubs, diamonds.
    std::vector<Cards> CalculatePokerList(const Cards& pokers) const;

    // What may be given as tribute, and in return for one.
    bool mayPay(int card, const Cards& hand) const;
    bool mayReturn(int card) const;

    // What these cards are as a play. Two pairs with both wild cards are what the play to beat is.
    OutCard GetSelectedCardType(Cards selected, const OutCard& last) const;
    // May this play follow the last one?
    bool ContrastPokers(const OutCard& last, const OutCard& play) const;
    // The hints that beat the last play, in the order in which they are offered: the cheapest first, the
    // bombs at the end. Not every play that beats is among them, but the list is empty only if there is none.
    std::vector<Cards> CalculatePoker(const Cards& hand, const OutCard& last) const;
    // The straight flushes of a suit, in the order in which its button offers them. Wild cards stand last.
    std::vector<Cards> GetAllShunList(Suit suit, const Cards& hand) const;

  private:
    struct Run;
    struct Value;
    struct Sorted;
    static const Run straight;
    static const Run plate;
    static const Run threePairs;

    int strength(int card) const;
    Sorted sorted(const Cards& cards) const;
    int runStart(const Cards& cards, const Run& run) const;
    Cards fullHouse(const Cards& cards) const;
    Value valueOf(const Cards& cards, int typeToBeat) const;

    std::vector<Cards> groupsIn(const Cards& hand, int size, int above) const;
    std::vector<Cards> fullHousesIn(const Cards& hand, int above) const;
    std::vector<Cards> runsIn(const Cards& hand, const Run& run, int above) const;
    std::vector<Cards> bombsIn(const Cards& hand) const;
};

}  // namespace tables::HAGD
