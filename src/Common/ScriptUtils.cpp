/*
 * Small helpers for lists of numbers, where equal values may repeat, and the choice of the head
 * frame sprite.
 */
#include "Common/ScriptUtils.h"

#include <algorithm>

namespace tables {

bool contains(const std::vector<int>& list, int value) {
    return std::find(list.begin(), list.end(), value) != list.end();
}

int getSameNumCount(const std::vector<int>& list, int value) {
    return static_cast<int>(std::count(list.begin(), list.end(), value));
}

void removeOneNum(std::vector<int>& list, int value) {
    const auto found = std::find(list.begin(), list.end(), value);
    if (found != list.end()) {
        // Keeps the order of the rest; erasing at end() would be undefined.
        list.erase(found);
    }
}

void replaceOnNum(std::vector<int>& list, int value, int newValue) {
    const auto found = std::find(list.begin(), list.end(), value);
    if (found != list.end()) {
        *found = newValue;
    }
}

void removeList(std::vector<int>& list, const std::vector<int>& removed) {
    // Taking {1, 3} from {1, 1, 2} leaves {1, 2}. The two lists must be different objects, as
    // erasing would upset this loop.
    for (const int value : removed) {
        removeOneNum(list, value);
    }
}

std::string GetHeadFrameName(std::int64_t dwStockvalue) {
    constexpr std::int64_t UNIT = 100000;
    // The highest stock value of each frame, in units.
    constexpr int HIGHEST[] = {49, 99, 199, 349, 499, 649, 799, 999};
    int frame = 0;
    if (dwStockvalue >= UNIT) {
        // Each bound passed adds one: 9900000 exceeds only 49 units and gives frame 2, while
        // 9900001 also exceeds 99 and gives 3.
        frame = 1 + static_cast<int>(std::count_if(std::begin(HIGHEST), std::end(HIGHEST),
                                                   [&](int units) { return dwStockvalue > units * UNIT; }));
    }
    return "img_common_frame_character_vip_0" + std::to_string(frame);
}

}  // namespace tables
