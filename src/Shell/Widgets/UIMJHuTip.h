#pragma once

#include <string>
#include <utility>
#include <vector>

#include "Engine/Scene.h"

namespace tables {

// One winning tile of a tip: its index, the multiple, and how many copies the player hasn't seen.
struct TingTile {
    int card = 0;
    int times = 0;
    int left = 0;
    std::string name{};
};

// A panel of winning tiles with room for some number of them.
class UIMJHuTip : public Component {
  public:
    explicit UIMJHuTip(int room, std::string timesUnit = "倍") : entries(room), unit_(std::move(timesUnit)) {}
    std::string_view typeName() const override { return "UIMJHuTip"; }
    const int entries;

    void CreateTingPaiData(const std::vector<TingTile>& tiles);
    void Open() { object().SetActive(true); }
    void Close() { object().SetActive(false); }
    bool IsOpen() const { return object().activeInHierarchy(); }

    const std::vector<TingTile>& tiles() const { return tiles_; }

  private:
    const std::string unit_;
    std::vector<TingTile> tiles_;
};

}  // namespace tables
