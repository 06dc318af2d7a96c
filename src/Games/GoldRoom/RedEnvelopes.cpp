/*
 * Offers red envelopes to grab, lists who has grabbed one and shows what the player got. A big win
 * adds a button, whose click asks the web service for the envelope; the amount in the reply is
 * queued for ReceiveRedEnvelopCoroutine. The number of an opened envelope goes into another queue,
 * from which RedPackageAnimCoroutine requests one list at a time, and scrollList moves through the
 * lines of the reply. Either queue has at most one coroutine at work, started only when none is
 * running.
 */
#include "Games/GoldRoom/RedEnvelopes.h"

#include <algorithm>

#include "Common/GameKindDefine.h"
#include "Games/GoldRoom/ReplyFields.h"
#include "Games/Table/SceneParts.h"
#include "Shell/ScriptHelper.h"
#include "Shell/UITipManager.h"

namespace tables {

static constexpr auto grabbers = "RedPackageList/Panel";
static constexpr auto envelopes = "UI_Game_Giftm_Broadcast/RedItemTran";
static const std::string gain = "UI_Game_Giftm_Broadcast/UITeXiao_JuZi";
// Seconds, shared by the hiding of the list, the gap between two requests and the scrolling, so
// that the three stay in step.
static constexpr double listTime = 8;

void RedEnvelopes::buildScene(SceneObject& panel) {
    auto& list = hidden(panel.add(grabbers, {0, 70, 0}));
    list.addComponent<Grid>(0, 28);
    list.addComponent<HideAfter>(listTime);
    panel.add(envelopes, {662, 130, 0}).addComponent<Grid>(0, 56);
    auto& gained = hidden(addSprite(panel, gain, {-400, 40, 0}, "toast", 260, 70));
    addLabel(gained, "Text", {}, "", 40);
}

RedEnvelopes::RedEnvelopes(UITable& screen) : screen_(screen) {
    auto& web = WebRequest::getInstance();
    web.AddCommand("get_red_pack_list", [this](const auto& reply) { OnGetRedPackListCallback(reply); });
    web.AddCommand("get_ReceiveRedEnvelops",
                   [this](const auto& reply) { OnGetReceiveRedEnvelopInfo(reply); });
}

void RedEnvelopes::onUserRedPacketSuccessCallback(std::uint32_t, int wKindID, int wRedID,
                                                  const std::string& szName) {
    const auto& rooms = GOlDEN_SERVER_INFOS();
    const auto room = rooms.find(wKindID);
    // A kind that has no known room is announced without a place.
    UIToast::Show("天降桔子！[FF0000FF]" + szName + "[FFFFFFFF]" +
                  (room == rooms.end() ? "" : "在" + room->second.name + "中") +
                  "赢了一把大牌！快来抢桔子红包啦！");
    addEnvelope(wRedID);
}

void RedEnvelopes::addEnvelope(int wRedID) {
    constexpr int places = 3;
    const auto row = screen_.scriptPanel.need(envelopes);
    // A fourth envelope pushes out the oldest, which stands first in the row.
    if (row->childCount() == places) {
        row->children().front()->destroy();
    }
    auto& envelope = addButton(*row, "RedItem", {}, "抢红包", 90, 48);
    ScriptHelper::AddClick(envelope.ref(), [row, wRedID, taken = envelope.ref()] {
        // The button goes at the click and not with the reply, so that one envelope can't be asked
        // for twice.
        taken->destroy();
        row->get<Grid>()->Reposition();
        WebRequest::getInstance().g_SendGetReceiveRedEnvelops(wRedID);
    });
    row->get<Grid>()->Reposition();
}

void RedEnvelopes::onUserOpenRedPackageCallback(int wRedID) {
    RedPackageId.push_back(wRedID);
    // A running coroutine finds the new number by itself, since it looks at the queue again after
    // each wait.
    if (!World::current().scheduler.running(lists_)) {
        lists_ = shown_.start(RedPackageAnimCoroutine());
    }
}

Coroutine RedEnvelopes::RedPackageAnimCoroutine() {
    while (!RedPackageId.empty()) {
        const int wRedID = RedPackageId.front();
        RedPackageId.pop_front();
        WebRequest::getInstance().g_SendGetRedPackList(wRedID);
        // The wait follows the last list as well, so that a number arriving meanwhile doesn't cut
        // that list short.
        co_await WaitForSeconds(listTime);
    }
}

void RedEnvelopes::OnGetRedPackListCallback(const WebRequest::Reply& reply) {
    const auto list = screen_.scriptPanel.need(grabbers);
    // The old scrolling has to stop before the lines are replaced, or it would go on switching the
    // new ones by its own count. A failed reply leaves the list empty.
    StopCoroutine(scroll_);
    list->destroyChildren();
    if (!reply.result) {
        return;
    }
    for (const auto& grab : reply.list) {
        const auto name = std::to_string(list->childCount() + 1);
        addLabel(list->add(name), "content", {},
                 "恭喜[F7D79E]" + textOf(grab, "UserName") + "[FFFFFFFF]抢到[49FFF9]" +
                     textOf(grab, "SendUserName") + "[FFFFFFFF]发放的[A6FF28]" +
                     std::to_string(numberOf(grab, "RedNum")) + "[FFFFFFFF]桔子",
                 22);
    }
    list->get<HideAfter>()->Show();
    scroll_ = shown_.start(scrollList());
}

// There is room for a few lines above the plays.
Coroutine RedEnvelopes::scrollList() {
    constexpr int lines = 3;
    const auto list = screen_.scriptPanel.need(grabbers);
    const int last = std::max(0, list->childCount() - lines);
    for (int first = 0; first <= last; ++first) {
        for (int row = 0; row < list->childCount(); ++row) {
            list->children()[row]->SetActive(row >= first && row < first + lines);
        }
        list->get<Grid>()->Reposition();
        co_await WaitForSeconds(listTime / (last + 1));
    }
}

void RedEnvelopes::OnGetReceiveRedEnvelopInfo(const WebRequest::Reply& reply) {
    if (!reply.result) {
        UIToast::Show("手慢了，红包已派完！");
        return;
    }
    // The amount stays a text, as it is only displayed; if the field is missing, a bare plus sign
    // appears.
    ReceiveRedEnvelopId.push_back(textOf(reply.fields, "RedNum"));
    if (!World::current().scheduler.running(grabs_)) {
        grabs_ = shown_.start(ReceiveRedEnvelopCoroutine());
    }
}

Coroutine RedEnvelopes::ReceiveRedEnvelopCoroutine() {
    while (!ReceiveRedEnvelopId.empty()) {
        screen_.write(gain + "/Text", "+" + ReceiveRedEnvelopId.front());
        ReceiveRedEnvelopId.pop_front();
        screen_.show(gain, true);
        UIToast::Show("恭喜您抢到红包,红包将以邮件形式发放到您的账户！");
        co_await WaitForSeconds(1);
        screen_.show(gain, false);
        // The pause with the sign hidden sets two gains in a row apart, even when they are equal.
        co_await WaitForSeconds(1);
    }
}

}  // namespace tables
