#pragma once

#include <array>
#include <map>
#include <string>
#include <vector>

#include "Games/Mahjong/MahjongPart.h"

namespace tables {

// What the games do differently with flowers.
struct FlowerRules {
    int first = 0;          // flowers are the tiles from this one on
    std::string slotMarks;  // path of the marks over the own hand, before the slot's number
    // The effect at a seat that lays flowers aside: they count with it, else once their places are filled.
    int effect = 0;
    // Seconds after the deal: until the first round; in a round until the marked places are filled, and until
    // the marks go; after every round.
    double before = 0;
    double marked = 0;
    double filled = 0;
    double after = 0;
    bool sorts = false;  // the hand is put in order after a round
    // Seconds for one that is drawn later: until it is marked, more if it took another's place, and until the
    // next draw.
    double drawn = 0;
    double drawnAgain = 0;
    double drawnMarked = 0;
};

// Tiles that no hand keeps: they are laid aside and counted at their seat, and others drawn from the wall's
// tail, in rounds after the deal and whenever somebody draws one. A game says when, with messages of its own.
class Flowers : public MahjongPart {
  public:
    static void buildScene(SceneObject& panel, const MahjongProfile& profile, const FlowerRules& rules);

    explicit Flowers(const FlowerRules& flowerRules) : rules(flowerRules) {}

    const FlowerRules& rules;

    // One round after the deal: how many each chair lays aside, and what fills their places in the hands that
    // are known.
    struct Round {
        std::map<int, int> laid;
        std::map<int, std::vector<int>> cbFillCard;
        std::vector<int> isSiHuaQiFang{};  // chairs that show four of them
    };
    std::vector<Round> rounds;

    // What a restore tells of each chair.
    std::vector<int> restored;

    int getHuaCount(int chair) const;
    void changeHuaCount(int chair, int number);

    // Somebody has drawn a flower. At the own seat the next draw waits until it has been seen.
    void draw(int chair, int tile, bool bTail);

    // The standing tiles in order; the drawn one keeps its place.
    void sortStanding(int chair);

    void beforeRoundEnd() override { shown_.finish(); }
    void endSequences() override;
    Coroutine beforeFirstTurn() override;
    void describeHand(HandInfo& hand) const override;
    void onRestore(const GameSceneInfo& scene) override;
    void ResetAll() override;

  private:
    Coroutine showRound(Round round);
    Coroutine showDrawn(int chair, int tile, bool bTail);
    void layAside(int chair, int number, bool bTail);
    std::vector<int> flowersOf(int chair) const;
    void mark(int slot, bool visible);
    void hideMarks();

    std::map<int, int> flowerNums;  // by chair
    Tasks shown_;
};

}  // namespace tables
