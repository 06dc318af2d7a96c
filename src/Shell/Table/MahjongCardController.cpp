/*
 * Keeps what a seat's hand shows as plain state and turns it into tile positions on demand. The
 * setters change slots, melds, open tiles and flags; places() reads them, builds one row in
 * lengths along and across the seat's own line, shrinks it if it is too long and then maps it onto
 * the canvas. GetIndex asks places() too, so the position that it gives is the one shown. A claim
 * takes two independent calls: ChangeLastCardIndex narrows the standing hand, and
 * ShowOperateAnimation or ShowOperateAnimationFour lays the meld.
 */
#include "Shell/Table/MahjongCardController.h"

#include <algorithm>
#include <array>
#include <utility>

namespace tables {

namespace {

struct HandLayout {
    TileLine line;
    double length;  // a longer row gets smaller tiles
    double width, height;
    double meldWidth, meldHeight;
    double gap, meldGap;
};

constexpr HandLayout ownHand{{{-416, -375, 0}, {1, 0, 0}, {0, 1, 0}, 0}, 1040, 58, 80, 40, 54, 20, 10};
constexpr HandLayout otherHand(const TileLine& line, double length = 540) {
    return {line, length, 32, 43, 27, 36, 8, 6};
}

// By view seat. The row opposite isn't upside down, so that it can be read.
constexpr std::array layouts{ownHand, otherHand({{-492, 300, 0}, {0, -1, 0}, {1, 0, 0}, 3}),
                             otherHand({{232, 353, 0}, {-1, 0, 0}, {0, -1, 0}, 0}),
                             otherHand({{492, -118, 0}, {0, 1, 0}, {-1, 0, 0}, 1}, 500)};

constexpr double raise = 18;

// The place in a meld of the tile that another player gave, which lies across; none for an own tile.
int givenTile(const MahjongCardController::Meld& meld) {
    using Hand = MahjongCardController;
    if (meld.type != Hand::Peng && meld.type != Hand::MingGang && meld.type != Hand::BuGang) {
        return -1;
    }
    // With direction 1 the last place counts, so when a peng grows into an added kong its lying
    // tile moves from place 2 to place 3.
    return meld.direction < 0 ? 0 : meld.direction > 0 ? static_cast<int>(meld.tiles.size()) - 1 : 1;
}

// Tiles set side by side, each from where the last one ended.
struct Row {
    std::vector<TilePlace> tiles;
    double end = 0;

    // The returned reference holds until the next add, which may move the tiles in memory.
    TilePlace& add(const std::string& name, double width, double height, bool across = false) {
        TilePlace tile;
        tile.name = name;
        tile.width = width;
        tile.height = height;
        // The turn must be set before the spans are taken, since it swaps them: a tile of 40 by 54
        // that lies across takes 54 of the row and is 40 high.
        tile.turn = across;
        tile.at = {end + tile.spanX() / 2, tile.spanY() / 2, 0};
        end += tile.spanX();
        return tiles.emplace_back(tile);
    }
};

}  // namespace

void MahjongCardController::SetCard(int slot, const std::string& tileName, bool /*animate*/) {
    // A changed tile drops the slot's selection, so that the new one doesn't come up raised;
    // setting the same name again leaves it. The grey goes in both cases.
    if (std::exchange(slots_[slot], tileName) != tileName) {
        renew();
        selected_ = slot == selected_ ? 0 : selected_;
    }
    greyed_.erase(slot);
}

void MahjongCardController::GetCard(const std::string& tileName) {
    SetCard(drawSlot(), tileName, true);
}

void MahjongCardController::SetMaterial(int slot, int material) {
    constexpr int grey = 2;
    if (material == grey) {
        greyed_.insert(slot);
    } else {
        greyed_.erase(slot);
    }
}

void MahjongCardController::SendCard(double /*seconds*/) {
    for (int slot = drawSlot(); slot >= 1; --slot) {
        if (!slots_[slot].empty()) {
            slots_[slot].clear();
            return;
        }
    }
}

void MahjongCardController::SetSelectCard(int slot) {
    // Choosing the raised tile again, an empty slot or one that doesn't exist ends with nothing
    // selected. The has() test must come before the lookup.
    const bool raises = slot != selected_ && slots_.has(slot) && !slots_[slot].empty();
    selected_ = raises ? slot : 0;
}

void MahjongCardController::ResetCardUp() {
    selected_ = 0;
    raised_.clear();
}

void MahjongCardController::ChangeLastCardIndex(int places) {
    // The limit keeps standing() from falling below 0: with 14 slots, taken_ stops at 13.
    taken_ = std::min(taken_ + places, drawSlot() - 1);
    selected_ = 0;  // another tile may stand there now
}

void MahjongCardController::ShowOperateAnimation(const std::string& tile1, const std::string& tile2,
                                                 const std::string& tile3, int direction, int type,
                                                 bool /*animate*/) {
    if (type == BuGang) {
        const auto peng = std::find_if(melds_.begin(), melds_.end(), [&](const Meld& meld) {
            return meld.type == Peng && meld.tiles.front() == tile1;
        });
        // The peng keeps its direction, so the lying tile still tells who gave it. Without a
        // matching peng nothing is laid.
        if (peng != melds_.end()) {
            peng->type = BuGang;
            peng->tiles.push_back(tile1);
        }
        return;
    }
    Meld meld;
    meld.tiles = {tile1, tile2, tile3};
    if (type == OwnAnGang || type == MingGang || type == HiddenAnGang) {
        meld.tiles.push_back(tile1);
    }
    meld.direction = direction;
    meld.type = type;
    melds_.push_back(std::move(meld));
}

void MahjongCardController::ShowOperateAnimationFour(const std::vector<std::string>& tiles, int direction,
                                                     int type) {
    melds_.push_back({tiles, direction, type, false});
}

bool MahjongCardController::RobGang(const std::string& tileName) {
    const auto gang = std::ranges::find_if(melds_, [&](const Meld& meld) {
        return (meld.type == BuGang || meld.type == MingGang) && meld.tiles.front() == tileName;
    });
    if (gang == melds_.end()) {
        return false;
    }
    // Type and fourth tile go back together, so that a later added kong finds a peng of three here
    // again.
    gang->type = Peng;
    gang->tiles.pop_back();
    return true;
}

void MahjongCardController::ClearHandCard() {
    slots_ = Slots<std::string>(drawSlot());
    greyed_.clear();
}

void MahjongCardController::ResetCard() {
    for (int slot = 1; slot <= slots_.size(); ++slot) {
        // The name merely fills the place, since places() shows a back for it while faceUp is
        // unset. Slots beyond standing(), the drawn tile's among them, are emptied.
        slots_[slot] = slot <= standing() ? "W1" : "";
    }
}

void MahjongCardController::ChangeOperateCardsMaterial(const std::string& tileName, int material) {
    for (auto& meld : melds_) {
        const bool shows = std::count(meld.tiles.begin(), meld.tiles.end(), tileName) != 0;
        // A meld that lies face down is passed over, so that lighting up doesn't tell which tile
        // it holds.
        if (shows && !meld.faceDown()) {
            meld.highlighted = material != 0;
        }
    }
}

void MahjongCardController::ClearXiaoHuCard() {
    open_.clear();
    laidOpen_ = false;
}

void MahjongCardController::SetXiaoHuCard(int place, const std::string& tileName) {
    // Places may come in any order: those skipped stay empty names, which places() leaves out. A
    // place below 1 makes at() throw.
    if (place > static_cast<int>(open_.size())) {
        open_.resize(static_cast<std::size_t>(place));
    }
    open_.at(place - 1) = tileName;
}

void MahjongCardController::ResetAll() {
    faceUp = viewSeat == 0;
    ClearHandCard();
    ClearXiaoHuCard();
    melds_.clear();
    huCards_.clear();
    laidDown_ = false;
    taken_ = 0;
    ResetCardUp();
    hidden_ = 0;
}

bool MahjongCardController::GetIndex(int slot, Vector3& place) const {
    for (const auto& tile : places()) {
        // Standing tiles alone carry their slot, so no slot from 1 on is found while the hand lies
        // open, nor one that is empty or hidden.
        if (tile.slot == slot) {
            place = tile.at;
            return true;
        }
    }
    return false;
}

bool MahjongCardController::marked(const std::string& tileName) const {
    return std::find(marked_.begin(), marked_.end(), tileName) != marked_.end();
}

std::vector<TilePlace> MahjongCardController::places() const {
    const auto& layout = layouts.at(viewSeat);
    Row row;
    for (const auto& meld : melds_) {
        const int given = givenTile(meld);
        for (int i = 0; i < static_cast<int>(meld.tiles.size()); ++i) {
            const auto& name = meld.tiles[i];
            row.add(meld.faceDown() ? "" : name, layout.meldWidth, layout.meldHeight, i == given)
                .highlighted = meld.highlighted;
        }
        row.end += layout.meldGap;
    }

    // Whatever goes beyond the standing places lies apart: the drawn tile, or the one too many after a claim.
    const double start = row.end;
    // An own hand of 14 slots without melds has 13 * 58 + 20 = 774 here. After a peng with a given
    // tile, start is 2 * 40 + 54 + 10 = 144 and ten places stand, so apart is 744.
    const double apart = start + standing() * layout.width + layout.gap;
    // The conditional makes a copy even of open_, and the reference keeps that copy alive until
    // the method ends.
    const auto& shown = laidOpen_ ? open_ : std::vector<std::string>(slots_.begin(), slots_.end());
    for (int slot = 1; slot <= static_cast<int>(shown.size()); ++slot) {
        const auto& name = shown[slot - 1];
        if (name.empty() || (!laidOpen_ && slot == hidden_)) {
            continue;
        }
        // A standing tile's position comes from its slot and not from the tile before it, so an
        // empty or dragged one leaves its gap. Beyond them, the first tile starts at apart and the
        // next ones follow it.
        row.end = slot <= standing() ? start + (slot - 1) * layout.width : std::max(row.end, apart);
        auto& tile = row.add(faceUp || laidOpen_ ? name : "", layout.width, layout.height);
        // The name as shown is tested, so a back isn't marked for the tile that it hides.
        tile.marked = marked(tile.name);
        if (!laidOpen_) {
            tile.slot = slot;
            tile.shaded = laidDown_ || greyed_.contains(slot);
            tile.at.y += slot == selected_ || raised_.contains(slot) ? raise : 0;
        }
    }
    for (const auto& name : huCards_) {
        row.end = std::max(row.end, apart);
        row.add(name, layout.width, layout.height).highlighted = true;
    }

    // For view seat 1, four kongs with a given tile take 4 * 123 = 492; a standing tile, the gap
    // and the drawn one make it 564, so all shrinks by 540 / 564, about 0.96. The inner max keeps
    // an empty row from dividing by 0.
    const double size = std::min(1.0, layout.length / std::max(row.end, 1.0));
    for (auto& tile : row.tiles) {
        tile.at = layout.line.at(size * tile.at.x, size * tile.at.y);
        tile.width *= size;
        tile.height *= size;
        // Up to here the turn was 0 or 1 within the row. The line's own turn comes last, because
        // the spans above were measured along the row.
        tile.turn = (tile.turn + layout.line.turn) % 4;
    }
    return row.tiles;
}

}  // namespace tables
