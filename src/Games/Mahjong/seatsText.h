#pragma once

#include <string>
#include <vector>

namespace tables {

class TableLogic;

// Where these chairs sit as the own player sees them, in the words of the score lines: 三家, 上家、对家,
// 下家.
std::string seatsText(const TableLogic& table, const std::vector<int>& chairs);

}  // namespace tables
