/*
 * Fills the head widgets that several screens share: the face with the downloaded picture over it,
 * and the frame around it.
 */
#include "Games/Table/HeadPicture.h"

#include "Common/ScriptUtils.h"
#include "Games/Table/SceneParts.h"

namespace tables {

void showHead(Ref<Sprite> face, Ref<WXHeadIcon> picture, int wFaceID, std::uint32_t dwUserID) {
    constexpr int ownPicture = 100;
    face->spriteName = "img_character_" + iconNames(wFaceID);
    if (!picture) {
        return;
    }
    if (wFaceID == ownPicture) {
        picture->StartDownload(dwUserID);
    } else {
        // The widget may still hold the picture of the player shown before.
        picture->ClearTexture();
    }
}

void showHeadFrame(Ref<Sprite> frame, int dwNowVipType, std::int64_t dwStockvalue) {
    const bool vip = dwNowVipType == 2 || dwNowVipType == 4;
    frame->spriteName = vip ? GetHeadFrameName(dwStockvalue) : "img_common_frame_character_01";
    // The free-play badge is part of every frame, and not shown so far.
    auto& object = frame->object();
    // Repeated calls would otherwise pile up badges on the same frame.
    object.destroyChildren();
    // One above the frame's depth, so that the badge isn't drawn behind it.
    hidden(addSprite(object, "FreePlay", {25, 28.8, 0}, "VIP_Character_GoldenCard")).get<Sprite>()->depth =
        frame->depth + 1;
}

}  // namespace tables
