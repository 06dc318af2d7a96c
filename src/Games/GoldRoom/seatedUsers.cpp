/*
 * Counts the known users who have a table and sit at it, if wanted only those in one state.
 */
#include "Games/GoldRoom/seatedUsers.h"

#include <algorithm>

#include "Common/GlobalDef.h"
#include "Shell/GlobalDataManager.h"

namespace tables {

int seatedUsers(std::optional<int> cbUserStatus) {
    const auto& users = GlobalDataManager::getInstance().users;
    return static_cast<int>(std::ranges::count_if(users, [cbUserStatus](const auto& entry) {
        const auto& user = entry.second;
        // Without a wanted state the user's own is compared with itself, which is true for each.
        return user.wTableID != EMPTY_TABLE && user.sits() &&
               user.cbUserStatus == cbUserStatus.value_or(user.cbUserStatus);
    }));
}

}  // namespace tables
