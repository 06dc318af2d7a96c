#pragma once

#include <string>

#include "Engine/Scene.h"

// One tile as it lies on the table: where its middle is on the canvas, and how it is turned.
struct TilePlace {
    std::string name;  // empty for a back
    Vector3 at;
    double width = 0;
    double height = 0;
    int turn = 0;  // quarter turns to the left, as seen by the player
    int slot = 0;  // the own hand's place, for a touch
    bool highlighted = false;
    bool marked = false;
};
