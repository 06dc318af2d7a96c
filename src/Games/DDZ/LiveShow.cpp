/*
 * Plays a live show beside the table and collects rewards while it runs. A press asks the web
 * service for the show's address, and the reply starts the player and the first reward request.
 * Each successful reward reply starts a countdown that sends the next request, so requests follow
 * one another until the show stops. gain_orange_ holds that countdown, and clearing it breaks the
 * chain.
 */
#include "Games/DDZ/LiveShow.h"

#include "Games/GoldRoom/ReplyFields.h"
#include "Games/Table/SceneParts.h"
#include "Shell/AVController.h"
#include "Shell/ScriptHelper.h"
#include "Shell/UITipManager.h"

namespace tables::DDZ {

// One button for each state: no show, a show with its picture, its sound alone.
static constexpr auto live = "CCAV/zhibo";
static constexpr auto video = "CCAV/video";
static constexpr auto audio = "CCAV/videodisplay";

void LiveShow::buildScene(SceneObject& panel) {
    constexpr Vector3 place{-662, -54, 0};
    // The three buttons lie in the same place, so showButton must leave only one of them visible.
    hidden(addButton(panel, live, place, "直播", 90, 48));
    hidden(addButton(panel, video, place, "仅声音", 90, 48));
    hidden(addButton(panel, audio, place, "关直播", 90, 48));
}

LiveShow::LiveShow(UITable& screen) : screen_(screen) {
    const auto& panel = screen.scriptPanel;
    ScriptHelper::AddClick(panel.getItem(live), [this] { OnClickLive(); });
    ScriptHelper::AddClick(panel.getItem(video), [this] { OnClickVideoMode(); });
    ScriptHelper::AddClick(panel.getItem(audio), [this] { OnClickAudioMode(); });
    auto& web = WebRequest::getInstance();
    web.AddCommand("live_show_get", [this](const auto& reply) { OnGetLiveInfoCallback(reply); });
    web.AddCommand("live_show_gain_orange",
                   [this](const auto& reply) { OnGetLiveGainOrangeCallback(reply); });
    showButton(live);
}

// The show belongs to the table.
LiveShow::~LiveShow() {
    // The player lives outside this part, so a running show would go on after the table is left if
    // it weren't stopped here.
    if (auto* player = World::current().find<AVController>(); player && player->isLiving()) {
        player->AVStop();
    }
}

void LiveShow::showButton(const std::string& shown) {
    for (const auto* button : {live, video, audio}) {
        screen_.show(button, button == shown);
    }
}

void LiveShow::OnClickLive() {
    if (!AVController::Instance().CheckLevel()) {
        UITipManager::ShowConfirm("系统版本过低，请更新到安卓5.0");
    } else {
        // The button doesn't change yet. That waits for OnGetLiveInfoCallback, which may find that
        // there is no show.
        WebRequest::getInstance().g_live_show_get();
    }
}

// Each caption names what the press does, not the present state: while picture and sound run the
// button reads "仅声音", and after this press "关直播".
void LiveShow::OnClickVideoMode() {
    AVController::Instance().AudioMode();
    showButton(audio);
}

void LiveShow::OnClickAudioMode() {
    AVController::Instance().AVStop();
    showButton(live);
}

void LiveShow::OnGetLiveInfoCallback(const WebRequest::Reply& reply) {
    if (!reply.result) {
        return;
    }
    // An empty list and an entry without an address both mean that no show is on.
    const auto url = reply.list.empty() ? "" : textOf(reply.list.front(), "url");
    if (url.empty()) {
        UIToast::Show("当前暂无直播");
        return;
    }
    AVController::Instance().AVStart(url);
    showButton(video);
    // A countdown left from an earlier show would send its own request beside the one below, and
    // two chains would run.
    gain_orange_.clear();
    WebRequest::getInstance().g_live_show_gain_orange();
}

void LiveShow::OnGetLiveGainOrangeCallback(const WebRequest::Reply& reply) {
    if (!reply.result) {
        return;
    }
    gain_orange_.clear();
    // Started even when the reply holds no reward, so that the chain goes on.
    gain_orange_.start(GainOrangeProcess(waitOf(reply.fields, "delay")));
    if (!reply.list.empty()) {
        UIToast::Show("恭喜获得直播奖励X" + textOf(reply.list.front(), "number") + "桔子");
    }
}

// The next reward, if the show still runs.
Coroutine LiveShow::GainOrangeProcess(double delay) {
    // Counted in steps of a second to notice a stopped show early. A delay of 2.5 waits three
    // seconds, as 2.5, 1.5 and 0.5 all pass the test.
    for (; delay > 0; --delay) {
        co_await WaitForSeconds(1);
        if (!AVController::Instance().isLiving()) {
            co_return;
        }
    }
    WebRequest::getInstance().g_live_show_gain_orange();
}

}  // namespace tables::DDZ
