#pragma once

#include <optional>

namespace tables {

// How many users sit at the table, all or those in this state.
int seatedUsers(std::optional<int> cbUserStatus = {});

}  // namespace tables
