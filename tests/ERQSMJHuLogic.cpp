#include <gtest/gtest.h>

#include "Games/ERQSMJ/ERQSMJHuLogic.h"
#include "Wins.h"

namespace tables::ERQSMJ {

namespace {

// The honours follow the characters, as the dots do in other games. The besides of a hand are its flowers and
// a declared ting.
TEST(ERQSMJHuLogic, addsUpTheFansOfAWin) {
    WinTable<ERQSMJHuLogic> table;
    table.hand.besides = {0, 0};
    table.expect({
        // Three tiles would complete the pair alone: none counts for it.
        {"1112345678999c", {}, "18: W1, 16: W2 W3 W4 W5 W6 W7 W8, 18: W9"},
        // Seven pairs come first, and give way to what counts more.
        {"1122334455669c", {}, "40: W9"},
        {"1111222233335c", {}, "47: W5, 22: W4"},
        {"1122223355c 556d", {}, "32: B6"},
        {"1122223355c 556d", {}, "37: B6", {3, 1}},
        // The only tile at the end of a run, or within it.
        {"12456789c 11166d", {}, "7: W3"},
        {"13456789c 11166d", {}, "7: W2"},
        {"12234c 11122266d", {}, "6: W3"},
        // Triplets.
        {"1112223334445d", {}, "49: B5"},
        {"1112223335559c", {}, "47: W9"},
        // Melds.
        {"5c", {{WIK_AN_GANG, 1}, {WIK_AN_GANG, 2}, {WIK_BU_GANG, 3}, {WIK_BU_GANG, 4}}, "89: W5", {3, 0}},
        {"567c 5d", {{WIK_AN_GANG, 1}, {WIK_AN_GANG, 2}, {WIK_AN_GANG, 3}}, "39: B5", {8, 0}},
        {"5c", {{WIK_PENG, 1}, {WIK_PENG, 2}, {WIK_LEFT, 6}, {WIK_BU_GANG, 4}}, "18: W5"},
        {"5c", {{WIK_PENG, 1}, {WIK_PENG, 2}, {WIK_LEFT, 6}, {WIK_BU_GANG, 4}}, "20: W5", {0, 1}},
        // Copies aren't counted; honours make no runs.
        {"5555678999c 555d", {}, "8: W4 W5 W7 W8"},
        {"1255d", {}, ""},
    });
}

}  // namespace

}  // namespace tables::ERQSMJ
