#pragma once

#include <string>

#include "Engine/Scene.h"

namespace tables {

// The middle of the table on the canvas: the compass, with the discards around it.
constexpr Vector3 tableMiddle{0, 82, 0};

// One tile as it lies on the table: where its middle is on the canvas, and how it is turned.
struct TilePlace {
    std::string name;  // empty for a back
    Vector3 at;
    double width = 0;  // of the tile before it is turned
    double height = 0;
    int turn = 0;  // quarter turns to the left, as seen by the player
    int slot = 0;  // the own hand's place, for a touch
    bool highlighted = false;
    bool marked = false;
    bool shaded = false;  // can't be played

    double spanX() const { return turn % 2 ? height : width; }
    double spanY() const { return turn % 2 ? width : height; }
};

// A line along which a seat's tiles lie: where it starts, its way as the seat's player sees it from left to
// right, and the way across it.
struct TileLine {
    Vector3 start;
    Vector3 along;
    Vector3 across;
    int turn = 0;

    Vector3 at(double x, double y) const {
        return {start.x + x * along.x + y * across.x, start.y + x * along.y + y * across.y, 0};
    }
};

}  // namespace tables
