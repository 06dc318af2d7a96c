#pragma once

#include <string>
#include <vector>

#include "Engine/Scene.h"
#include "Shell/Table/TilePlace.h"

namespace tables {

// A seat's discards, in rows.
class MahjongSeaController : public Component {
  public:
    struct Tile {
        std::string name;
        bool highlighted = false;
    };

    explicit MahjongSeaController(int seat) : viewSeat(seat) {}
    std::string_view typeName() const override { return "MahjongSeaController"; }

    const int viewSeat;
    int cloumn = 6;

    void ChuPai(const std::string& tileName, int actionType);
    void AddNewCard(const std::string& tileName, int actionType) { ChuPai(tileName, actionType); }
    // Takes a claimed tile away, also from below one that came with it; false when it isn't there.
    bool RemoveClaimed(const std::string& tileName);
    void ClearAll() { tiles_.clear(); }
    // Lets the tiles lie as they are: whatever still moved is at its place.
    void ResetAll() { lastDrop_ = -1; }
    void ChangeCardsMaterial(const std::string& tileName, int material);
    // Where the newest tile lies; false when there is none.
    bool GetLastCard(Vector3& place) const;

    const std::vector<Tile>& tiles() const { return tiles_; }
    std::string lastTile() const { return tiles_.empty() ? "" : tiles_.back().name; }
    // Seconds since the newest tile fell, or less than 0 when it lies.
    double falling() const;
    std::vector<TilePlace> places() const;

  private:
    TileLine line() const;
    std::vector<TilePlace> lying() const;

    std::vector<Tile> tiles_;
    double lastDrop_ = -1;
};

}  // namespace tables
