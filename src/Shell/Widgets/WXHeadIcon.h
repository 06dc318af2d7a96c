#pragma once

#include <cstdint>
#include <string>

#include "Engine/Widgets.h"

namespace tables {

// The name of a built-in face, from 1; any other number gives the first.
const std::string& iconNames(int wFaceID);

// A player's own picture over the built-in face. Whoever draws the scene gets it by the user's number.
class WXHeadIcon : public Widget {
  public:
    std::string_view typeName() const override { return "WXHeadIcon"; }
    // The user whose picture is shown, or 0.
    std::uint32_t user = 0;

    void StartDownload(std::uint32_t dwUserID) { user = dwUserID; }
    void ClearTexture() { user = 0; }
};

}  // namespace tables
