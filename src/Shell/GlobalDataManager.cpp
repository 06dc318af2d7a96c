/*
 * Looks up the users at the table, by ID in the map or by chair in a scan, and changes the own
 * chair and the room's round count. A missing user gives null or INVALID_CHAIR, and a missing user
 * or room leaves the data unchanged.
 */
#include "Shell/GlobalDataManager.h"

namespace tables {

int GlobalDataManager::getSelfChair() const {
    const auto* self = getSelfUser();
    return self && self->sits() ? self->wChairID : INVALID_CHAIR;
}

void GlobalDataManager::setSelfChair(int chair) {
    if (auto* self = getUserByID(selfUserID)) {
        self->wChairID = chair;
    }
}

const User* GlobalDataManager::getUserByID(std::uint32_t id) const {
    const auto found = users.find(id);
    return found == users.end() ? nullptr : &found->second;
}

User* GlobalDataManager::getUserByID(std::uint32_t id) {
    const auto found = users.find(id);
    return found == users.end() ? nullptr : &found->second;
}

User* GlobalDataManager::getUserByChair(int chair) {
    for (auto& [id, user] : users) {
        // An onlooker may carry the same chair number; sits() keeps him from being returned in the
        // player's place.
        if (user.wChairID == chair && user.sits()) {
            return &user;
        }
    }
    return nullptr;
}

// setOpenPlayCount passes a difference, so rounds may be negative: going from 5 to 3 adds -2.
void GlobalDataManager::addOpenPlayCount(int rounds) {
    if (roomData) {
        roomData->wPlayCount += rounds;
    }
}

}  // namespace tables
