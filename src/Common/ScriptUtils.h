#pragma once

#include <cstdint>
#include <string>
#include <vector>

namespace tables {

bool contains(const std::vector<int>& list, int value);
int getSameNumCount(const std::vector<int>& list, int value);

// These two change the first element equal to the value, if there is one.
void removeOneNum(std::vector<int>& list, int value);
void replaceOnNum(std::vector<int>& list, int value, int newValue);

// Removes one occurrence for each element of `removed`.
void removeList(std::vector<int>& list, const std::vector<int>& removed);

// The sprite of the VIP head frame for a user's stock value.
std::string GetHeadFrameName(std::int64_t dwStockvalue);

}  // namespace tables
