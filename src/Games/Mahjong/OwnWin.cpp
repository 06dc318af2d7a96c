/*
 * Picks from a hand's winners the wins that touch one player: his own alone, or else each one that
 * he pays for.
 */
#include "Games/Mahjong/OwnWin.h"

#include <algorithm>

namespace tables {

std::vector<OwnWin> ownWins(int own, const std::vector<int>& winners, int discarder,
                            const std::set<int>& liable) {
    const bool zimo = discarder == INVALID_CHAIR;
    if (std::ranges::count(winners, own) > 0) {
        return {{.own = own, .winner = own, .other = discarder, .zimo = zimo}};
    }
    auto payers = liable;
    payers.insert(discarder);
    payers.erase(INVALID_CHAIR);
    std::vector<OwnWin> wins;
    // With INVALID_CHAIR taken out, a drawn tile and nobody liable leave the set empty: then all
    // others pay.
    if (payers.empty() || payers.contains(own)) {
        for (const int winner : winners) {
            wins.push_back({own, winner, winner, zimo, winners.size() > 1});
        }
    }
    return wins;
}

}  // namespace tables
