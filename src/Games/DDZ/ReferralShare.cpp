#include "Games/DDZ/ReferralShare.h"

#include "Common/ACommonFunc.h"
#include "Common/GlobalDef.h"
#include "Games/Table/SceneParts.h"
#include "Shell/ScriptHelper.h"
#include "Shell/ScriptShareSDKManager.h"

static const std::string root = "UI_Settlement/";

void ReferralShare::buildScene(SceneObject& settlement) {
    hidden(addButton(settlement, "Anim2/ShareBtn", {-232, -36, 0}, "分享"));
    auto& choices = addSprite(hidden(settlement.add("Share")), "frame", {}, "panel", 460, 200);
    addButton(choices, "wechat", {-105, 0, 0}, "好友", 170);
    addButton(choices, "moment", {105, 0, 0}, "朋友圈", 170);
}

ReferralShare::ReferralShare(UITable& screen) : screen_(screen) {
    const auto& panel = screen.scriptPanel;
    screen.show(root + "Anim2/ShareBtn", true);
    ScriptHelper::AddClick(panel.getItem(root + "Anim2/ShareBtn"),
                           [this] { screen_.show(root + "Share", true); });
    ScriptHelper::AddClick(panel.getItem(root + "Share/frame/wechat"), [this] { share(false); });
    ScriptHelper::AddClick(panel.getItem(root + "Share/frame/moment"), [this] { share(true); });
}

static std::string referralLink(bool moments) {
    const auto& phone = GlobalDataManager::getInstance().userAccount.phone;
    return DOWNLOAD_SERVER_URL(environmentServiceSettings()) +
           "?platform=mahjong&source=app&shareSource=" + (moments ? "circle_friends" : "wechat_friend") +
           "&refereePhone=" + encodeBase64(phone) + "&registerWay=game#/";
}

void ReferralShare::share(bool moments) {
    screen_.show(root + "Share", false);
    waiting_.clear();
    waiting_.start(WaitShare(moments));
}

// The choice is off the screen before the platform's dialog comes.
Coroutine ReferralShare::WaitShare(bool moments) {
    co_await WaitForSeconds(0.2);
    ScriptShareSDKManager::shareTextTexture(moments, referralLink(moments));
}
