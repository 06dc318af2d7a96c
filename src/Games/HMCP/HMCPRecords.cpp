/*
 * Turns the round's binary messages into plain structures for the table: the start live and
 * recorded, the kongs on offer, the end, and the scene for a player who comes back. The fields
 * have no names in the stream, so each reader must take or skip them in exactly this order, even
 * those it has no use for. Hands are kept twice, as replaced by the server and with the xi cards
 * put back by withXiCards. Lists have fixed lengths and are filled up with 0.
 */
#include "Games/HMCP/HMCPRecords.h"

#include <algorithm>

namespace tables::HMCP {

namespace {

constexpr int seatNumber = 3;
constexpr int xiPlaces = 5;

std::vector<int> readCards(ZOzReader& reader, int number) {
    return reader.tiles(number, xiCard);
}

// The first places of the list, counted from 0, held xi cards.
HMCPHand withXiCards(HMCPHand hand, const std::vector<int>& places, int xiCards) {
    // The list has five places however many xi cards are reported, hence the bound. With 2 xi
    // cards and places {3, 7, ...}, places 4 and 8 of the hand become xi cards, since the hand
    // counts from 1. A place that the hand doesn't have is passed over.
    for (int i = 0; i < std::min(xiCards, xiPlaces); ++i) {
        if (const int place = places[i] + 1; hand.places().has(place)) {
            hand.put(place, xiCard);
        }
    }
    return hand;
}

template <class Seats>
void readXiCards(ZOzReader& reader, Seats& seats) {
    for (auto& seat : seats) {
        seat.cbXiCard = reader.readByte();
    }
}

template <class Seats>
void readBuyers(ZOzReader& reader, Seats& seats) {
    for (auto& seat : seats) {
        seat.bBuyZ = reader.readBoolean();
    }
}

}  // namespace

// Only the dealer sees which cards were xi cards.
HMCPGameStart readHMCPStart(ZOzReader& reader, int ownChair, const MahjongProfile& profile) {
    HMCPGameStart start;
    reader.skip(2);  // dice
    start.wbankerUser = reader.chair(seatNumber);
    start.wCurrentUser = reader.chair(seatNumber);
    start.cbUserAction = reader.readByte();
    const HMCPHand own(readCards(reader, profile.handSlots));
    start.cbLeftCardCount = reader.readByte();
    readXiCards(reader, start.seats);
    // Read for all chairs, though just the dealer's hand uses it, because the jiang cards follow
    // in the stream.
    const auto cbXiCardPos = reader.tiles(xiPlaces, HMCPHand::drawn);
    start.cbJiangCard = readCards(reader, 2);
    reader.skip(2);  // time limits
    // With an own chair outside 0 to 2 no hand is filled in, but the message has been read in
    // full.
    if (ownChair >= 0 && ownChair < seatNumber) {
        auto& seat = start.seats[ownChair];
        seat.cashedCardData = own;
        seat.cbCardData = ownChair == start.wbankerUser ? withXiCards(own, cbXiCardPos, seat.cbXiCard) : own;
    }
    return start;
}

HMCPGameStart readHMCPRecordStart(ZOzReader& reader, const MahjongProfile& profile) {
    HMCPGameStart start;
    reader.skip(2);  // dice
    start.wbankerUser = reader.chairByte(seatNumber);
    start.wCurrentUser = reader.chairByte(seatNumber);
    for (auto& seat : start.seats) {
        seat.cashedCardData = HMCPHand(readCards(reader, profile.handSlots));
    }
    start.cbLeftCardCount = reader.readByte();
    readXiCards(reader, start.seats);
    // A second pass is needed: the places of the xi cards come after the counts of all seats, and
    // withXiCards needs the count of its seat.
    for (auto& seat : start.seats) {
        seat.cbCardData =
            withXiCards(seat.cashedCardData, reader.tiles(xiPlaces, HMCPHand::drawn), seat.cbXiCard);
    }
    start.cbJiangCard = readCards(reader, 2);
    reader.skip(2);  // time limits
    return start;
}

std::vector<HMCPGang> readHMCPGangs(ZOzReader& reader, const MahjongProfile& profile) {
    std::vector<HMCPGang> gangs(static_cast<std::size_t>(reader.count(profile.meldPlaces)));
    // The cards fill a block of fixed length whatever the count says; claims are then read just
    // for the gangs counted.
    const auto cards = readCards(reader, profile.meldPlaces);
    for (std::size_t i = 0; i < gangs.size(); ++i) {
        gangs[i] = {cards[i], reader.readByte()};
    }
    return gangs;
}

std::vector<std::string> HMCPGameEnd::getHuData(int cbHuRight1, int cbHuRight2) {
    struct Name {
        int bit;
        const char* name;
    };
    // One kind is named at most, the first in this order whose bit is set, while the extras below
    // add up. So 0x0C and 0x06 give 天胡, 飘胡 and 无喜牌: 0x08 comes before 0x04 here, and 清胡 is left
    // out.
    constexpr Name kinds[]{{0x10, "暗飘"}, {0x08, "飘胡"}, {0x04, "清胡"}, {0x20, "塌胡"}};
    constexpr Name extras[]{
        {0x01, "天听"}, {0x04, "无喜牌"}, {0x08, "一文钱"}, {0x10, "丫子"}, {0x20, "单吊"}};
    std::vector<std::string> names;
    if (cbHuRight2 & 0x02) {
        names.emplace_back("天胡");
    }
    const auto* kind =
        std::ranges::find_if(kinds, [cbHuRight1](const Name& each) { return cbHuRight1 & each.bit; });
    if (kind != std::end(kinds)) {
        names.emplace_back(kind->name);
    }
    for (const auto& [bit, name] : extras) {
        if (cbHuRight2 & bit) {
            names.emplace_back(name);
        }
    }
    return names;
}

// The winning card lies apart: a drawn one leaves the hand.
HMCPGameEnd readHMCPEnd(ZOzReader& reader, const MahjongProfile& profile) {
    HMCPGameEnd end;
    const auto head = readGameEnd(reader, seatNumber, profile);
    for (int chair = 0; chair < seatNumber; ++chair) {
        const auto& read = head.seats[chair];
        auto& seat = end.seats[chair];
        seat.cbCardData = read.cbCardData;
        seat.lGameScore = read.lGameScore;
        seat.lSelfScore = reader.readInt();
        seat.won = read.hasHu;
        if (seat.won) {
            seat.huData = HMCPGameEnd::getHuData(read.cbHuRight1, read.cbHuRight2);
            // Where the message names no winning card, the last one in the hand is taken for it.
            seat.fourteenthCard = head.cbChiHuCard ? head.cbChiHuCard : seat.cbCardData.back();
        }
        // Searched from the back so that the last of several equal cards goes: {5, 9, 5, 0} with
        // winning card 5 becomes {5, 9, 0}, then {5, 9}. It is removed just when no chair provided
        // it, since a claimed discard isn't part of the hand. The step with next and base turns
        // the reverse iterator into one to the same card.
        const auto last = std::find(seat.cbCardData.rbegin(), seat.cbCardData.rend(), seat.fourteenthCard);
        if (seat.won && head.wPointGunUser == INVALID_CHAIR && last != seat.cbCardData.rend()) {
            seat.cbCardData.erase(std::next(last).base());
        }
        std::erase(seat.cbCardData, 0);
    }
    end.cbJiangCard = readCards(reader, 2);
    readXiCards(reader, end.seats);
    readBuyers(reader, end.seats);
    reader.skip(seatNumber);  // cbWeaveCount
    for (auto& seat : end.seats) {
        seat.melds = readMelds(reader, seatNumber, profile);
    }
    reader.skip(1);  // cbLeftCardCount
    return end;
}

HMCPGameScene readHMCPScene(ZOzReader& reader, int ownChair, const MahjongProfile& profile) {
    constexpr int discardPlaces = 58;
    constexpr int nothing = 255;
    HMCPGameScene scene;
    auto& start = scene.start;
    start.wbankerUser = reader.chair(seatNumber);
    start.wCurrentUser = reader.chair(seatNumber);
    start.cbLeftCardCount = reader.readByte();
    reader.skip(seatNumber);  // bTrustee
    scene.wOutCardUser = reader.chair(seatNumber);
    scene.cbOutCardData = reader.tile(xiCard);
    reader.skip(seatNumber);  // cbDiscardCount
    for (auto& seat : scene.seats) {
        seat.discards = readCards(reader, discardPlaces);
        std::erase(seat.discards, 0);
    }
    reader.skip(1);  // cbCardCount
    const HMCPHand own(readCards(reader, profile.handSlots));
    scene.cbSendCardData = reader.tile(xiCard - 1);
    reader.skip(seatNumber);  // cbWeaveCount
    for (auto& seat : scene.seats) {
        seat.melds = readMelds(reader, seatNumber, profile);
    }
    const int uGameStartKind = reader.readByte();
    // 0 and 1 both mean that the deal is still being bought, but the dealer's xi cards are put
    // back below at 1 alone.
    scene.buying = uGameStartKind <= 1;
    readXiCards(reader, start.seats);
    const auto cbXiCardPos = reader.tiles(xiPlaces, HMCPHand::drawn);
    start.cbJiangCard = readCards(reader, 2);
    start.cbBuyOperation = reader.readBoolean();
    readBuyers(reader, scene.seats);
    for (auto& seat : scene.seats) {
        seat.tianTing = reader.readBoolean();
    }
    reader.skip(2);  // time limits
    // This tail may be missing. The claims below are then taken as 255, no offer, and cbUserAction
    // stays 0.
    if (!reader.atEnd()) {
        reader.skip(seatNumber * (2 + 4));  // hu counts and scores
    }
    for (int chair = 0; chair < seatNumber; ++chair) {  // operateTypes
        const int offered = reader.atEnd() ? nothing : reader.readByte();
        // The claims of all three chairs have to be read, but those of the own chair alone are
        // kept.
        start.cbUserAction = chair == ownChair && offered != nothing ? offered : start.cbUserAction;
    }
    scene.gangs = readHMCPGangs(reader, profile);

    // The dealer begins, though it is nobody's turn while the players are asked about deal and jiang cards.
    scene.begins = std::ranges::all_of(scene.seats, [](const auto& seat) { return seat.discards.empty(); });
    // Noted before the turn is given to the dealer below, which would hide that it was nobody's.
    scene.asking = start.wCurrentUser == INVALID_CHAIR;
    if (scene.asking && scene.begins) {
        start.wCurrentUser = start.wbankerUser;
    }
    if (ownChair >= 0 && ownChair < seatNumber) {
        auto& seat = start.seats[ownChair];
        const bool marked = uGameStartKind == 1 && ownChair == start.wbankerUser;
        seat.cashedCardData = own;
        seat.cbCardData = marked ? withXiCards(own, cbXiCardPos, seat.cbXiCard) : own;
    }
    return scene;
}

}  // namespace tables::HMCP
