#pragma once

#include <vector>

#include "Engine/Scene.h"
#include "Shell/Table/TilePlace.h"

namespace tables {

// The tile wall in four sides of stacks of two: how many tiles it held, and how many are gone from its head
// and tail.
class CardMountainController : public Component {
  public:
    explicit CardMountainController(int tiles) : total(tiles) {}
    std::string_view typeName() const override { return "CardMountainController"; }

    const int total;

    void SetPlayerIndex(int seat, int stack);
    void GetOne();
    void GetTail();
    void ShowAllCard();
    void ResetAll() { ShowAllCard(); }

    std::vector<TilePlace> places() const;

  private:
    int startSeat_ = 0;
    int startStack_ = 0;
    int head_ = 0;
    int tail_ = 0;
};

}  // namespace tables
