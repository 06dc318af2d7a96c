#pragma once

#include <set>
#include <string>
#include <vector>

#include "Engine/Scene.h"
#include "Engine/Slots.h"
#include "Shell/Table/TilePlace.h"

namespace tables {

// A seat's hand on the table: the standing tiles by place, the last place being the drawn tile's, the melds,
// the winning tile, and the hand laid open at the end. Tiles go by name; an empty name is an empty place.
class MahjongCardController : public Component {
  public:
    enum MeldType { Chi = 1, Peng = 2, OwnAnGang = 3, MingGang = 4, HiddenAnGang = 5, BuGang = 6 };

    struct Meld {
        std::vector<std::string> tiles;
        int direction = 0;  // whose tile completed it: -1 from the left, 1 from the right, else 0
        int type = 0;
        bool highlighted = false;
        bool faceDown() const { return type == HiddenAnGang; }
    };

    // Another seat's tiles stand with their backs to the player unless faceUp is set.
    explicit MahjongCardController(int seat, int slots = 14)
        : viewSeat(seat), faceUp(seat == 0), slots_(slots) {}
    std::string_view typeName() const override { return "MahjongCardController"; }

    const int viewSeat;
    bool faceUp;

    void SetCard(int slot, const std::string& tileName, bool animate);
    void GetCard(const std::string& tileName);
    // Greys the slot's tile with 2, until the slot is set anew.
    void SetMaterial(int slot, int material);
    bool isGrey(int slot) const { return greyed_.contains(slot); }
    // The drawn tile, or the last of the standing ones, leaves the hand; its way is the discard area's to
    // show.
    void SendCard(double seconds);
    // Raises the slot's tile, or lowers it when it is up; 0 lowers any.
    void SetSelectCard(int slot);
    int GetSelectIndex() const { return selected_; }
    // Raises any number of tiles, which only ResetCardUp lowers again.
    void SetSelectCardBeforeReady(int slot) { raised_.insert(slot); }
    void ResetCardUp();

    // A meld takes this many places from the standing hand.
    void ChangeLastCardIndex(int places);
    // Lays a meld down: a kong with its fourth tile, an added kong on the peng that it grew from.
    void ShowOperateAnimation(const std::string& tile1, const std::string& tile2, const std::string& tile3,
                              int direction, int type, bool animate);
    void ShowOperateAnimationFour(const std::vector<std::string>& tiles, int direction, int type);
    // A kong that was laid loses its fourth tile again. False if there is none of the tile.
    bool RobGang(const std::string& tileName);
    // Stands as many hidden tiles up as the melds leave.
    void ResetCard();
    void ChangeOperateCardsMaterial(const std::string& tileName, int material);

    // Lays the hand's tiles down with their backs up, or stands them again.
    void TingPaiChange(bool laidDown) { laidDown_ = laidDown; }

    // A tile beside the hand, the winning one above all.
    void ShowHuCard(const std::string& tileName) { huCards_.push_back(tileName); }
    // The hand laid open: its tiles by place, from 1, seen once it is played.
    void ClearXiaoHuCard();
    void SetXiaoHuCard(int place, const std::string& tileName);
    void ClearHandCard();
    void PlayXiaoHu() { laidOpen_ = true; }

    void ClearSecondCardName() { marked_.clear(); }
    void AddSecondCardName(const std::string& tileName) { marked_.push_back(tileName); }

    void ResetAll();

    // Whether the hand stands on the table at all.
    bool hasCards() const { return !slots_[1].empty(); }
    // Where a slot's tile is; false when there is none.
    bool GetIndex(int slot, Vector3& place) const;
    // A tile that is being dragged isn't shown in the hand.
    void HideTile(int slot) { hidden_ = slot; }

    const Slots<std::string>& slots() const { return slots_; }
    int drawSlot() const { return slots_.size(); }
    const std::vector<Meld>& melds() const { return melds_; }
    const std::vector<std::string>& huCards() const { return huCards_; }
    bool laidDown() const { return laidDown_; }
    const std::vector<std::string>& openTiles() const { return open_; }
    bool laidOpen() const { return laidOpen_; }
    bool marked(const std::string& tileName) const;

    // All that the hand shows: melds, standing or open tiles, the drawn and the winning tile.
    std::vector<TilePlace> places() const;

  private:
    int standing() const { return drawSlot() - 1 - taken_; }

    Slots<std::string> slots_;
    int taken_ = 0;
    int selected_ = 0;
    std::set<int> raised_;  // slots besides the selected one
    int hidden_ = 0;
    std::vector<Meld> melds_;
    std::vector<std::string> marked_;
    std::vector<std::string> huCards_;
    std::vector<std::string> open_;
    bool laidOpen_ = false;
    bool laidDown_ = false;
    std::set<int> greyed_;  // slots
};

}  // namespace tables
