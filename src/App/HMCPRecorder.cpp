/*
 * Adds the buying of the deal and this game's extra moves to those of TileRecorder. Moves that use
 * up tiles first take them from the hand, then note the claim; exchange also brings in two new
 * tiles.
 */
#include "App/HMCPRecorder.h"

#include "Games/HMCP/HMCPCards.h"

namespace tables {

using namespace HMCP;

namespace {
enum Item { Buyers = 202, Exchanged = 213 };
}  // namespace

HMCPRecorder::HMCPRecorder(int kind, const std::filesystem::path& file) : TileRecorder(kind, file) {
    commands["buy"] = {"MULTIPLE and the chairs that buy the deal", [this] { buy(); }};
    commands["0"].expected += ", three, lay W5, exchange W5 T8 B2, ting, pass";
    moves["three"] = [this] {
        remove(claimable(), 2);
        claim(WIK_SANGZHANGAMING_GANG);
    };
    moves["lay"] = [this] { lay(tile(), 3, WIK_SANGZHANGAN_GANG); };
    moves["exchange"] = [this] { exchange(); };
    moves["ting"] = [this] { addClaim(turn_, 1, WIK_TIANTING); };
    moves["pass"] = [this] { addClaim(turn_, 0, WIK_NULL); };
}

void HMCPRecorder::buy() {
    // The multiple, then a flag for each of three chairs: chair 2 sets the fourth byte, and at
    // throws for a chair beyond.
    Bytes result{valueOf<std::uint8_t>(word()), 0, 0, 0};
    while (!atEnd()) {
        result.at(static_cast<std::size_t>(chair()) + 1) = 1;
    }
    add(Buyers, result);
}

void HMCPRecorder::lay(int tile, int copies, int kind) {
    remove(tile, copies);
    seat().melds.push_back({kind, tile, tile, turn_});
    addClaim(turn_, tile, kind);
}

// Two jiang cards for two others.
void HMCPRecorder::exchange() {
    // The pair leaves the hand before the new tiles join it, so neither of these can be taken for
    // it.
    lay(tile(), 2, WIK_GANG_BU);
    ZOzWriter writer;
    for (int card = 0; card < 2; ++card) {
        seat().standing.push_back(newTile());
        writer.writeByte(seat().standing.back());
    }
    writer.writeUShort(turn_);
    writer.writeBoolean(false);
    add(Exchanged, writer.bytes());
}

}  // namespace tables
