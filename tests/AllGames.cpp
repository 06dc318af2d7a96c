#include <gtest/gtest.h>

#include <filesystem>

#include "App/Games.h"
#include "App/RecordFolder.h"
#include "App/RecordWriter.h"
#include "Common/GameKindDefine.h"
#include "Engine/Widgets.h"
#include "Shell/Connection.h"
#include "Shell/GameSocketBase.h"
#include "Shell/MahjongClickEventManager.h"
#include "Shell/ScriptSceneManager.h"
#include "Shell/WebRequest.h"

// Whatever a server or a record file brings, no table may crash, hang or throw.

namespace {

class Chance {
  public:
    explicit Chance(int seed) : random_(static_cast<unsigned>(seed)) {}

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

void seatUsers(int seats, Own own) {
    auto& data = GlobalDataManager::getInstance();
    for (int chair = 0; chair < seats; ++chair) {
        User user;
        user.dwUserID = static_cast<std::uint32_t>(10 + chair);
        user.wChairID = chair;
        data.addUser(user);
    }
    data.selfUserID = own == Own::Unknown ? 99 : 10;
    if (own == Own::Standing) {
        auto& self = *data.getUserByID(10);
        self.lastwChairID = std::exchange(self.wChairID, 65535);
    }
    if (auto* game = GameSocketBase::getInstance().currentGame) {
        game->onUserComeCallback(*data.getUserByID(10));
    }
}

void deliver(GameLogic& game, Chance& chance) {
    constexpr int longestMessage = 900;
    ZOzReader reader(chance.bytes(longestMessage));
    switch (chance.upTo(40)) {
        case 0:
            return game.onFrameGameSceneCallback(reader);
        case 1:
            return game.onOpenRoomFinishCallback(reader);
        case 2:
            return game.onOpenRoomDismissResultCallback(chance.oneIn(2) ? &reader : nullptr);
        case 3:
            return game.onUserStatusCallback(10, 0, chance.upTo(5), chance.upTo(7));
        case 4:
            return game.onFrameUserChatCallback(chance.byte(), 10, std::to_string(chance.byte()));
        case 5:
            return game.onOpenRoomEnterCallbcak();
        case 6:
        case 7:
            return game.onGameEventCallback(100, reader);
        default:
            return game.onGameEventCallback(100 + chance.upTo(60), reader);
    }
}

TEST(AllGames, LiveTablesTakeAnyMessage) {
    constexpr int messages = 800;
    World games;
    startLayer();
    for (const auto& [kind, entry] : GlobalDataManager::getInstance().gameLogics()) {
        for (const int seats : {2, 3, 4}) {
            for (const Own own : {Own::Seated, Own::Standing, Own::Unknown}) {
                SCOPED_TRACE(testing::Message() << "kind " << kind << ", " << seats << " seats, own user "
                                                << static_cast<int>(own));
                World world;
                const World::Scope scope(world);
                startLayer();
                auto& data = GlobalDataManager::getInstance();
                data.serverType = 128;
                data.gameStatus = 101;
                data.roomData.emplace().wUserNum = seats;
                Chance chance(kind * 100 + seats * 10 + static_cast<int>(own));
                for (int message = 0; message < messages; ++message) {
                    auto* game = GameSocketBase::getInstance().currentGame;
                    if (!game) {
                        ASSERT_TRUE(ScriptSceneManager::getInstance().LoadTable(kind));
                        seatUsers(seats, own);
                        continue;
                    }
                    deliver(*game, chance);
                    touch(chance);
                    world.advance(chance.oneIn(4) ? chance.upTo(12) : 0.1);
                }
            }
        }
    }
}

// Gives out one file, whatever is asked for.
class OneFile : public Connection {
  public:
    Bytes file;

    void request(const std::string& command, const std::vector<std::string>&) override {
        WebRequest::getInstance().onReply(command, {true, "file"});
    }
    void download(const std::string&, OnFile onFile) override { onFile(file); }
};

// A whole round of the game, where the samples have one.
Bytes recordOf(int kind) {
    const auto folder = std::filesystem::path(testing::TempDir()) / "AllGames";
    Bytes record;
    for (const auto& sample : std::filesystem::directory_iterator(SOURCE_DIR "/samples")) {
        if (sample.path().filename().string().ends_with("-rounds.txt")) {
            writeRecords(sample.path(), folder);
            const RecordFolder rounds(folder);
            const auto* game = GetKindInfoByKindID(rounds.playRecord()->header.baseInfo.wKindID);
            if (record.empty() || game->code == GetKindInfoByKindID(kind)->code) {
                record = rounds.file("round1").value();
            }
        }
    }
    std::filesystem::remove_all(folder);
    return record;
}

void replay(int kind, const Bytes& file) {
    constexpr double longEnough = 150;
    World world;
    const World::Scope scope(world);
    startLayer();
    world.set<Connection>(std::make_unique<OneFile>());
    static_cast<OneFile&>(*Connection::current()).file = file;
    auto& record = GlobalDataManager::getInstance().playRecord;
    record = std::make_shared<PlayRecord>();
    record->recordList = Slots<RecordEntry>(2);
    ASSERT_TRUE(ScriptSceneManager::getInstance().LoadReplay(kind));
    ScriptSceneManager::getInstance().panel()->need<Button>("UI_RePlay/Next")->click();
    world.advance(longEnough);
}

TEST(AllGames, ReplaysTakeAnyFile) {
    constexpr int brokenFiles = 60;
    constexpr std::size_t cut = 23;
    World games;
    startLayer();
    for (const auto& [kind, entry] : GlobalDataManager::getInstance().gameLogicRecords()) {
        SCOPED_TRACE(testing::Message() << "kind " << kind);
        const auto whole = recordOf(kind);
        for (std::size_t size = 0; size < whole.size(); size += cut) {
            replay(kind, Bytes(whole.begin(), whole.begin() + static_cast<std::ptrdiff_t>(size)));
        }
        Chance chance(kind);
        for (int i = 0; i < brokenFiles; ++i) {
            auto broken = whole;
            for (int wrong = chance.upTo(30); wrong >= 0; --wrong) {
                broken[static_cast<std::size_t>(chance.upTo(static_cast<int>(whole.size()) - 1))] =
                    chance.byte();
            }
            replay(kind, broken);
        }
    }
}

}  // namespace
