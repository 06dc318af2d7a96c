#pragma once

#include <cstdint>
#include <string>

#include "Engine/Widgets.h"
#include "Shell/Widgets/WXHeadIcon.h"

namespace tables {

// A player's head on any screen: the built-in face, over it the player's own picture where the face id says
// so.
void showHead(Ref<Sprite> face, Ref<WXHeadIcon> picture, int wFaceID, std::uint32_t dwUserID);

// The frame around it, by VIP type and stock value.
void showHeadFrame(Ref<Sprite> frame, int dwNowVipType, std::int64_t dwStockvalue);

// A player without a name goes by the user id.
template <class Player>
std::string shownName(const Player& player) {
    const bool nameless = player.szNickName.empty() && player.dwUserID != 0;
    return nameless ? std::to_string(player.dwUserID) : player.szNickName;
}

}  // namespace tables
