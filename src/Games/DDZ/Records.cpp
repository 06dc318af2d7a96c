/*
 * Turns the server's binary messages into the structures of a bid, a round's end and a running
 * round. Fields are found by position alone, so they must be read in exactly this order, and those
 * that aren't needed are still read or skipped. Cards come in blocks of fixed length with empty
 * places, which readCards drops.
 */
#include "Games/DDZ/Records.h"

#include <algorithm>

namespace tables::DDZ {

static constexpr int seatNumber = 3;
static constexpr int handSlots = 20;

// Reads as many bytes as there are places, whatever they hold, so the reader stands behind the
// block even when fewer cards come back.
Cards readCards(ZOzReader& reader, int places) {
    Cards cards;
    for (int place = 0; place < places; ++place) {
        if (const int card = reader.readByte(); isCard(card)) {
            cards.push_back(card);
        }
    }
    return cards;
}

BidInfo readBid(ZOzReader& reader) {
    BidInfo bid;
    bid.accepted = reader.readBoolean();
    bid.wBidUser = reader.chair(seatNumber);
    bid.wCurrentUser = reader.chair(seatNumber);
    bid.lTotalMulti = reader.readInt();
    return bid;
}

// The message doesn't name the lord. The caller has to supply him, as the chunTianWin test below
// depends on his chair.
DDZGameEndData readGameEnd(ZOzReader& reader, int wLordUser) {
    DDZGameEndData end;
    end.wLordChairID = wLordUser;
    end.lTotalMulti = reader.readInt();
    end.fengDing = end.lTotalMulti == reader.readByte();
    // The message tells who did play, so both flags are turned round.
    const bool lordMissed = !reader.readBoolean();
    const bool farmersMissed = !reader.readBoolean();
    reader.skip(seatNumber);  // the hands' sizes
    // Hands, results and scores each come for all seats before the next kind begins, so these
    // loops can't be merged.
    for (auto& seat : end.seats) {
        seat.cbHandCardData = readCards(reader, handSlots);
    }
    for (int chair = 0; chair < seatNumber; ++chair) {
        auto& seat = end.seats[chair];
        seat.won = reader.readByte() == 1;
        // A winning lord counts if the farmers missed, a winning farmer if the lord did. One such
        // seat is enough, and later seats don't undo it.
        end.chunTianWin = end.chunTianWin || (seat.won && (end.isLord(chair) ? farmersMissed : lordMissed));
    }
    for (auto& seat : end.seats) {
        seat.lGameScore = reader.readLong();
    }
    return end;
}

GameScene readGameScene(ZOzReader& reader) {
    GameScene scene;
    // The scene lists one field for all three seats before the next field, so each call reads one
    // such row.
    const auto each = [&](auto read) { std::ranges::for_each(scene.seats, read); };

    scene.wLordUser = reader.chair(seatNumber);
    scene.wCurrentUser = reader.chair(seatNumber);
    scene.Game_State = reader.readByte();
    scene.bNewTurn = reader.readBoolean();
    scene.lTotalMulti = reader.readUShort();
    scene.wOutCardUser = reader.chair(seatNumber);
    reader.skip(seatNumber);  // bUserState
    each([&](auto& seat) { seat.cbHandCardCount = reader.count(handSlots); });
    scene.selfPokers = readCards(reader, handSlots);

    scene.turn.cbCardType = reader.readByte();
    const int played = reader.count(handSlots);
    scene.turn.cbCardData = readCards(reader, played);
    // The block is always 20 places long: after 5 played cards 15 more are skipped.
    reader.skip(handSlots - played);

    each([&](auto& seat) { seat.lTotalScore = reader.readInt(); });
    each([&](auto& seat) { seat.GoldScore = reader.readLong(); });
    each([&](auto& seat) { seat.userAddScore = reader.readLong(); });
    scene.cbBackCardData = readCards(reader, 3);

    // All the flags come before the first hand, so they are kept until the hands are read.
    std::array<bool, seatNumber> bRight{};
    for (bool& open : bRight) {
        open = reader.readBoolean();
    }
    for (std::size_t chair = 0; chair < scene.seats.size(); ++chair) {
        // Read even for a closed hand, to keep the position. bBrightCard then stays unset, which
        // differs from an open hand without cards.
        const Cards held = readCards(reader, handSlots);
        if (bRight[chair]) {
            scene.seats[chair].bBrightCard = held;
        }
    }
    each([&](auto& seat) { seat.bDouble = reader.readByte(); });
    each([&](auto& seat) { seat.bTrustee = reader.readBoolean(); });
    reader.skip(seatNumber);  // CardTools
    for (int& count : scene.cardCount) {
        count = reader.readByte();
    }
    return scene;
}

}  // namespace tables::DDZ
