#include <array>
#include <random>
#include <ranges>

#include "Common/GameKindDefine.h"
#include "Games/Mahjong/DODALogic.h"
#include "Samples.h"
#include "Shell/MahjongClickEventManager.h"
#include "Shell/WebRequest.h"

namespace tables {

// Whatever a server or a record file brings, no table may crash, hang or throw.

namespace {

class Chance {
  public:
    // --gtest_random_seed gives other rounds.
    explicit Chance(int seed)
        : random_(static_cast<unsigned>(seed) +
                  100'000U * static_cast<unsigned>(GTEST_FLAG_GET(random_seed))) {}

    int upTo(int most) { return std::uniform_int_distribution(0, most)(random_); }
    bool oneIn(int number) { return upTo(number - 1) == 0; }
    // Mostly what could be a chair, a tile, a claim or the upper half of a small number.
    std::uint8_t byte() {
        const int values[] = {0, 0, upTo(3), upTo(3), upTo(36), upTo(36), 1 << upTo(7), upTo(255)};
        return static_cast<std::uint8_t>(values[upTo(7)]);
    }
    Bytes bytes(int most) {
        Bytes all(static_cast<std::size_t>(upTo(oneIn(3) ? most : 20)));
        std::generate(all.begin(), all.end(), [this] { return byte(); });
        return all;
    }

  private:
    std::mt19937 random_;
};

void findButtons(SceneObject& object, std::vector<Ref<Button>>& buttons) {
    if (const auto button = object.get<Button>(); button && object.activeInHierarchy()) {
        buttons.push_back(button);
    }
    for (const auto& child : object.children()) {
        findButtons(*child, buttons);
    }
}

// A finger anywhere on the screen.
void touch(Chance& chance) {
    std::vector<Ref<Button>> buttons;
    findButtons(World::current().scene, buttons);
    if (!buttons.empty() && chance.oneIn(2)) {
        buttons[static_cast<std::size_t>(chance.upTo(static_cast<int>(buttons.size()) - 1))]->click();
        return;
    }
    auto& pointer = World::current().pointer;
    pointer.y = chance.upTo(720);
    pointer.held = chance.upTo(1);
    const int slot = chance.upTo(18);
    if (auto* game = MahjongClickEventManager::getInstance().currentGame) {
        game->OnMahjongPress(slot, pointer.held == 1);
        game->OnMahjongClick(slot);
        game->OnMahjongDoubleClick(slot);
    }
}

enum class Own { Seated, Standing, Unknown };

void seatUsers(Client& client, int seats, Own own) {
    client.seatUsers(seats);
    client.data.selfUserID = own == Own::Unknown ? 99 : 10;
    auto& first = *client.data.getUserByID(10);
    if (own == Own::Standing) {
        first.lastwChairID = std::exchange(first.wChairID, INVALID_CHAIR);
    }
    Client::game().onUserComeCallback(first);
}

// What only gold rooms are told.
void tell(GoldCallbacks& part, Chance& chance) {
    const int chair = chance.upTo(4);
    const BetTableData bet{"", chance.byte(), chance.upTo(12), chance.byte()};
    part.onUpdateSharesCallback(chair, chance.byte(), chance.upTo(3), chance.byte(), chance.byte());
    part.onUserRefreshCoinSuccessResult({chance.upTo(4), chance.byte(), chance.byte()});
    part.onUserGetWuYiInfo({{10000 + chance.upTo(9), chance.byte()}});
    part.onUserOpenRedPackageCallback(chance.byte());
    part.onUserRedPacketSuccessCallback(10, chance.byte(), chance.byte(), "");
    part.OnRevReqBetTableDataCallback(bet);
    part.OnRevReqBetUserDataCallback(bet);
    part.OnRevReqBetCheckCallback({chair, chance.oneIn(2), chance.byte()});
    part.onUserUpdateRecordToolCallback(World::current().clock() + chance.byte());
}

// Answers what was asked of the web service.
void reply(Client& client, Chance& chance) {
    for (const auto& request : client.heard("request")) {
        WebRequest::Fields fields;
        for (const auto* name :
             {"id", "Delay", "delay", "url", "number", "UB", "score", "RedNum", "task", "allowanceNumber"}) {
            if (chance.oneIn(2)) {
                fields[name] = chance.oneIn(4) ? "-x" : std::to_string(chance.byte());
            }
        }
        const std::vector list(static_cast<std::size_t>(chance.upTo(9)), fields);
        WebRequest::getInstance().onReply(split(request, ' ').at(1), {!chance.oneIn(4), "", fields, list});
    }
}

// The session knows it before the table does.
void changeStatus(User& user, Chance& chance) {
    const int chairs[] = {0, 1, 2, 3, INVALID_CHAIR};
    const int before = std::exchange(user.wChairID, chairs[chance.upTo(4)]);
    if (user.wChairID != before) {
        user.lastwChairID = before;
    }
    user.cbUserStatus = chance.upTo(7);
    Client::game().onUserStatusCallback(user.dwUserID, 0, user.wChairID, user.cbUserStatus);
}

void deliver(Client& client, Chance& chance) {
    auto& game = *client.session.currentGame;
    constexpr int longestMessage = 900;
    ZOzReader reader(chance.bytes(longestMessage));
    switch (chance.upTo(43)) {
        case 0:
            return game.onFrameGameSceneCallback(reader);
        case 1:
            return game.onOpenRoomFinishCallback(reader);
        case 2:
            return game.onOpenRoomDismissResultCallback(chance.oneIn(2) ? &reader : nullptr);
        case 3:
            return changeStatus(*client.data.getUserByID(10), chance);
        case 4:
            return game.onFrameUserChatCallback(chance.byte(), 10, std::to_string(chance.byte()));
        case 5:
            return game.onOpenRoomEnterCallbcak();
        case 6:
        case 7:
            return game.onGameEventCallback(100, reader);
        case 8:
            return game.onGoldRoom([&chance](GoldCallbacks& part) { tell(part, chance); });
        case 9:
            return reply(client, chance);
        case 10:
            return client.session.backToMainMenu();
        default:
            return game.onGameEventCallback(100 + chance.upTo(60), reader);
    }
}

void playAnything(int kind, int serverType, int seats, Own own) {
    constexpr int messages = 300;
    Client client;
    client.data.serverType = serverType;
    client.data.gameStatus = 101;
    client.data.roomData = RoomData{.wUserNum = seats};
    client.data.goldenServerInfo.emplace();
    Chance chance(kind * 100 + seats * 10 + static_cast<int>(own));
    for (int message = 0; message < messages; ++message) {
        // A message or a press may have left the table.
        if (!client.session.currentGame) {
            ASSERT_TRUE(ScriptSceneManager::getInstance().LoadTable(kind));
            seatUsers(client, seats, own);
        }
        deliver(client, chance);
        touch(chance);
        client.world.advance(chance.oneIn(4) ? chance.upTo(12) : 0.1);
    }
}

// By game kind.
class AllGames : public testing::TestWithParam<int> {};

std::vector<int> kinds() {
    const Client games;
    const auto entries = std::views::keys(games.data.gameLogics());
    return {entries.begin(), entries.end()};
}

INSTANTIATE_TEST_SUITE_P(, AllGames, testing::ValuesIn(kinds()), testing::PrintToStringParamName());

TEST_P(AllGames, LiveTablesTakeAnyMessage) {
    for (const int serverType : {SERVER_TYPE_ROOM, SERVER_TYPE_GOLDEN, SERVER_TYPE_RANK}) {
        for (const int seats : {2, 3, 4}) {
            for (const Own own : {Own::Seated, Own::Standing, Own::Unknown}) {
                SCOPED_TRACE(testing::Message() << "in a room of type " << serverType << ", " << seats
                                                << " seats, own user " << static_cast<int>(own));
                playAnything(GetParam(), serverType, seats, own);
            }
        }
    }
}

// A single tile waits for its like, whatever lies in the melds.
TEST_P(AllGames, HintsTakeAnyMelds) {
    constexpr int hands = 500;
    constexpr int neighbours = 9;
    Client client;
    ASSERT_TRUE(ScriptSceneManager::getInstance().LoadTable(GetParam()));
    const auto* table = dynamic_cast<DODALogic*>(client.session.currentGame);
    Chance chance(GetParam());
    for (int i = 0; table && i < hands; ++i) {
        const int lowest = 1 + chance.upTo(table->mahjong.MAX_INDEX() - neighbours);
        const auto tile = [&] { return lowest + chance.upTo(neighbours - 1); };
        HandInfo hand{.handCards = {tile()}, .cbOperateCards = {}};
        for (int meld = 0; meld < table->mahjong.handSlots / 3; ++meld) {
            hand.cbOperateCards.push_back({1 << chance.upTo(7), tile()});
        }
        for (const auto* part : table->mahjongParts()) {
            part->describeHand(hand);
        }
        table->game->huLogic->IsTingPai(hand);
        table->game->huLogic->GetHuData(hand, [](const auto&) {});
    }
    client.world.advance(1);
}

// Gives out one file, whatever is asked for.
class OneFile : public Connection {
  public:
    explicit OneFile(Bytes file) : file_(std::move(file)) {}

    void request(const std::string&, const std::vector<std::string>&, OnReply onReply) override {
        onReply({true, "file"});
    }
    void download(const std::string&, OnFile onFile) override { onFile(file_); }

  private:
    const Bytes file_;
};

// A whole round of the game, where the samples have one.
Bytes recordOf(int kind) {
    Bytes record;
    for (const auto& sample : std::filesystem::directory_iterator("samples")) {
        const auto name = sample.path().filename().string();
        if (name.ends_with("-rounds.txt")) {
            const SampleRecords rounds(name);
            const auto* game = GetKindInfoByKindID(rounds.records->playRecord()->header.baseInfo.wKindID);
            if (record.empty() || game->code == GetKindInfoByKindID(kind)->code) {
                record = rounds.records->file("round1").value();
            }
        }
    }
    return record;
}

void replay(int kind, const Bytes& file) {
    constexpr double longEnough = 150;
    Client client;
    client.world.set<Connection>(std::make_unique<OneFile>(file));
    client.data.playRecord = std::make_shared<PlayRecord>();
    client.data.playRecord->recordList = Slots<RecordEntry>(2);
    ASSERT_TRUE(ScriptSceneManager::getInstance().LoadReplay(kind));
    client.click("UI_RePlay/Next");
    client.world.advance(longEnough);
}

TEST_P(AllGames, ReplaysTakeAnyFile) {
    constexpr int brokenFiles = 60;
    constexpr std::size_t cut = 23;
    const int kind = GetParam();
    const auto whole = recordOf(kind);
    for (std::size_t size = 0; size < whole.size(); size += cut) {
        replay(kind, Bytes(whole.begin(), whole.begin() + static_cast<std::ptrdiff_t>(size)));
    }
    Chance chance(kind);
    for (int i = 0; i < brokenFiles; ++i) {
        auto broken = whole;
        for (int wrong = chance.upTo(30); wrong >= 0; --wrong) {
            broken[static_cast<std::size_t>(chance.upTo(static_cast<int>(whole.size()) - 1))] = chance.byte();
        }
        replay(kind, broken);
    }
}

// What the player does before the table is told anew leaves everything as it was.
TEST(LostConnection, NothingIsSentBetweenItsReturnAndTheScene) {
    const std::pair<std::string, std::string> touches[]{{"doda-reconnect.txt", "click Peng"},
                                                        {"ddz-gold.txt", "click ChuPai2"},
                                                        {"hagd-gold.txt", "click BuChu"},
                                                        {"hmcp-room.txt", "click Gang"}};
    for (const auto& [sample, touch] : touches) {
        std::stringstream text;
        text << std::ifstream("samples/" + sample).rdbuf();
        auto lines = text.str();
        const std::string back = "\nconnection on\n";
        lines.insert(lines.rfind(back) + back.size(), touch + "\n");
        EXPECT_EQ(play(sample, std::istringstream(lines)), play(sample));
    }
}

TEST(LostConnection, OnlyARunningRoundHasToBeToldAnew) {
    Client client;
    auto& session = client.session;
    const auto lose = [&session] {
        session.setConnected(false);
        session.setConnected(true);
    };
    const auto deal = [&client] { client.receive(101, "I:1 B:D2,0*19 I:1 T:0*3"); };
    client.openTable(QZ_DZZ_KIND_ID, 3);
    lose();
    EXPECT_TRUE(session.gameSocketMgr());
    deal();
    lose();
    EXPECT_FALSE(session.gameSocketMgr());
    deal();
    EXPECT_TRUE(session.gameSocketMgr());
    lose();
    ZOzReader freeTable;
    client.game().onFrameGameSceneCallback(freeTable);
    EXPECT_TRUE(session.gameSocketMgr());
}

}  // namespace

}  // namespace tables
