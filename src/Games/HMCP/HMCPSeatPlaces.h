/*
 * Holds the layout of the three seats as constants, one entry for each view seat, so that the
 * drawing code can use one formula for all. UIHMCP counts slots from 1 and therefore takes entry
 * slot - 1. It reads the row, step and scale to shift a hand beside its melds, and the centre
 * values to let a discard fly in. The second and third entries mirror each other: their rows start
 * at -757 and 757, with steps of 32 and -32.
 */
#pragma once

#include <array>

#include "Engine/Scene.h"

namespace tables::HMCP {

// Where the cards of a seat lie. Hand and melds share a row, whose places are a step apart; those at the
// right begin at the outer end, too.
struct HMCPSeatPlaces {
    Vector3 root;
    // Becomes the hand's horizontal scale, and is lowered when pairs push the row too far inwards.
    double scale = 1;  // of distances in the row
    // Its x is where the hand lies while no meld has moved it.
    Vector3 row;
    // Negative where the row runs from right to left. One meld of three moves a hand by two steps
    // outwards, so the second entry gets -757 - 2 * 32 = -821 and the third 757 + 2 * 32 = 821.
    double step = 0;
    double width = 0;
    double height = 0;
    Vector3 discards;
    Vector3 xiCards;
    Vector3 effect;
    // The flight goes from here to a point that is the same for all seats.
    Vector3 centreStart;  // where a discard comes from
    // Degrees about the z axis, set before the flight and kept during it.
    double centreTurn = 0;
};

// By view seat.
inline constexpr std::array<HMCPSeatPlaces, 3> hmcpSeatPlaces{{{.root = {0, -476, 0},
                                                                .scale = 0.98,
                                                                .row = {-746, 199, 0},
                                                                .step = 60,
                                                                .width = 57,
                                                                .height = 166,
                                                                .discards = {-165, 50, 0},
                                                                .xiCards = {-580, -106, 0},
                                                                .effect = {-400, -100, 0},
                                                                .centreStart = {0, -100, 0},
                                                                .centreTurn = 180},
                                                               {.root = {0, 279, 0},
                                                                .scale = 0.96,
                                                                .row = {-757, 0, 0},
                                                                .step = 32,
                                                                .width = 28,
                                                                .height = 104,
                                                                .discards = {-540, 175, 0},
                                                                .xiCards = {-570, 35, 0},
                                                                .effect = {-370, 180, 0},
                                                                .centreStart = {-370, 0, 0},
                                                                .centreTurn = -90},
                                                               {.root = {0, 279, 0},
                                                                .scale = 0.96,
                                                                .row = {757, 0, 0},
                                                                .step = -32,
                                                                .width = 28,
                                                                .height = 104,
                                                                .discards = {210, 175, 0},
                                                                .xiCards = {390, 35, 0},
                                                                .effect = {370, 180, 0},
                                                                .centreStart = {370, 0, 0},
                                                                .centreTurn = 90}}};

}  // namespace tables::HMCP
