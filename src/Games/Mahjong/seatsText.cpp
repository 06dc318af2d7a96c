/*
 * Joins the chairs' direction words with 、 in the given order; three chairs read 三家 whichever they
 * are.
 */
#include "Games/Mahjong/seatsText.h"

#include "Games/Table/TableLogic.h"

namespace tables {

std::string seatsText(const TableLogic& table, const std::vector<int>& chairs) {
    std::string text;
    for (const int chair : chairs) {
        text += (text.empty() ? "" : "、") + table.GetDirectionText(table.bottomChair(), chair);
    }
    return chairs.size() == 3 ? "三家" : text;
}

}  // namespace tables
