/*
 * Lists a seat's discards in the order they fell and works out on demand where they lie. lying()
 * fills rows from the compass outwards, and places() adds the fall of the newest tile. That fall
 * hangs on lastDrop_ alone: ChuPai starts it, and ResetAll ends it at once.
 */
#include "Shell/Table/MahjongSeaController.h"

#include <algorithm>
#include <array>

#include "Engine/World.h"

namespace tables {

namespace {

constexpr double tileWidth = 40;
constexpr double tileHeight = 53;
constexpr int fullRows = 3;         // more rows make the tiles smaller
constexpr double sideLength = 340;  // below the names at the top
constexpr double fallTime = 0.2;
constexpr double fallFrom = 60;

}  // namespace

void MahjongSeaController::ChuPai(const std::string& tileName, int /*actionType*/) {
    tiles_.push_back({tileName, false});
    lastDrop_ = World::current().scheduler.now();
}

bool MahjongSeaController::RemoveClaimed(const std::string& tileName) {
    constexpr std::size_t together = 2;
    // The search covers the newest two tiles, or fewer if there are fewer, so an older tile of the
    // same name stays.
    const auto end = tiles_.rbegin() + static_cast<std::ptrdiff_t>(std::min(together, tiles_.size()));
    const auto claimed =
        std::find_if(tiles_.rbegin(), end, [&](const Tile& t) { return t.name == tileName; });
    if (claimed == end) {
        return false;
    }
    // A reverse iterator's base() is one past its tile, hence the step on before it.
    tiles_.erase(std::next(claimed).base());
    // Otherwise the tile that is now the last would take over the rest of the fall.
    ResetAll();
    return true;
}

void MahjongSeaController::ChangeCardsMaterial(const std::string& tileName, int material) {
    for (auto& tile : tiles_) {
        if (tile.name == tileName) {
            tile.highlighted = material != 0;
        }
    }
}

double MahjongSeaController::falling() const {
    const double time = World::current().scheduler.now() - lastDrop_;
    return lastDrop_ >= 0 && time < fallTime ? time : -1;
}

bool MahjongSeaController::GetLastCard(Vector3& place) const {
    if (tiles_.empty()) {
        return false;
    }
    // Taken from lying() and not places(), so it is the resting place even during the fall.
    place = lying().back().at;
    return true;
}

std::vector<TilePlace> MahjongSeaController::places() const {
    auto placed = lying();
    if (const double time = falling(); time >= 0 && !placed.empty()) {
        // The tile comes in from the player's side: 60 away at first, 30 after 0.1 seconds, 0 at
        // the end.
        const double away = fallFrom * (1 - time / fallTime);
        const Vector3 outward = line().across;
        placed.back().at = placed.back().at + Vector3{away * outward.x, away * outward.y, 0};
    }
    return placed;
}

// The rows start beside the compass and grow towards the player.
TileLine MahjongSeaController::line() const {
    constexpr double besideCompass = 52;
    // Half the length of the upper and lower rows and a little more, so the side rows start clear
    // of them: 126 for six columns.
    const double besideRows = cloumn * tileWidth / 2 + 6;
    const std::array<TileLine, 4> lines{{{{0, -besideCompass, 0}, {1, 0, 0}, {0, -1, 0}, 0},
                                         {{-besideRows, 0, 0}, {0, -1, 0}, {-1, 0, 0}, 3},
                                         {{0, besideCompass, 0}, {-1, 0, 0}, {0, 1, 0}, 0},
                                         {{besideRows, 0, 0}, {0, 1, 0}, {1, 0, 0}, 1}}};
    auto line = lines.at(viewSeat);
    line.start = line.start + tableMiddle;
    return line;
}

std::vector<TilePlace> MahjongSeaController::lying() const {
    const int count = static_cast<int>(tiles_.size());
    // Rounds up: 19 tiles in six columns make 4 rows, so the size is at most 3 / 4 and a tile is
    // 30 wide.
    const int rows = std::max(fullRows, (count + cloumn - 1) / cloumn);
    const auto side = line();
    // The limit is for the side seats, whose rows run up the canvas: ten columns would give 340 /
    // 400 = 0.85.
    const double longest = side.turn == 0 ? 1 : std::min(1.0, sideLength / (cloumn * tileWidth));
    const double size = std::min(longest, static_cast<double>(fullRows) / rows);

    std::vector<TilePlace> placed;
    for (const auto& tile : tiles_) {
        const int index = static_cast<int>(placed.size());
        TilePlace place;
        place.name = tile.name;
        place.width = size * tileWidth;
        place.height = size * tileHeight;
        // Centres the row on the line's start: six columns of full size lie from -100 to 100.
        place.at = side.at((index % cloumn - (cloumn - 1) / 2.0) * place.width,
                           (index / cloumn + 0.5) * place.height);
        place.turn = side.turn;
        place.highlighted = tile.highlighted;
        placed.push_back(place);
    }
    return placed;
}

}  // namespace tables
