#pragma once

#include <set>
#include <string>
#include <vector>

#include "Common/GlobalDef.h"

namespace tables {

// A win as one player, the own one, finds it in the lines of his score.
struct OwnWin {
    int own = 0;
    int winner = 0;
    int other = INVALID_CHAIR;  // who pays the own win, or whom the own player pays; nobody is all others
    bool zimo = false;          // the tile was drawn
    bool shared = false;        // the own discard has given more than one win

    bool won() const { return winner == own; }

    // One of four words: for a drawn tile and for a discard, of the own win and of one that is paid for.
    std::string named(const char* drawn, const char* discarded, const char* drawnByOther,
                      const char* ownDiscard) const {
        return won() ? (zimo ? drawn : discarded) : (zimo ? drawnByOther : ownDiscard);
    }

    // The own points by what each who pays gives.
    double points(double each) const { return won() ? (zimo ? 3 : 1) * each : 0 - each; }
};

// The wins that the own player has a part in: his own, or those that he pays for. The discarder pays, for a
// drawn tile all others; where somebody is liable, he does. Whom a win doesn't concern has none.
std::vector<OwnWin> ownWins(int own, const std::vector<int>& winners, int discarder,
                            const std::set<int>& liable = {});

}  // namespace tables
