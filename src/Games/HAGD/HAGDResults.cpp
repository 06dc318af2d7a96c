/*
 * Reads cards, levels and the results of a round or room, and turns levels and places into what
 * the screen shows. Levels run from 2 to 14 here, while an ace as a card has rank 1; readLevel and
 * levelCard convert between the two. The readers take their fields in the order of the data and
 * leave the reader just behind the last one.
 */
#include "Games/HAGD/HAGDResults.h"

#include <algorithm>

#include "Games/HAGD/HAGDRules.h"

namespace tables::HAGD {

Cards readHAGDCards(ZOzReader& reader, int places) {
    // The reader moves on by all the places, but the result may be shorter, so its size doesn't
    // tell how much was read.
    Cards cards;
    for (int place = 0; place < places; ++place) {
        if (const int card = HAGDRules::fromServer(reader.readByte()); card > 0) {
            cards.push_back(card);
        }
    }
    return cards;
}

static int readLevel(ZOzReader& reader) {
    const int level = reader.readByte();
    // The ace may come as 1 or 14. Other numbers are forced into the range: 0 becomes 2.
    return level == 1 ? 14 : std::clamp(level, 2, 14);
}

Series readSeries(ZOzReader& reader) {
    Series series;
    for (int& level : series.teams) {
        level = readLevel(reader);
    }
    series.round = readLevel(reader);
    series.CurrentUpACount = reader.readByte();
    return series;
}

std::string levelName(int level) {
    static constexpr std::array courts{"J", "Q", "K", "A"};
    // 11 gives "J" and 14 gives "A"; a level above 14 makes at() throw.
    return level > 10 ? courts.at(static_cast<std::size_t>(level - 11)) : std::to_string(level);
}

int levelCard(int level) {
    return HAGDRules::hearts + (level == 14 ? 1 : level);
}

std::string placePicture(int Rank) {
    static constexpr std::array pictures{"img_game_ty", "img_game_ey", "img_game_sy", "img_game_my"};
    return Rank >= 1 && Rank <= 4 ? pictures.at(static_cast<std::size_t>(Rank - 1)) : "";
}

bool HAGDGameEnd::won(int chair) const {
    const bool nobodyGained =
        std::ranges::all_of(seats, [](const Seat& seat) { return seat.lGameScore == 0; });
    const auto& own = seats.at(static_cast<std::size_t>(chair));
    const auto& partner = seats.at(static_cast<std::size_t>((chair + 2) % 4));
    // Partners sit two chairs apart, as 3 and 1. When somebody's score isn't 0, an own score of 0
    // counts as won.
    return nobodyGained ? own.Rank == 1 || partner.Rank == 1 : own.lGameScore >= 0;
}

HAGDGameEnd readHAGDGameEnd(ZOzReader& reader, bool golden) {
    constexpr int handPlaces = 108;
    HAGDGameEnd end;
    const auto each = [&](auto read) { std::ranges::for_each(end.seats, read); };
    reader.skip(4);  // lGameTax
    each([&](auto& seat) { seat.lGameScore = reader.readInt(); });
    // The hands lie one behind the other.
    std::array<int, 4> cbHandCardCount{};
    for (int& count : cbHandCardCount) {
        count = reader.count(27);
    }
    int left = handPlaces;
    for (std::size_t chair = 0; chair < end.seats.size(); ++chair) {
        end.seats[chair].cbHandCardData = readHAGDCards(reader, cbHandCardCount[chair]);
        // Counts places, not the cards that were kept. With 0, 5, 10 and 3 cards, 18 places are
        // read and 90 skipped.
        left -= cbHandCardCount[chair];
    }
    reader.skip(static_cast<std::size_t>(left));
    end.series = readSeries(reader);
    reader.skip(4 * 4);  // m_iGameResult
    each([&](auto& seat) { seat.Rank = reader.readInt(); });
    end.UpSerise = readLevel(reader);
    if (golden) {
        end.lTotalMulti = reader.readInt();
    }
    return end;
}

// Somebody who has left has no total, unless the server sends them all.
void readRoomTotals(ZOzReader* reader, RoomFinishData& roomFinishData) {
    // Four totals of 4 bytes and the 4 bytes of the series.
    constexpr std::size_t withAllTotals = 20;
    for (int chair = 0; chair < 4; ++chair) {
        const auto seat = roomFinishData.seats.find(chair);
        const bool seated = seat != roomFinishData.seats.end();
        const bool told = reader && (seated || reader->size() == withAllTotals);
        const int lTotalScore = told ? reader->readInt() : 0;
        if (seated) {
            seat->second.lTotalScore = lTotalScore;
        }
    }
    roomFinishData.series = reader ? readSeries(*reader).teams : Series().teams;
}

}  // namespace tables::HAGD
