#pragma once

#include <array>
#include <cstdint>
#include <optional>
#include <string>

#include "Games/Cards/Card.h"
#include "Games/Table/RoomFinishData.h"
#include "Shell/ZOzReader.h"

namespace tables::HAGD {

// The cards in a number of places. Empty places and what is no card are left out.
Cards readHAGDCards(ZOzReader& reader, int places);

// What the teams have reached. A level is 2 to 14, which is the ace; a team's number is its chairs' parity.
struct Series {
    std::array<int, 2> teams{2, 2};
    int round = 2;  // what is played; at a round's end the winners' new level
    int CurrentUpACount = 0;
};

Series readSeries(ZOzReader& reader);
// "J", "A" or the number.
std::string levelName(int level);
// The heart of this rank.
int levelCard(int level);

// The word for a place from 1 to 4, as a picture; none for any other.
std::string placePicture(int Rank);

// The end of a round.
struct HAGDGameEnd {
    struct Seat {
        Cards cbHandCardData;  // left in the hand
        std::int64_t lGameScore = 0;
        int Rank = 0;  // the place, from 1 to 4
    };
    std::array<Seat, 4> seats;  // by chair
    Series series;
    int UpSerise = 2;                // the winners' level before
    std::optional<int> lTotalMulti;  // told in gold rooms

    // Without any gain the team of the first place has won.
    bool won(int chair) const;
};

HAGDGameEnd readHAGDGameEnd(ZOzReader& reader, bool golden);

// The totals of a room and its teams' levels. A room without a finished round tells nothing.
void readRoomTotals(ZOzReader* reader, RoomFinishData& roomFinishData);

}  // namespace tables::HAGD
