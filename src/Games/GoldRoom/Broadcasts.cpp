/*
 * Runs the news strip and the task badge from web replies. Each news reply starts a coroutine that
 * shows its messages one after another and then asks for the next batch, so the requests form a
 * chain that ask() begins. The badge is asked for in ask() and again when a new round closes the
 * task panel. curMessageId carries the last id received into the next request.
 */
#include "Games/GoldRoom/Broadcasts.h"

#include "Games/GoldRoom/ReplyFields.h"
#include "Games/Table/SceneParts.h"
#include "Shell/ScriptHelper.h"
#include "Shell/UIGameMsg.h"

namespace tables {

// Panels of the app. They stand in the scene while they are open.
static constexpr auto taskPanel = "UITask";
static constexpr auto goldenTaskPanel = "UIGoldenTask";

static bool isOpen(const std::string& name) {
    const auto panel = World::current().scene.find(name);
    // A panel that is in the scene but inactive counts as closed.
    return panel && panel->activeSelf();
}

// Takes no second tap for a moment.
static void openPanel(const Ref<Button>& button, const std::string& name) {
    World::current().output.say("panel", name);
    button->rest(1);
}

void Broadcasts::buildScene(SceneObject& panel, bool goldPanel) {
    auto& tasks = hidden(addButton(panel, "taskBtn", {-662, 62, 0}, "任务", 90, 48));
    hidden(addSprite(tasks, "XuanZhong", {}, "img_common_frame_character", 96, 54));
    auto& mark = hidden(addSprite(tasks, "red_point", {42, 20, 0}, "toast", 30, 30));
    addLabel(mark, "Text", {}, "", 18);
    if (goldPanel) {
        hidden(addButton(panel, "pingpai", {-662, 4, 0}, "桔子", 90, 48));
    }
}

Broadcasts::Broadcasts(UITable& screen, int retry) : screen_(screen), retry_(retry) {
    for (const auto& [path, name] : {std::pair{"taskBtn", taskPanel}, {"pingpai", "UI_GoldenPanel"}}) {
        // The scene may have been built without the gold panel's button. It is then skipped, so
        // one constructor serves both kinds of scene.
        if (const auto button = screen.scriptPanel.getItem<Button>(path)) {
            screen.show(path, GlobalDataManager::getInstance().isGoldenGame());
            ScriptHelper::AddClick(button->object().ref(),
                                   [button, name = name] { openPanel(button, name); });
        }
    }
    auto& web = WebRequest::getInstance();
    // The handlers are in place before ask() sends the first requests.
    web.AddCommand("get_game_message", [this](const auto& reply) { OnGetGameMessageCallback(reply); });
    web.AddCommand("get_redpoint1", [this](const auto& reply) { OnRedPointDataCallback(reply); });
    ask();
}

void Broadcasts::ask() {
    WebRequest::getInstance().g_SendGetGameMessage(curMessageId);
    WebRequest::getInstance().g_sendGetGameRedPointGuideDate();
}

// The deal closes the tasks, some of which may be done by now.
void Broadcasts::onRoundStart() {
    if (isOpen(taskPanel)) {
        World::current().scene.find(taskPanel)->destroy();
        WebRequest::getInstance().g_sendGetGameRedPointGuideDate();
    }
}

void Broadcasts::ResetAll() {
    UIGameMsg::CloseTween();
}

void Broadcasts::OnGetGameMessageCallback(const WebRequest::Reply& reply) {
    if (reply.result) {
        // A failed reply changes nothing. Otherwise the id is stored first, because the coroutine
        // started below sends it with the next request.
        curMessageId = static_cast<int>(numberOf(reply.fields, "id"));
        // Ends the batch that is still running. Without this, two coroutines would write to the
        // strip in turn and each would go on asking for more.
        news_.clear();
        UIGameMsg::CloseTween();
        news_.start(dealGameMsg(reply.list));
    }
}

// Takes the list by value, as the coroutine goes on long after the reply that it came from is
// gone.
Coroutine Broadcasts::dealGameMsg(std::vector<WebRequest::Fields> news) {
    constexpr double closing = 1;
    for (const auto& message : news) {
        // Checked before each message and once a second after that. A message already on the strip
        // isn't interrupted by the panel.
        while (isOpen(goldenTaskPanel)) {
            co_await WaitForSeconds(1);
        }
        UIGameMsg::Show(textOf(message, "Content"));
        // The closing second is part of the message's time: a wait of 10 is split into 9 before
        // ShowTween and 1 after it.
        co_await WaitForSeconds(waitOf(message, "Delay") - closing);
        UIGameMsg::ShowTween();
        co_await WaitForSeconds(closing);
    }
    // Messages space out the requests by their own waits. An empty batch has none, so without this
    // pause it would ask again at once.
    if (news.empty()) {
        co_await WaitForSeconds(retry_);
    }
    WebRequest::getInstance().g_SendGetGameMessage(curMessageId);
}

void Broadcasts::OnRedPointDataCallback(const WebRequest::Reply& reply) {
    if (reply.result) {
        // The badge is the sum of both numbers: 2 tasks and 1 daily answer show 3. At 0 the badge
        // and the frame disappear.
        const auto open = numberOf(reply.fields, "task") + numberOf(reply.fields, "everydayanswer");
        screen_.write("taskBtn/red_point/Text", std::to_string(open));
        screen_.show("taskBtn/red_point", open > 0);
        screen_.show("taskBtn/XuanZhong", open > 0);
    }
}

}  // namespace tables
