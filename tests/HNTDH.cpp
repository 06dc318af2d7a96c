/*
 * Lists which tiles complete a hand, first without a wild tile and then with one.
 */
#include <gtest/gtest.h>

#include "Games/HNTDH/HNTDHHuLogic.h"
#include "Wins.h"

namespace tables::HNTDH {

TEST(HNTDH, winsWithOneWildTile) {
    WinTable<HNTDHHuLogic> table;
    table.hand.ZhuangJiaFan = 2;
    table.expect({
        {"112233c 2233d 22b 3z", {}, "七对 4: WE"},
        {"123c 456d 789b 123z", {}, ""},
        {"123c 456d 789b 12z 55c", {}, ""},
        {"123c 456d 789b 1122z", {}, "平胡 2: EA SO"},
    });
    // The lone WE can now pair with W5 too, as that stands for any tile.
    table.logic.SetMagicCard(tiles("5c"));
    table.expect({{"112233c 2233d 22b 3z", {}, "七对 4: WE W5"}});
}

}  // namespace tables::HNTDH
