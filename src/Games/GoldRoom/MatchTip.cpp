/*
 * Shows the own player, once he is ready, how long he has waited and how many have joined.
 * UserStateChange shows or hides the tip by his own status, but refreshes the number of ready
 * players on anybody's change. Bet gives way to the tip and comes back with its end only in a gold
 * room.
 */
#include "Games/GoldRoom/MatchTip.h"

#include "Common/GlobalDef.h"
#include "Games/GoldRoom/seatedUsers.h"
#include "Games/Table/SceneParts.h"
#include "Shell/GameSocketBase.h"
#include "Shell/ScriptHelper.h"

namespace tables {

static constexpr auto tip = "Match_Tip";

void MatchTip::buildScene(SceneObject& panel) {
    auto& shown = hidden(addSprite(panel, tip, {0, 60, 0}, "toast", 420, 190));
    addLabel(shown, "Text1", {0, 55, 0});
    addLabel(shown, "Text2", {0, 10, 0});
    addButton(shown, "Cancel", {0, -50, 0}, "取消");
}

MatchTip::MatchTip(UITable& screen) : screen_(screen) {
    ScriptHelper::AddClick(screen.scriptPanel.getItem("Match_Tip/Cancel"),
                           [] { GameSocketBase::getInstance().quitRoom(); });
}

void MatchTip::UserStateChange(std::uint32_t dwUserID, int, int cbUserStatus) {
    const auto& data = GlobalDataManager::getInstance();
    if (dwUserID == data.getSelfUserID()) {
        if (cbUserStatus != US_READY) {
            HideMatchTipView();
        } else if (data.getOpenPlayCount() <= 0 && !shown()) {
            // Showing the tip again would start the seconds from 0, so one that already stands is
            // left running.
            ShowMatchTipView();
        }
    }
    RefreshTipView();
}

bool MatchTip::shown() const {
    return screen_.scriptPanel.need(tip)->activeSelf();
}

void MatchTip::ShowMatchTipView() {
    screen_.show(tip, true);
    screen_.show("Bet", false);
    // An older count would go on writing into the same text as the new one.
    time_.clear();
    time_.start(MatchTipIEnumerator());
}

void MatchTip::RefreshTipView() {
    // With two players ready at a table of four the text ends in 2/4.
    screen_.write("Match_Tip/Text2", "成功加入玩家：" + std::to_string(seatedUsers(US_READY)) + "/" +
                                         std::to_string(TableLogic::getInstance()->GAME_PLAYER));
}

void MatchTip::HideMatchTipView() {
    time_.clear();
    screen_.show(tip, false);
    screen_.show("Bet", GlobalDataManager::getInstance().isGoldenGame());
}

Coroutine MatchTip::MatchTipIEnumerator() {
    // The loop has no end of its own: it writes 0 at once, then counts up each second until time_
    // is cleared.
    for (int seconds = 0;; ++seconds) {
        screen_.write("Match_Tip/Text1", "匹配时间：" + std::to_string(seconds) + "秒");
        co_await WaitForSeconds(1);
    }
}

}  // namespace tables
