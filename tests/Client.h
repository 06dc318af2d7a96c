/*
 * Gives the tests a connected client in a world of its own, together with helpers to seat users,
 * open tables or replays, deliver messages and look at widgets. What the world puts out is
 * collected as lines in said, and the heard functions hand these over and empty the list. Seat
 * users or open a table before sending messages, because receive and game go to the current table.
 * BareTable is a table with empty hooks for tests of the common table logic alone.
 */
#pragma once

#include <gtest/gtest.h>

#include <algorithm>
#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "App/Games.h"
#include "App/MessageFields.h"
#include "App/ScriptConnection.h"
#include "App/ScriptWords.h"
#include "App/TableText.h"
#include "Common/GlobalDef.h"
#include "Engine/Widgets.h"
#include "Games/Table/TableLogic.h"
#include "Shell/GameSocketBase.h"
#include "Shell/ScriptPanel.h"
#include "Shell/ScriptSceneManager.h"

namespace tables {

using Lines = std::vector<std::string>;

// A connected client of user 11: what its table shows and says.
class Client {
  public:
    Client() {
        startLayer();
        data.selfUserID = 11;
        world.set<Connection>(std::make_unique<ScriptConnection>());
        session.setConnected(true);
        world.output.listen([this](const Event& event) {
            // An event without detail gets no trailing blank; "sent" with the detail "6" becomes
            // "sent 6".
            said.push_back(event.what + (event.detail.empty() ? "" : " ") + event.detail);
        });
    }

    // The users 10, 11 and so on sit on the chairs 0, 1 and so on.
    void seatUsers(int seats, int cbUserStatus = US_PLAYING) {
        // Chair 1 gets user 11, the own user, so at least two seats are needed for the client to
        // sit.
        for (int chair = 0; chair < seats; ++chair) {
            User user;
            user.dwUserID = static_cast<std::uint32_t>(10 + chair);
            user.wChairID = chair;
            user.cbUserStatus = cbUserStatus;
            user.szNickName = std::to_string(user.dwUserID);
            data.addUser(user);
        }
    }
    // With all seats taken.
    void openTable(int kind, int seats) {
        // A failed ASSERT leaves just this helper; the calling test runs on.
        ASSERT_TRUE(ScriptSceneManager::getInstance().LoadTable(kind));
        seatUsers(seats);
        // The table is loaded before the users exist, so their arrival is announced to it here.
        for (const auto& [id, user] : data.users) {
            game().onUserComeCallback(user);
        }
        heard();
    }
    // Watched by the samples' player of chair 0 or by somebody else; only a table connects.
    void openReplay(int kind, const std::shared_ptr<const RecordFolder>& records,
                    const std::shared_ptr<PlayRecord>& playRecord, std::uint32_t watcher = 1001) {
        data.selfUserID = watcher;
        data.playRecord = playRecord;
        ScriptConnection::current().records = records;
        session.setConnected(false);
        ASSERT_TRUE(ScriptSceneManager::getInstance().LoadReplay(kind));
    }
    static TableLogic& game() { return *TableLogic::getInstance(); }

    // Fields as in the scripts: "W:1 B:H10,S10".
    static ZOzReader body(const std::string& fields) {
        return ZOzReader(messageBody(split(fields, ' '), {}));
    }
    void receive(int message, const std::string& fields) {
        // Reading past the given fields fails the test; fields left unread go unnoticed.
        auto reader = body(fields);
        game().onGameEventCallback(message, reader);
        EXPECT_FALSE(reader.overrun()) << message;
    }

    static SceneObject& at(const std::string& path) {
        // Widgets known to widgetAt come first; other paths are looked up below the scene's "UI"
        // object.
        const auto widget = widgetAt(path);
        return widget ? *widget : *ScriptPanel(*World::current().scene.find("UI")).need(path);
    }
    // A widget inside a hidden parent does not count as shown.
    static bool shown(const std::string& path) { return at(path).activeInHierarchy(); }
    static std::string text(const std::string& path) { return at(path).get<Label>()->text; }
    static void click(const std::string& path) { at(path).get<Button>()->click(); }

    // What was said since the last look.
    Lines heard() { return std::exchange(said, {}); }
    Lines heardAfter(double seconds) {
        world.advance(seconds);
        return heard();
    }
    // Only this of it: "sent", "session", "request".
    Lines heard(const std::string& what) {
        auto lines = heard();
        // The added blank makes the whole first word match. The lines filtered out are lost too,
        // since heard() has already emptied the list.
        std::erase_if(lines, [&what](const auto& line) { return !line.starts_with(what + " "); });
        return lines;
    }
    // Counts equal lines without clearing them, unlike heard.
    auto count(const std::string& line) const { return std::ranges::count(said, line); }

    // Declared before world and so destroyed after it: the listener writes into this list for as
    // long as the world lives.
    Lines said;
    World world;
    const World::Scope scope{world};
    GlobalDataManager& data = GlobalDataManager::getInstance();
    GameSocketBase& session = GameSocketBase::getInstance();
};

// A table without a game.
class BareTable : public TableLogic {
  public:
    using TableLogic::closeRound;
    using TableLogic::openRound;
    using TableLogic::TableLogic;
    void closeSettlement() override {}

  protected:
    void InitObj() override {}
    // Opens the round and leaves the message unread.
    void restore(ZOzReader&) override { openRound(); }
    void clearTable() override {}
};

}  // namespace tables
