/*
 * Lets the player share a referral link from the settlement. The button there opens a small popup
 * with two choices, a chat or Moments, and either one closes the popup and hands the link to the
 * platform's share dialog a moment later. Both ways use the same link apart from the field that
 * names its source.
 */
#include "Games/DDZ/ReferralShare.h"

#include "Common/ACommonFunc.h"
#include "Common/GlobalDef.h"
#include "Games/GoldRoom/addPopup.h"
#include "Games/Table/SceneParts.h"
#include "Shell/ScriptHelper.h"
#include "Shell/ScriptShareSDKManager.h"

namespace tables::DDZ {

static const std::string root = "UI_Settlement/";

void ReferralShare::buildScene(SceneObject& settlement) {
    hidden(addButton(settlement, "Anim2/ShareBtn", {-232, -36, 0}, "分享"));
    auto& choices = addPopup(settlement, "Share/frame", 460, 220);
    addButton(choices, "wechat", {-105, -25, 0}, "好友", 170);
    addButton(choices, "moment", {105, -25, 0}, "朋友圈", 170);
}

ReferralShare::ReferralShare(UITable& screen) : screen_(screen) {
    const auto& panel = screen.scriptPanel;
    // Built hidden, so the button appears only at tables that have this part.
    screen.show(root + "Anim2/ShareBtn", true);
    ScriptHelper::AddClick(panel.getItem(root + "Anim2/ShareBtn"),
                           [this] { screen_.show(root + "Share", true); });
    ScriptHelper::AddClick(panel.getItem(root + "Share/frame/wechat"), [this] { WaitShare(false); });
    ScriptHelper::AddClick(panel.getItem(root + "Share/frame/moment"), [this] { WaitShare(true); });
}

// Built anew for each share from the account's current phone, by which the new player is tied to
// the one who shared.
static std::string referralLink(bool moments) {
    const auto& phone = GlobalDataManager::getInstance().userAccount.phone;
    return DOWNLOAD_SERVER_URL(serviceSettings()) +
           "?platform=mahjong&source=app&shareSource=" + (moments ? "circle_friends" : "wechat_friend") +
           "&refereePhone=" + encodeBase64(phone) + "&registerWay=game#/";
}

// The choice is off the screen before the platform's dialog comes.
void ReferralShare::WaitShare(bool moments) {
    screen_.show(root + "Share", false);
    // Captures only the choice and not this part, so it can still run if the table is left within
    // the 0.2 seconds.
    World::current().scheduler.after(
        0.2, [moments] { ScriptShareSDKManager::shareTextTexture(moments, referralLink(moments)); });
}

}  // namespace tables::DDZ
