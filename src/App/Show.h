#pragma once

#include <filesystem>
#include <optional>
#include <string>

namespace tables {

// What there is to see: a game's sample rounds, or its live table from a text file that answers the player.
struct ShowOptions {
    std::string game = "DODA";
    bool live = false;
    std::optional<std::filesystem::path> pictures;  // a folder to fill instead of a window
};

// The games by code and kind, and which have a live table, once the layer is started.
std::string gameList();

// Without a display it takes pictures by itself, in build/, and says where they are.
void show(ShowOptions options);

}  // namespace tables
