/*
 * Reads the server's messages for a round's start, a step of the tribute and a running round into
 * plain structs. The fields carry no names in the data, so each has to be read or skipped in
 * exactly this order and width; one wrong step shifts all that follow. Cards and levels go through
 * the readers shared with the round's end.
 */
#include "Games/HAGD/HAGDRecords.h"

#include <algorithm>

#include "Games/HAGD/HAGDRules.h"

namespace tables::HAGD {

static constexpr int seatNumber = 4;
static constexpr int handSlots = 27;

HAGDGameStart readHAGDStart(ZOzReader& reader, const std::vector<int>& chairs, bool golden) {
    HAGDGameStart start;
    start.wBanKerUser = reader.chair(seatNumber);
    reader.readUShort();  // wCurrentUser
    // The message must hold one hand for each of these chairs, in this order: one at a live table,
    // four in a record.
    for (const int chair : chairs) {
        start.cbHandCardData.at(static_cast<std::size_t>(chair)) = readHAGDCards(reader, handSlots);
    }
    start.series = readSeries(reader);
    reader.skip(4 * 4 + 4 + 2 + 1 + 1);  // GameResult, RoomType, ServerType, LiangPai, LiangCard
    if (golden) {
        start.lTotalMulti = reader.readInt();
    }
    return start;
}

PayTributeInfo readPayTribute(ZOzReader& reader) {
    PayTributeInfo info;
    info.bPayStatus = reader.readInt();
    for (int& type : info.bPayType) {
        type = reader.readByte();
    }
    info.wFromUser = reader.chair(seatNumber);
    info.wToUser = reader.chair(seatNumber);
    info.wCurrentUser = reader.chair(seatNumber);
    // A byte that is no card gives -1, which becomes 0 here, the same as no card.
    info.bCard = std::max(0, HAGDRules::fromServer(reader.readByte()));
    return info;
}

HAGDGameScene readHAGDScene(ZOzReader& reader, bool golden) {
    HAGDGameScene scene;
    // The data is ordered by field, not by seat: one value for all four chairs, then the next
    // field.
    const auto each = [&](auto read) { std::ranges::for_each(scene.seats, read); };
    // These are references into scene.turn, named in the order of its members.
    auto& [play, wOutCardUser, wCurrentUser, bNewTurn] = scene.turn;

    reader.readInt();  // lBaseScore
    scene.wBankerUser = reader.chair(seatNumber);
    wOutCardUser = reader.chair(seatNumber);
    wCurrentUser = reader.chair(seatNumber);
    bNewTurn = reader.readBoolean();
    each([&](auto& seat) { seat.cbHandCardCount = reader.count(mostCards); });
    scene.selfPokers = readHAGDCards(reader, handSlots);

    play.cbCardType = reader.readByte();
    const int played = reader.count(handSlots);
    play.cbCardData = readHAGDCards(reader, played);
    // The play has a fixed 27 places. After 5 cards, 22 more are passed over.
    reader.skip(static_cast<std::size_t>(handSlots - played));

    reader.skip(2 * 4 * 4);  // lAllTurnScore, lLastTurnScore
    scene.series = readSeries(reader);
    reader.skip(4 * 4 + 4 + 2);  // m_iGameResult, RoomType, ServerType
    if (golden) {
        each([&](auto& seat) { seat.bTrustee = reader.readBoolean(); });
        reader.skip(4 * 8);  // GoldScore
        each([&](auto& seat) { seat.userAddScore = reader.readLong(); });
        scene.lTotalMulti = reader.readInt();
    }
    return scene;
}

}  // namespace tables::HAGD
