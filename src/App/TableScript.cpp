#include "App/TableScript.h"

#include <algorithm>
#include <charconv>
#include <fstream>
#include <iomanip>
#include <limits>
#include <map>
#include <memory>
#include <sstream>
#include <utility>

#include "App/RecordFolder.h"
#include "Engine/Widgets.h"
#include "Shell/Connection.h"
#include "Shell/GameSocketBase.h"
#include "Shell/GlobalDataManager.h"
#include "Shell/MahjongClickEventManager.h"
#include "Shell/ScriptSceneManager.h"
#include "Shell/Table/MahjongCardController.h"
#include "Shell/Table/MahjongSeaController.h"
#include "Shell/Table/TileWidgets.h"
#include "Shell/WebRequest.h"
#include "Shell/Widgets/UIMJHuTip.h"

namespace {

constexpr double frame = 1.0 / 60;
constexpr double runPatience = 600;
constexpr double longest = 1e6;
constexpr int dragFrames = 6;

// A word that isn't what its command expects.
struct Unexpected {};

std::int64_t whole(const std::string& text, std::int64_t low, std::int64_t high) {
    std::int64_t value = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
    if (error != std::errc() || end != text.data() + text.size() || value < low || value > high) {
        throw Unexpected();
    }
    return value;
}

int number(const std::string& text, int low = 0, int high = 65535) {
    return static_cast<int>(whole(text, low, high));
}

std::uint32_t id(const std::string& text) {
    return static_cast<std::uint32_t>(whole(text, 0, std::numeric_limits<std::uint32_t>::max()));
}

double real(const std::string& text, double low, double high) {
    double value = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
    if (error != std::errc() || end != text.data() + text.size() || !(value >= low && value <= high)) {
        throw Unexpected();
    }
    return value;
}

// The other end of the table's connection: keeps what is sent, and answers requests for records from files.
class ScriptConnection : public Connection {
  public:
    std::map<int, Bytes> sent;  // by message, since it was last awaited
    std::shared_ptr<const RecordFolder> records;
    std::map<std::string, double> voices;  // seconds by address

    void send(int /*main*/, int sub, const Bytes& body) override { sent[sub] = body; }

    void request(const std::string& command, const std::vector<std::string>& arguments) override {
        if (command == "getReplayData" && !arguments.empty()) {
            const bool found = records && records->file(arguments.front());
            World::current().scheduler.nextFrame([reply = WebRequest::Reply{found, arguments.front()}] {
                WebRequest::getInstance().onReply("getReplayData", reply);
            });
        }
    }

    void download(const std::string& url, OnFile onFile) override {
        World::current().scheduler.nextFrame(
            [onFile, bytes = records ? records->file(url) : std::nullopt] { onFile(bytes); });
    }

    void downloadAudio(const std::string& url, OnAudio onAudio) override {
        const auto voice = voices.find(url);
        onAudio(voice == voices.end() ? std::nullopt : std::optional(voice->second));
    }
};

ScriptConnection& connection() {
    return static_cast<ScriptConnection&>(*Connection::current());
}

// The fields of messages.

struct Width {
    char letter;
    std::int64_t low;
    std::int64_t high;
    void (*write)(ZOzWriter& writer, std::int64_t value);
};

template <class T>
constexpr std::int64_t lowest = std::numeric_limits<T>::min();
template <class T>
constexpr std::int64_t highest = std::numeric_limits<T>::max();

constexpr Width widths[] = {
    {'B', 0, 255, [](ZOzWriter& writer, std::int64_t value) { writer.writeByte(static_cast<int>(value)); }},
    {'T', 0, 1, [](ZOzWriter& writer, std::int64_t value) { writer.writeBoolean(value != 0); }},
    {'W', 0, 65535,
     [](ZOzWriter& writer, std::int64_t value) { writer.writeUShort(static_cast<int>(value)); }},
    {'w', lowest<std::int16_t>, highest<std::int16_t>,
     [](ZOzWriter& writer, std::int64_t value) { writer.writeUShort(static_cast<int>(value)); }},
    {'I', lowest<std::int32_t>, highest<std::int32_t>,
     [](ZOzWriter& writer, std::int64_t value) { writer.writeInt(static_cast<int>(value)); }},
    {'D', 0, highest<std::uint32_t>,
     [](ZOzWriter& writer, std::int64_t value) { writer.writeUInt(static_cast<std::uint32_t>(value)); }},
    {'L', lowest<std::int64_t>, highest<std::int64_t>,
     [](ZOzWriter& writer, std::int64_t value) { writer.writeLong(value); }},
};

// A value, or with $2 the second byte of the message awaited last. Without a message it only checks the text.
std::int64_t fieldValue(const std::string& text, const Width& width, const Bytes* message) {
    if (!text.starts_with('$')) {
        return whole(text, width.low, width.high);
    }
    const auto byte = static_cast<std::size_t>(number(text.substr(1), 1));
    if (message && byte > message->size()) {
        throw std::runtime_error("the awaited message has no byte " + text);
    }
    return message ? (*message)[byte - 1] : 0;
}

Bytes body(const std::vector<std::string>& fields, const Bytes* message) {
    ZOzWriter writer;
    for (const auto& field : fields) {
        const auto colon = field.find(':');
        if (colon == field.npos) {
            throw Unexpected();
        }
        const auto kind = field.substr(0, colon);
        std::istringstream values(field.substr(colon + 1));
        if (kind.starts_with('S')) {
            writer.writeGString(values.str(), number(kind.substr(1), 1));
            continue;
        }
        const auto* width =
            std::ranges::find(widths, kind, [](const Width& known) { return std::string(1, known.letter); });
        if (width == std::end(widths)) {
            throw Unexpected();
        }
        for (std::string value; std::getline(values, value, ',');) {
            width->write(writer, fieldValue(value, *width, message));
        }
    }
    return writer.bytes();
}

// Values by name, as in chair=0.

template <class T>
using Names = std::map<std::string, void (*)(T& target, const std::string& value)>;

template <class T>
T assign(T target, const std::vector<std::string>& words, const Names<T>& names) {
    for (const auto& word : words) {
        const auto equals = std::min(word.find('='), word.size());
        const auto found = names.find(word.substr(0, equals));
        if (found == names.end()) {
            throw Unexpected();
        }
        found->second(target, word.substr(std::min(equals + 1, word.size())));
    }
    return target;
}

struct Room {
    int serverType = 128;
    RoomData data;
    GoldenServerInfo gold;
};

const Names<Room> roomNames = {
    {"number", [](Room& room, const std::string& value) { room.data.password = id(value); }},
    {"rounds", [](Room& room, const std::string& value) { room.data.wTotalPlayNum = number(value); }},
    {"played", [](Room& room, const std::string& value) { room.data.wPlayCount = number(value); }},
    {"seats", [](Room& room, const std::string& value) { room.data.wUserNum = number(value, 2, 4); }},
    {"owner", [](Room& room, const std::string& value) { room.data.nOwnerID = id(value); }},
    {"gameset", [](Room& room, const std::string& value) { room.data.dwGameSet = id(value); }},
    {"roomset", [](Room& room, const std::string& value) { room.data.dwRoomSet = id(value); }},
    {"gold",
     [](Room& room, const std::string& value) {
         room.serverType = 2;
         room.gold.name = value;
     }},
    {"base", [](Room& room, const std::string& value) { room.gold.difen = number(value, 0, highest<int>); }},
    {"type", [](Room& room, const std::string& value) { room.data.RoomType = number(value); }},
    {"rank", [](Room& room, const std::string&) { room.serverType = 16; }},
};

const Names<User> userNames = {
    {"id", [](User& user, const std::string& value) { user.dwUserID = id(value); }},
    {"chair", [](User& user, const std::string& value) { user.wChairID = number(value); }},
    {"name", [](User& user, const std::string& value) { user.szNickName = value; }},
    {"gender", [](User& user, const std::string& value) { user.cbGender = number(value, 0, 255); }},
    {"face", [](User& user, const std::string& value) { user.wFaceID = number(value); }},
    {"score",
     [](User& user, const std::string& value) {
         user.lScore = whole(value, lowest<std::int64_t>, highest<std::int64_t>);
     }},
    {"status", [](User& user, const std::string& value) { user.cbUserStatus = number(value, 0, 255); }},
};

// A status line names the same things.
const Names<User> statusNames = {{"chair", userNames.at("chair")}, {"state", userNames.at("status")}};

GlobalDataManager& data() {
    return GlobalDataManager::getInstance();
}

GameLogic& game() {
    if (auto* current = GameSocketBase::getInstance().currentGame) {
        return *current;
    }
    throw std::runtime_error("no table is open");
}

User& userAt(std::uint32_t userID) {
    if (auto* user = data().getUserByID(userID)) {
        return *user;
    }
    throw std::runtime_error("there is no user " + std::to_string(userID));
}

void seatUser(const std::vector<std::string>& words) {
    const auto userID = assign(User(), words, userNames).dwUserID;
    User& user = data().users[userID];
    user = assign(user, words, userNames);
    if (auto* table = GameSocketBase::getInstance().currentGame) {
        table->onUserComeCallback(user);
    }
}

void changeStatus(std::uint32_t userID, const std::vector<std::string>& words) {
    User& user = userAt(userID);
    const int before = user.wChairID;
    user = assign(user, words, statusNames);
    if (user.wChairID != before) {
        user.lastwChairID = before;
    }
    game().onUserStatusCallback(userID, user.wTableID, user.wChairID, user.cbUserStatus);
}

// The table's entry empties the session's users; the server then names them again.
void openTable(int kind) {
    const auto seated = data().users;
    ScriptSceneManager::getInstance().LoadTable(kind);
    data().users = seated;
    for (const auto& [userID, user] : seated) {
        game().onUserComeCallback(user);
    }
}

void openReplay(int kind, const std::shared_ptr<const RecordFolder>& records) {
    connection().records = records;
    data().playRecord = records->playRecord();
    ScriptSceneManager::getInstance().LoadReplay(kind);
}

// The finger on the own hand.

template <class T>
T* find(SceneObject& object, const std::function<bool(const T&)>& fits) {
    if (const auto found = object.get<T>(); found && fits(*found)) {
        return &*found;
    }
    for (const auto& child : object.children()) {
        if (auto* found = find<T>(*child, fits)) {
            return found;
        }
    }
    return nullptr;
}

MahjongCardController* handAt(int viewSeat) {
    return find<MahjongCardController>(World::current().scene,
                                       [viewSeat](const auto& hand) { return hand.viewSeat == viewSeat; });
}

MahjongInput& input() {
    if (auto* current = MahjongClickEventManager::getInstance().currentGame) {
        return *current;
    }
    throw std::runtime_error("no table is open");
}

void pressTile(int slot) {
    auto& pointer = World::current().pointer;
    Vector3 place;
    if (const auto* hand = handAt(0); hand && hand->GetIndex(slot, place)) {
        const double scale = pointer.screenHeight / 800;
        pointer.x = pointer.screenWidth / 2 + place.x * scale;
        pointer.y = pointer.screenHeight / 2 + place.y * scale;
    }
    pointer.held = 1;
    input().OnMahjongPress(slot, true);
}

void releaseTile(int slot) {
    World::current().pointer.held = 0;
    input().OnMahjongPress(slot, false);
}

// Widgets, and what the table shows.

Ref<SceneObject> widget(const std::string& path) {
    const auto* panel = ScriptSceneManager::getInstance().panel();
    const auto found = panel ? panel->getItem(path) : Ref<SceneObject>();
    return found ? found : World::current().scene.find(path);
}

template <class T>
Ref<T> part(const std::string& path) {
    const auto object = widget(path);
    return object ? object->get<T>() : Ref<T>();
}

void click(const std::string& path) {
    const auto toggle = part<Toggle>(path);
    const auto button = part<Button>(path);
    if (!toggle && !button) {
        throw std::runtime_error("there is no button or toggle " + path);
    }
    if (toggle && toggle->object().activeInHierarchy()) {
        toggle->click();
    }
    if (button) {
        button->click();
    }
}

void press(const std::string& path, bool pressed) {
    const auto button = part<Button>(path);
    if (!button) {
        throw std::runtime_error("there is no button " + path);
    }
    button->press(pressed);
}

std::string show(const std::string& path) {
    const auto object = widget(path);
    if (!object) {
        return path + " missing";
    }
    std::string name;
    if (const auto label = object->get<Label>()) {
        name = label->text;
    } else if (const auto sprite = object->get<Sprite>()) {
        name = sprite->spriteName;
    } else if (const auto tile = object->get<MahjongCardSprite>()) {
        name = tile->tileName;
    }
    std::ostringstream line;
    line << path << (object->activeInHierarchy() ? " shown" : " hidden");
    if (!name.empty()) {
        line << " \"" << name << '"';
    }
    line << " at " << object->localPosition.x << ',' << object->localPosition.y;
    return line.str();
}

std::string joined(const std::vector<std::string>& parts, const std::string& between) {
    std::string all;
    for (const auto& text : parts) {
        all += (all.empty() ? "" : between) + text;
    }
    return all;
}

std::string seat(int viewSeat) {
    const auto* hand = handAt(viewSeat);
    const auto* sea = find<MahjongSeaController>(
        World::current().scene, [viewSeat](const auto& discards) { return discards.viewSeat == viewSeat; });
    if (!hand || !sea) {
        throw std::runtime_error("the table has no seat " + std::to_string(viewSeat));
    }
    const auto tile = [hand](int slot) {
        const auto& name = hand->slots()[slot];
        return name.empty() || hand->faceUp ? name : "back";
    };
    std::vector<std::string> standing, melds, discards;
    for (int slot = 1; slot < hand->drawSlot(); ++slot) {
        if (const auto name = tile(slot); !name.empty()) {
            standing.push_back(name);
        }
    }
    for (const auto& meld : hand->melds()) {
        melds.push_back(
            joined(meld.faceDown() ? std::vector<std::string>(meld.tiles.size(), "back") : meld.tiles, "."));
    }
    for (const auto& discard : sea->tiles()) {
        discards.push_back(discard.name);
    }
    const int raised = hand->GetSelectIndex();
    const std::pair<std::string, std::string> groups[] = {
        {"hand ", joined(standing, " ")},
        {"raised ", raised ? tile(raised) : ""},
        {"drawn ", tile(hand->drawSlot())},
        {"melds ", joined(melds, " ")},
        {"discards ", joined(discards, " ")},
        {"open ", hand->laidOpen() ? joined(hand->openTiles(), " ") : ""},
    };
    std::vector<std::string> shown;
    for (const auto& [title, tiles] : groups) {
        if (!tiles.empty()) {
            shown.push_back(title + tiles);
        }
    }
    return "seat " + std::to_string(viewSeat) + " " + (shown.empty() ? "empty" : joined(shown, ", "));
}

std::string tips() {
    const auto* tip =
        find<UIMJHuTip>(World::current().scene, [](const auto& panel) { return panel.IsOpen(); });
    std::vector<std::string> tiles;
    for (const auto& tile : tip ? tip->tiles() : std::vector<TingTile>()) {
        tiles.push_back(tileSpriteName(tile.card) + " x" + std::to_string(tile.times) + " " +
                        std::to_string(tile.left));
    }
    return "tips " + (tiles.empty() ? "none" : joined(tiles, ", "));
}

// One line of the file, read from left to right, and the steps it becomes.
class Line {
  public:
    Line(TableScript& tableScript, const std::filesystem::path& scriptFolder, const std::string& text)
        : script(tableScript), folder(scriptFolder), words_(text) {}

    TableScript& script;
    const std::filesystem::path& folder;
    std::vector<TableScript::Step> steps;

    void play(std::function<void()> action, double wait = 0) {
        steps.push_back({std::move(action), wait, {}, 0});
    }

    bool atEnd() { return (words_ >> std::ws).eof(); }
    std::string word() {
        std::string next;
        if (!(words_ >> next)) {
            throw Unexpected();
        }
        return next;
    }
    std::vector<std::string> words() {
        std::vector<std::string> all;
        while (!atEnd()) {
            all.push_back(word());
        }
        return all;
    }
    std::string rest() {
        auto text = word();
        std::string more;
        std::getline(words_, more);
        return text + more;
    }
    int kind(const std::map<int, GameEntry>& known, const std::string& what) {
        const int wanted = number(word());
        if (!known.contains(wanted)) {
            throw std::runtime_error("no game has a " + what + " of kind " + std::to_string(wanted));
        }
        return wanted;
    }

    bool onOff() {
        const auto next = word();
        if (next != "on" && next != "off") {
            throw Unexpected();
        }
        return next == "on";
    }
    // The fields that are left arrive at the table.
    void deliver(std::function<void(ZOzReader& reader)> handle) {
        const auto fields = words();
        body(fields, nullptr);
        play([&player = script, fields, handle = std::move(handle)] {
            ZOzReader reader(body(fields, &player.message));
            handle(reader);
        });
    }
    void tap(int slot) {
        play([slot] { pressTile(slot); }, frame);
        play([slot] {
            releaseTile(slot);
            input().OnMahjongClick(slot);
        });
    }

  private:
    std::istringstream words_;
};

struct Command {
    std::string name;
    std::string expected;
    void (*read)(Line& line);
};

const std::vector<Command> commands = {
    {"room",
     "number=815 rounds=8 played=0 seats=4 owner=1001 gameset=3 roomset=4, with gold=NAME base=1500 type=1 "
     "or rank",
     [](Line& line) {
         line.play([room = assign(Room(), line.words(), roomNames)] {
             data().serverType = room.serverType;
             data().roomData = room.data;
             data().goldenServerInfo = room.gold.name.empty() ? std::nullopt : std::optional(room.gold);
         });
     }},
    {"user", "id=1001 chair=0 name=NAME gender=1 face=3 score=0 status=2",
     [](Line& line) {
         const auto words = line.words();
         if (assign(User(), words, userNames).dwUserID == 0) {
             throw Unexpected();
         }
         line.play([words] { seatUser(words); });
     }},
    {"self", "USER", [](Line& line) { line.play([self = id(line.word())] { data().selfUserID = self; }); }},
    {"status", "USER chair=65535 state=1",
     [](Line& line) {
         const auto user = id(line.word());
         const auto words = line.words();
         assign(User(), words, statusNames);
         line.play([user, words] { changeStatus(user, words); });
     }},
    {"score", "USER SCORE",
     [](Line& line) {
         const auto user = id(line.word());
         const auto score = whole(line.word(), lowest<std::int64_t>, highest<std::int64_t>);
         line.play([user, score] {
             userAt(user).lScore = score;
             game().onUserScoreCallback(user);
         });
     }},
    {"table", "KIND",
     [](Line& line) { line.play([kind = line.kind(data().gameLogics(), "table")] { openTable(kind); }); }},
    {"panel", "KIND",
     [](Line& line) {
         line.play([kind = line.kind(data().roomPanels(), "room panel")] {
             ScriptSceneManager::getInstance().LoadRoomPanel(kind);
         });
     }},
    {"replay", "KIND FOLDER",
     [](Line& line) {
         const int kind = line.kind(data().gameLogicRecords(), "replay");
         const auto records = std::make_shared<const RecordFolder>(line.folder / line.rest());
         line.play([kind, records] { openReplay(kind, records); });
     }},
    {"enter", "nothing more", [](Line& line) { line.play([] { game().onOpenRoomEnterCallbcak(); }); }},
    {"leave", "nothing more",
     [](Line& line) { line.play([] { ScriptSceneManager::getInstance().LoadScene("MainMenu"); }, frame); }},
    {"playing", "on or off",
     [](Line& line) { line.play([status = line.onOff() ? 101 : 0] { data().gameStatus = status; }); }},
    {"connection", "on or off",
     [](Line& line) { line.play([on = line.onOff()] { GameSocketBase::getInstance().setConnected(on); }); }},
    {"set", "PREFERENCE VALUE",
     [](Line& line) {
         const auto name = line.word();
         const double value = real(line.word(), -1e9, 1e9);
         line.play([name, value] { World::current().preferences.SetFloat(name, value); });
     }},
    {"send", "MESSAGE FIELDS",
     [](Line& line) {
         const int message = number(line.word());
         line.deliver([message](ZOzReader& reader) { game().onGameEventCallback(message, reader); });
     }},
    {"scene", "FIELDS",
     [](Line& line) { line.deliver([](ZOzReader& reader) { game().onFrameGameSceneCallback(reader); }); }},
    {"finish", "FIELDS",
     [](Line& line) { line.deliver([](ZOzReader& reader) { game().onOpenRoomFinishCallback(reader); }); }},
    {"dismiss", "FIELDS",
     [](Line& line) {
         line.deliver([](ZOzReader& reader) {
             game().onOpenRoomDismissResultCallback(reader.size() > 0 ? &reader : nullptr);
         });
     }},
    {"chat", "USER 0 TEXT, or a prop's number and the target's chair",
     [](Line& line) {
         const auto user = id(line.word());
         const auto prop = id(line.word());
         line.play([user, prop, text = line.rest()] { game().onFrameUserChatCallback(prop, user, text); });
     }},
    {"voice", "USER URL SECONDS",
     [](Line& line) {
         const auto user = id(line.word());
         const auto url = line.word();
         const double seconds = real(line.word(), 0, longest);
         line.play([user, url, seconds] {
             connection().voices[url] = seconds;
             game().onFrameUserVoiceCallback(user, url);
         });
     }},
    {"gps", "CHAIR CHAIR METRES, any number of times",
     [](Line& line) {
         std::vector<GPSInfo> distances;
         while (!line.atEnd()) {
             GPSInfo pair;
             pair.wChairID_1 = number(line.word());
             pair.wChairID_2 = number(line.word());
             pair.distance = real(line.word(), 0, 1e9);
             distances.push_back(pair);
         }
         line.play([distances] { game().onUserGPSInfoCallback(distances); });
     }},
    {"wait", "SECONDS", [](Line& line) { line.play([] {}, real(line.word(), 0, longest)); }},
    {"await", "MESSAGE",
     [](Line& line) {
         line.steps.push_back({[] {}, 0, number(line.word())});
     }},
    {"tap", "SLOT", [](Line& line) { line.tap(number(line.word(), 1)); }},
    {"doubletap", "SLOT",
     [](Line& line) {
         const int slot = number(line.word(), 1);
         line.tap(slot);
         line.play([] {}, frame);
         line.tap(slot);
         line.play([slot] { input().OnMahjongDoubleClick(slot); });
     }},
    {"drag", "SLOT RISE, a part of the screen's height",
     [](Line& line) {
         const int slot = number(line.word(), 1);
         const double rise = real(line.word(), -1, 1);
         line.play([slot] { pressTile(slot); }, frame);
         for (int moved = 0; moved < dragFrames; ++moved) {
             line.play(
                 [rise] {
                     auto& pointer = World::current().pointer;
                     pointer.y += rise * pointer.screenHeight / dragFrames;
                 },
                 frame);
         }
         line.play([slot] { releaseTile(slot); });
     }},
    {"click", "PATH", [](Line& line) { line.play([path = line.word()] { click(path); }); }},
    {"press", "PATH", [](Line& line) { line.play([path = line.word()] { press(path, true); }); }},
    {"release", "PATH", [](Line& line) { line.play([path = line.word()] { press(path, false); }); }},
    {"show", "PATH",
     [](Line& line) {
         line.play([&script = line.script, path = line.word()] { script.print(show(path)); });
     }},
    {"seat", "VIEWSEAT, 0 to 3",
     [](Line& line) {
         line.play([&script = line.script, view = number(line.word(), 0, 3)] { script.print(seat(view)); });
     }},
    {"tips", "", [](Line& line) { line.play([&script = line.script] { script.print(tips()); }); }},
    {"picture", "FILE.png",
     [](Line& line) {
         const auto file = line.word();
         if (!file.ends_with(".png")) {
             throw Unexpected();
         }
         line.play([&script = line.script, file] {
             if (!script.picture) {
                 throw std::runtime_error("there is nothing to draw a picture with");
             }
             script.picture(file);
         });
     }},
};

std::string usage(const Command& command) {
    return command.name + (command.expected.empty() ? "" : " ") + command.expected;
}

const Command& commandNamed(const std::string& name) {
    const auto found = std::ranges::find(commands, name, &Command::name);
    if (found == commands.end()) {
        throw std::runtime_error("expected a command, not \"" + name + "\"");
    }
    return *found;
}

std::string withoutComment(const std::string& line) {
    for (auto hash = line.find('#'); hash != line.npos; hash = line.find('#', hash + 1)) {
        if (hash == 0 || line[hash - 1] == ' ' || line[hash - 1] == '\t') {
            return line.substr(0, hash);
        }
    }
    return line;
}

std::ifstream opened(const std::filesystem::path& file) {
    std::ifstream text(file);
    if (!text || std::filesystem::is_directory(file)) {
        throw ScriptError("the file " + file.string() + " can't be read");
    }
    return text;
}

}  // namespace

TableScript::TableScript(World& world, const std::filesystem::path& file, Print printer)
    : TableScript(world, file, opened(file), std::move(printer)) {}

TableScript::TableScript(World& world, const std::filesystem::path& name, std::istream&& text, Print printer)
    : print(std::move(printer)), world_(world), name_(name) {
    const World::Scope scope(world_);
    int number = 0;
    for (std::string words; std::getline(text, words);) {
        ++number;
        Line line(*this, name_.parent_path(), withoutComment(words));
        if (line.atEnd()) {
            continue;
        }
        try {
            const Command& command = commandNamed(line.word());
            try {
                command.read(line);
                if (!line.atEnd()) {
                    throw Unexpected();
                }
            } catch (const Unexpected&) {
                throw std::runtime_error("expected " + usage(command));
            }
        } catch (const std::exception& error) {
            fail(number, error.what());
        }
        for (auto& step : line.steps) {
            step.line = number;
            steps_.push_back(std::move(step));
        }
    }
}

TableScript::~TableScript() {
    world_.scheduler.cancel(timer_);
}

void TableScript::start() {
    const World::Scope scope(world_);
    world_.set<Connection>(std::make_unique<ScriptConnection>());
    world_.output.listen([printer = print](const Event& event) {
        std::ostringstream line;
        line << std::fixed << std::setprecision(2) << event.time << ' ' << event.what;
        printer(line.str() + (event.detail.empty() ? "" : " ") + event.detail);
    });
    proceed();
}

void TableScript::run() {
    patience_ = runPatience;
    start();
    while (!done()) {
        world_.advance(wait_);
    }
}

void TableScript::proceed() {
    timer_ = 0;
    while (next_ < steps_.size()) {
        const Step& step = steps_[next_];
        if (step.awaited) {
            auto sent = connection().sent.extract(*step.awaited);
            if (sent.empty()) {
                awaitMore(step);
                return;
            }
            message = std::move(sent.mapped());
        }
        waited_ = 0;
        ++next_;
        try {
            step.play();
        } catch (const std::exception& error) {
            fail(step.line, error.what());
        }
        if (step.wait > 0) {
            pause(step.wait);
            return;
        }
    }
}

void TableScript::awaitMore(const Step& step) {
    if (waited_ > patience_) {
        fail(step.line, "client message " + std::to_string(*step.awaited) + " was never sent");
    }
    waited_ += frame;
    pause(frame);
}

void TableScript::pause(double seconds) {
    wait_ = seconds;
    timer_ = world_.scheduler.after(seconds, [this] { proceed(); });
}

void TableScript::fail(int line, const std::string& what) const {
    throw ScriptError(name_.string() + ":" + std::to_string(line) + ": " + what);
}

std::string TableScript::help() {
    std::string all;
    for (const auto& command : commands) {
        all += "  " + usage(command) + "\n";
    }
    return all;
}
