/*
 * Parses one line of a table script into steps to be played later. readCommand finds the first
 * word in commands, whose read function takes the remaining words from a Line, checks them and
 * queues closures in its steps. Wrong wording thus shows before the line has any effect, while
 * whatever depends on the open table, the scene or the last message is looked up inside the
 * closures. These share the session's data, the current World with its pointer, and the script's
 * held touch. Cards are worked through their buttons, tiles through MahjongInput.
 */
#include "App/ScriptCommands.h"

#include <algorithm>
#include <limits>
#include <map>
#include <memory>
#include <stdexcept>
#include <utility>

#include "App/MessageFields.h"
#include "App/RecordFolder.h"
#include "App/ScriptConnection.h"
#include "App/ScriptWords.h"
#include "App/TableText.h"
#include "Common/GameKindDefine.h"
#include "Engine/Widgets.h"
#include "Shell/GameSocketBase.h"
#include "Shell/GlobalDataManager.h"
#include "Shell/MahjongClickEventManager.h"
#include "Shell/ScriptSceneManager.h"
#include "Shell/Table/MahjongCardController.h"

namespace tables {

namespace {

// In seconds, the wait given to steps of a gesture so that press, movement and release don't fall
// together.
constexpr double frame = 1.0 / 60;

// Values by name, as in chair=0.

template <class T>
using Names = std::map<std::string, void (*)(T& target, const std::string& value)>;

// Sets the named values and leaves the others as they were in the target. It works on a copy, so
// an unknown name leaves the caller's object untouched. When a name comes twice, the later value
// stays.
template <class T>
T assign(T target, const std::vector<std::string>& words, const Names<T>& names) {
    for (const auto& word : words) {
        // For chair=0 equals is 5, which gives "chair" and "0". A word without a sign, such as
        // rank, has equals 4, its size; both min calls keep substr within the word, and the value
        // is empty.
        const auto equals = std::min(word.find('='), word.size());
        const auto found = names.find(word.substr(0, equals));
        if (found == names.end()) {
            throw UnexpectedWord();
        }
        found->second(target, word.substr(std::min(equals + 1, word.size())));
    }
    return target;
}

// Collects what one room line says, so that the session receives it in a single step.
struct Room {
    int serverType = SERVER_TYPE_ROOM;
    RoomData data;
    GoldenServerInfo gold;
};

const Names<Room> roomNames = {
    {"number",
     [](Room& room, const std::string& value) { room.data.password = valueOf<std::uint32_t>(value); }},
    {"rounds",
     [](Room& room, const std::string& value) { room.data.wTotalPlayNum = valueOf<std::uint16_t>(value); }},
    {"played",
     [](Room& room, const std::string& value) { room.data.wPlayCount = valueOf<std::uint16_t>(value); }},
    {"seats", [](Room& room, const std::string& value) { room.data.wUserNum = valueOf(value, 2, 4); }},
    {"owner",
     [](Room& room, const std::string& value) { room.data.nOwnerID = valueOf<std::uint32_t>(value); }},
    {"gameset",
     [](Room& room, const std::string& value) { room.data.dwGameSet = valueOf<std::uint32_t>(value); }},
    {"roomset",
     [](Room& room, const std::string& value) { room.data.dwRoomSet = valueOf<std::uint32_t>(value); }},
    {"gold",
     [](Room& room, const std::string& value) {
         // gold and rank both set the server type, so the later of the two decides it. The name
         // matters as well: the room command drops the gold data when it is empty.
         room.serverType = SERVER_TYPE_GOLDEN;
         room.gold.name = value;
     }},
    {"base", [](Room& room, const std::string& value) { room.gold.difen = valueOf(value, 0); }},
    {"type",
     [](Room& room, const std::string& value) { room.data.RoomType = valueOf<std::uint16_t>(value); }},
    {"rank", [](Room& room, const std::string&) { room.serverType = SERVER_TYPE_RANK; }},
};

// Must stay above statusNames, which takes two of these entries while it is initialised.
const Names<User> userNames = {
    {"id", [](User& user, const std::string& value) { user.dwUserID = valueOf<std::uint32_t>(value); }},
    {"chair", [](User& user, const std::string& value) { user.wChairID = valueOf<std::uint16_t>(value); }},
    {"name", [](User& user, const std::string& value) { user.szNickName = value; }},
    {"gender", [](User& user, const std::string& value) { user.cbGender = valueOf<std::uint8_t>(value); }},
    {"face", [](User& user, const std::string& value) { user.wFaceID = valueOf<std::uint16_t>(value); }},
    {"score", [](User& user, const std::string& value) { user.lScore = valueOf<std::int64_t>(value); }},
    {"diamonds", [](User& user, const std::string& value) { user.Diamond = valueOf<std::int64_t>(value); }},
    {"status",
     [](User& user, const std::string& value) { user.cbUserStatus = valueOf<std::uint8_t>(value); }},
};

// A status line names the same things.
const Names<User> statusNames = {{"chair", userNames.at("chair")}, {"state", userNames.at("status")}};

GlobalDataManager& data() {
    return GlobalDataManager::getInstance();
}

// Steps call this when they are played, so a script may name the table's commands before the table
// has opened.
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
    // The first pass over the words serves just to find the id. The second lays them over the
    // record already there, so "id=1001 score=5" changes the score and keeps name and chair.
    const auto userID = assign(User(), words, userNames).dwUserID;
    // Creates an empty record for a user who is new.
    User& user = data().users[userID];
    user = assign(user, words, userNames);
    // Users may be seated before a table is open; openTable then announces them.
    if (auto* table = GameSocketBase::getInstance().currentGame) {
        table->onUserComeCallback(user);
    }
}

// The user must exist already. Words that are missing keep their old value, so a state can change
// without the chair.
void changeStatus(std::uint32_t userID, const std::vector<std::string>& words) {
    User& user = userAt(userID);
    const int before = user.wChairID;
    user = assign(user, words, statusNames);
    // A status that keeps the chair must not overwrite the last one the user really left.
    if (user.wChairID != before) {
        user.lastwChairID = before;
    }
    game().onUserStatusCallback(userID, user.wTableID, user.wChairID, user.cbUserStatus);
}

// The table's entry empties the session's users; the server then names them again.
void openTable(int kind) {
    // A copy, because the original is emptied by the loading.
    const auto seated = data().users;
    ScriptSceneManager::getInstance().LoadTable(kind);
    // The whole map is put back before the first callback, so the table finds the other users too
    // while it hears of one.
    data().users = seated;
    for (const auto& [userID, user] : seated) {
        game().onUserComeCallback(user);
    }
}

void openReplay(int kind, const std::shared_ptr<const RecordFolder>& records) {
    // The records and the play record are in place before LoadReplay, so the replay can find them
    // from its start.
    ScriptConnection::current().records = records;
    data().playRecord = records->playRecord();
    // Taken from an earlier room line, which is why that has to come before the replay.
    data().playRecord->goldenServerInfo = data().goldenServerInfo;
    ScriptSceneManager::getInstance().LoadReplay(kind);
}

MahjongInput& input() {
    if (auto* current = MahjongClickEventManager::getInstance().currentGame) {
        return *current;
    }
    throw std::runtime_error("no table is open");
}

// Puts the finger down on a card through its button, or else on a tile through the input.
// releaseTile is its counterpart; neither counts as a click by itself.
void pressTile(int slot) {
    auto& pointer = World::current().pointer;
    pointer.held = 1;
    if (const auto card = cardAt(slot)) {
        card->get<Button>()->press(true);
        return;
    }
    Vector3 place;
    if (const auto* hand = handAt(0); hand && hand->GetIndex(slot, place)) {
        // Converts a place measured from the screen's centre. At a screenHeight of 1600 the scale
        // is 2, so a place.x of 100 lies 200 to the right of the middle. Without a hand or such a
        // slot the pointer stays where it was.
        const double scale = pointer.screenHeight / 800;
        pointer.x = pointer.screenWidth / 2 + place.x * scale;
        pointer.y = pointer.screenHeight / 2 + place.y * scale;
    }
    input().OnMahjongPress(slot, true);
}

void releaseTile(int slot) {
    World::current().pointer.held = 0;
    if (const auto card = cardAt(slot)) {
        card->get<Button>()->press(false);
    } else {
        input().OnMahjongPress(slot, false);
    }
}

// Sent after releaseTile to complete a tap; a drag leaves it out.
void clickTile(int slot) {
    if (const auto card = cardAt(slot)) {
        card->get<Button>()->click();
    } else {
        input().OnMahjongClick(slot);
    }
}

// The finger moves over a card while the drag goes on that began on another.
void dragOver(const Ref<Button>& begun, const Ref<SceneObject>& card) {
    // Set before the drag call, whose handler belongs to the card where the sweep began and not to
    // the one below the finger.
    World::current().pointer.hovered = card;
    begun->drag(begun->onDrag);
}

// Sweeping needs a card with a button, so a slot that holds a tile ends in this error.
Ref<Button> cardButton(int slot) {
    if (const auto card = cardAt(slot)) {
        return card->get<Button>();
    }
    throw std::runtime_error("there is no card " + std::to_string(slot) + " to sweep over");
}

// Gives an empty reference both when the path leads nowhere and when the widget lacks such a part.
template <class T>
Ref<T> part(const std::string& path) {
    const auto object = widgetAt(path);
    return object ? object->get<T>() : Ref<T>();
}

void listClickable(SceneObject& object, std::vector<std::string>& paths) {
    // An inactive object hides its whole branch, so active children below it aren't listed either.
    if (object.activeSelf()) {
        if (object.get<Button>() || object.get<Toggle>()) {
            paths.push_back(object.path());
        }
        for (const auto& child : object.children()) {
            listClickable(*child, paths);
        }
    }
}

void click(const std::string& path) {
    // Both parts are fetched before either is clicked. A widget that has both gets both clicks,
    // the toggle first.
    const auto toggle = part<Toggle>(path);
    const auto button = part<Button>(path);
    if (!toggle && !button) {
        std::vector<std::string> others;
        listClickable(World::current().scene, others);
        throw std::runtime_error("there is no button or toggle " + path +
                                 (others.empty() ? "" : ", but: " + join(others, " ")));
    }
    // The toggle is asked about its parents too; in a hidden branch it is passed over without an
    // error.
    if (toggle && toggle->object().activeInHierarchy()) {
        toggle->click();
    }
    if (button) {
        button->click();
    }
}

// Digits and dots alone make a slot, anything else a widget's path.
bool isSlot(const std::string& target) {
    return target.find_first_not_of("0123456789.") == target.npos;
}

// In a hand of columns the column and the row, as in 3.2.
int slotOf(const std::string& text) {
    // "7" gives 7 and "3.2" gives 302. Columns and rows run from 1 to 99, so two different pairs
    // can't share a number, and no pair meets a plain slot.
    const auto parts = split(text, '.');
    const int first = valueOf(parts.front(), 1, 99);
    if (parts.size() > 2) {
        throw UnexpectedWord();
    }
    return parts.size() == 1 ? first : 100 * first + valueOf(parts.back(), 1, 99);
}

// The button of a widget or a card; a tile has none.
Ref<Button> buttonOf(const std::string& target) {
    const auto object = isSlot(target) ? cardAt(slotOf(target)) : widgetAt(target);
    const auto button = object ? object->get<Button>() : Ref<Button>();
    // A slot without a card returns empty, which tells press and release to treat it as a tile. A
    // path has no such second meaning and throws.
    if (!button && !isSlot(target)) {
        throw std::runtime_error("there is no button " + target);
    }
    return button;
}

// Keeps the touched button in held, which belongs to the script and so lasts until the line with
// the release. A tile leaves held alone.
void press(Touch& held, const std::string& target) {
    World::current().pointer.held = 1;
    if (const auto button = buttonOf(target)) {
        held = Touch(button->object().ref());
        button->press(true);
    } else {
        pressTile(slotOf(target));
    }
}

void release(const Touch& held, const std::string& target) {
    World::current().pointer.held = 0;
    const auto button = buttonOf(target);
    if (!button) {
        releaseTile(slotOf(target));
        // Tiles report the release as a tap to the event manager instead of clicking here.
        return MahjongClickEventManager::getInstance().tap(slotOf(target));
    }
    button->press(false);
    // The button goes up in either case, but it is clicked only if the touch began on this same
    // object and still counts.
    if (held.object == button->object().ref() && held.counts()) {
        button->click();
    }
}

// A line, and the steps it becomes.
class Line : public Words {
  public:
    // Holds the script by reference, so the script must outlive the line and the steps that refer
    // to it.
    Line(TableScript& tableScript, const std::string& text) : script(tableScript) { words_.str(text); }

    TableScript& script;
    std::vector<TableScript::Step> steps;

    // All that is left, blanks included.
    std::string rest() {
        if (atEnd()) {
            throw UnexpectedWord();
        }
        std::string all;
        std::getline(words_, all);
        // Blanks inside stay, so a path may contain them; those at the end, and a carriage return,
        // are cut off.
        return all.substr(0, all.find_last_not_of(" \t\r") + 1);
    }
    std::vector<std::string> words() {
        std::vector<std::string> all;
        while (!atEnd()) {
            all.push_back(word());
        }
        return all;
    }
    template <class T>
    T value(T low = std::numeric_limits<T>::lowest(), T high = std::numeric_limits<T>::max()) {
        // Without arguments the bounds are those of the type itself; a caller can narrow them.
        return valueOf(word(), low, high);
    }
    // Zero is refused, as it is what a user without an id has.
    std::uint32_t user() { return value<std::uint32_t>(1); }
    int message() { return value<std::uint16_t>(); }
    int slot() { return slotOf(word()); }
    // A slot, or a widget's path.
    std::string target() {
        const auto all = rest();
        if (isSlot(all)) {
            // Called for its checks alone: a slot like 0 or 1.2.3 fails while the line is read,
            // not when the step is played.
            slotOf(all);
        }
        return all;
    }
    double seconds() { return value<double>(0, 1e6); }
    bool onOff() {
        const auto next = word();
        if (next != "on" && next != "off") {
            throw UnexpectedWord();
        }
        return next == "on";
    }
    int kind(const std::map<int, GameEntry>& known, const std::string& what) {
        const int wanted = value<int>();
        // Checked against the registered games while the line is read, so a wrong kind stops the
        // script before the step is played.
        if (!known.contains(wanted)) {
            throw std::runtime_error("no game has a " + what + " of kind " + std::to_string(wanted));
        }
        return wanted;
    }

    // The action runs after this Line is gone. Closures therefore have to keep copies of its
    // values and may refer to the script, but not to the line.
    void play(std::function<void()> action, double wait = 0) { steps.push_back({std::move(action), wait}); }
    // The fields that are left arrive at the table.
    void deliver(std::function<void(ZOzReader& reader)> handle) {
        const auto fields = words();
        // Checks the wording now, although the bytes are built later.
        checkFields(fields);
        // The body is made when the step is played, because $ refers to the script's message of
        // that moment and the pieces may depend on the table open then.
        play([&player = script, fields, handle = std::move(handle)] {
            ZOzReader reader(messageBody(fields, player.message));
            handle(reader);
        });
    }
    void tap(int slot) {
        // Press and release are separate steps with a frame's wait, while the release and its
        // click share one.
        play([slot] { pressTile(slot); }, frame);
        play([slot] {
            releaseTile(slot);
            clickTile(slot);
        });
    }
};

// A plain function pointer, so the read functions below can't capture anything and get what they
// need from the Line. The expected text serves both the help and the error for a wrong line.
struct Command {
    std::string name;
    std::string expected;
    void (*read)(Line& line);
};

// The order here is the order of the help. Whatever stands in a read function outside a closure
// happens while the line is read; an assign or a value in a closure's capture list belongs to that
// part as well.
const std::vector<Command> commands = {
    {"room",
     "number=815 rounds=8 played=0 seats=4 owner=1001 gameset=3 roomset=4, with gold=NAME base=1500 type=1 "
     "or rank",
     [](Line& line) {
         // The assign runs as the closure is made, so a misspelt name is found at once.
         line.play([room = assign(Room(), line.words(), roomNames)] {
             data().serverType = room.serverType;
             data().roomData = room.data;
             // A base without gold=NAME leaves the session without gold data.
             data().goldenServerInfo = room.gold.name.empty() ? std::nullopt : std::optional(room.gold);
         });
     }},
    {"user", "id=1001 chair=0 name=NAME gender=1 face=3 score=0 status=2",
     [](Line& line) {
         // The words are tried on an empty user first, to find wrong ones and a missing id. They
         // are kept instead of the result, since seatUser has to lay them over the record as it is
         // by then.
         const auto words = line.words();
         if (assign(User(), words, userNames).dwUserID == 0) {
             throw UnexpectedWord();
         }
         line.play([words] { seatUser(words); });
     }},
    {"self", "USER", [](Line& line) { line.play([self = line.user()] { data().selfUserID = self; }); }},
    {"status", "USER chair=65535 state=1",
     [](Line& line) {
         const auto user = line.user();
         const auto words = line.words();
         // The result is dropped; this just refuses wrong words early.
         assign(User(), words, statusNames);
         line.play([user, words] { changeStatus(user, words); });
     }},
    {"score", "USER SCORE",
     [](Line& line) {
         const auto user = line.user();
         const auto score = line.value<std::int64_t>();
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
    {"replay", "KIND FOLDER, after room gold=NAME base=1500 if they were played there",
     [](Line& line) {
         const int kind = line.kind(data().gameLogicRecords(), "replay");
         // The folder is relative to the script's own. It is loaded while the line is read, so a
         // broken list or record shows right away, and shared with the step that opens the replay.
         const auto records =
             std::make_shared<const RecordFolder>(line.script.file.parent_path() / line.rest());
         // Compares the kind in the first round's header with the one on the line.
         if (const int played = records->playRecord()->header.baseInfo.wKindID; played != kind) {
             throw std::runtime_error("these rounds are of kind " + std::to_string(played));
         }
         line.play([kind, records] { openReplay(kind, records); });
     }},
    {"enter", "", [](Line& line) { line.play([] { game().onOpenRoomEnterCallbcak(); }); }},
    {"leave", "",
     [](Line& line) { line.play([] { ScriptSceneManager::getInstance().LoadScene("MainMenu"); }, frame); }},
    {"playing", "on or off",
     [](Line& line) { line.play([status = line.onOff() ? 101 : 0] { data().gameStatus = status; }); }},
    {"connection", "on or off",
     [](Line& line) { line.play([on = line.onOff()] { GameSocketBase::getInstance().setConnected(on); }); }},
    {"set", "PREFERENCE VALUE",
     [](Line& line) {
         const auto name = line.word();
         const double value = line.value<double>();
         line.play([name, value] { World::current().preferences.SetFloat(name, value); });
     }},
    {"send", "MESSAGE FIELDS",
     [](Line& line) {
         const int message = line.message();
         line.deliver([message, &script = line.script](ZOzReader& reader) {
             game().onGameEventCallback(message, reader);
             // The handler has run by now and isn't undone; the script prints that the message was
             // too short and goes on.
             if (reader.overrun()) {
                 script.print("message " + std::to_string(message) + " ends after " +
                              std::to_string(reader.size()) + " bytes, but the table reads on");
             }
         });
     }},
    {"scene", "FIELDS",
     [](Line& line) { line.deliver([](ZOzReader& reader) { game().onFrameGameSceneCallback(reader); }); }},
    {"finish", "FIELDS",
     [](Line& line) { line.deliver([](ZOzReader& reader) { game().onOpenRoomFinishCallback(reader); }); }},
    {"dismiss", "FIELDS",
     [](Line& line) {
         line.deliver([](ZOzReader& reader) {
             // A line without fields is passed on as a null reader, which sets it apart from a
             // message with content.
             game().onOpenRoomDismissResultCallback(reader.size() > 0 ? &reader : nullptr);
         });
     }},
    {"chat", "USER 0 TEXT, or a prop's number and the target's chair",
     [](Line& line) {
         const auto user = line.user();
         const auto prop = line.value<std::uint32_t>();
         // The words are joined by single blanks, so wider gaps in the text shrink to one.
         line.play([user, prop, text = join(line.words(), " ")] {
             game().onFrameUserChatCallback(prop, user, text);
         });
     }},
    {"voice", "USER URL SECONDS",
     [](Line& line) {
         const auto user = line.user();
         const auto url = line.word();
         const double seconds = line.seconds();
         line.play([user, url, seconds] {
             // The length is stored under its address before the callback, so that it is there
             // once the table asks for the recording.
             ScriptConnection::current().voices[url] = seconds;
             game().onFrameUserVoiceCallback(user, url);
         });
     }},
    {"gps", "CHAIR CHAIR METRES, any number of times",
     [](Line& line) {
         std::vector<GPSInfo> distances;
         // Takes three words at a time. A line without any delivers an empty list.
         while (!line.atEnd()) {
             GPSInfo pair;
             pair.wChairID_1 = line.value<std::uint16_t>();
             pair.wChairID_2 = line.value<std::uint16_t>();
             pair.distance = line.value<double>(0);
             distances.push_back(pair);
         }
         line.play([distances] { game().onUserGPSInfoCallback(distances); });
     }},
    {"wait", "SECONDS", [](Line& line) { line.play([] {}, line.seconds()); }},
    {"await", "MESSAGE, or one of several",
     [](Line& line) {
         // The first message is required, the others are optional.
         std::vector<int> messages{line.message()};
         while (!line.atEnd()) {
             messages.push_back(line.message());
         }
         // The step itself does nothing; what it waits for is in its list of messages.
         line.steps.push_back({[] {}, 0, messages});
     }},
    {"tap", "SLOT, or COLUMN.ROW of a hand in columns", [](Line& line) { line.tap(line.slot()); }},
    {"doubletap", "SLOT",
     [](Line& line) {
         const int slot = line.slot();
         line.tap(slot);
         // Keeps the first release and the second press a frame apart.
         line.play([] {}, frame);
         line.tap(slot);
         // Two taps send no double click of their own, so it is sent to the input as a step after
         // them.
         line.play([slot] { input().OnMahjongDoubleClick(slot); });
     }},
    {"drag", "SLOT RISE, a part of the screen's height",
     [](Line& line) {
         const int slot = line.slot();
         const double rise = line.value<double>(-1, 1);
         line.play([slot] { pressTile(slot); }, frame);
         constexpr int frames = 6;
         // Six steps share the way. With a rise of 0.5 and a height of 600 each adds 50 to y, 300
         // in all; a negative rise takes y down.
         for (int moved = 0; moved < frames; ++moved) {
             line.play(
                 [rise] {
                     auto& pointer = World::current().pointer;
                     pointer.y += rise * pointer.screenHeight / frames;
                 },
                 frame);
         }
         // Just the release, without clickTile, so that the drag doesn't end as a tap.
         line.play([slot] { releaseTile(slot); });
     }},
    {"sweep", "SLOT SLOT, a finger over these cards and all between them",
     [](Line& line) {
         const int from = line.slot();
         const int to = line.slot();
         line.play(
             [from] {
                 const auto card = cardButton(from);
                 pressTile(from);
                 // The drag starts on the pressed card, and that card's button also gets the moves
                 // and the end.
                 card->drag(card->onDragStart);
             },
             frame);
         // From 102 to 502 the difference is 400, so the finger goes 202, 302, 402, 502 along the
         // row. From 3 to 7 it goes card by card.
         const int step = (to - from) % 100 == 0 ? 100 : 1;  // from column to column or from card to card
         // The first card is already pressed, so the loop moves on before it queues a step. Equal
         // ends queue none, and a sweep backwards subtracts.
         for (int slot = from; slot != to;) {
             slot += from < to ? step : -step;
             line.play([from, slot] { dragOver(cardButton(from), cardAt(slot)); }, frame);
         }
         line.play([from] {
             const auto card = cardButton(from);
             // The button goes up before the drag ends, and hovered is cleared last, so the end
             // handler can still see the card below the finger.
             releaseTile(from);
             card->drag(card->onDragEnd);
             World::current().pointer.hovered = {};
         });
     }},
    {"click", "PATH", [](Line& line) { line.play([path = line.rest()] { click(path); }); }},
    {"open", "PATH of a hidden screen",
     [](Line& line) { line.play([path = line.rest()] { ChangeGameObjectActive(widgetAt(path), true); }); }},
    {"press", "SLOT or PATH, a finger that stays there until the release",
     [](Line& line) {
         // The target is read and checked now, while the button is looked up when the step is
         // played. held is the script's own, so the later release finds it.
         line.play([&held = line.script.held, target = line.target()] { press(held, target); });
     }},
    {"release", "SLOT or PATH; after another quick one on the same tile a double tap",
     [](Line& line) {
         line.play([&held = line.script.held, target = line.target()] { release(held, target); });
     }},
    {"show", "PATH",
     [](Line& line) {
         line.play([&script = line.script, path = line.rest()] { script.print(widgetText(path)); });
     }},
    {"seat", "VIEWSEAT, 0 to 3",
     [](Line& line) {
         line.play([&script = line.script, view = line.value(0, 3)] { script.print(seatText(view)); });
     }},
    {"tips", "", [](Line& line) { line.play([&script = line.script] { script.print(tipsText()); }); }},
    {"picture", "FILE.png",
     [](Line& line) {
         const auto file = line.rest();
         // The ending is checked while the line is read, but whether anything can draw is known
         // only when the step is played.
         if (!file.ends_with(".png")) {
             throw UnexpectedWord();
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

}  // namespace

// Returns the steps in the order they were queued and plays none of them; that is up to the
// caller.
std::vector<TableScript::Step> readCommand(TableScript& script, const std::string& text) {
    Line line(script, text);
    const auto name = line.word();
    const auto command = std::ranges::find(commands, name, &Command::name);
    if (command == commands.end()) {
        throw std::runtime_error("expected a command, not \"" + name + "\"");
    }
    try {
        command->read(line);
        // Words left over are as wrong as missing ones and lead to the same usage message.
        if (!line.atEnd()) {
            throw UnexpectedWord();
        }
    } catch (const UnexpectedWord&) {
        throw std::runtime_error("expected " + usage(*command));
    }
    return line.steps;
}

std::string commandList() {
    std::string all;
    for (const auto& command : commands) {
        all += usage(command) + "\n";
    }
    return all;
}

}  // namespace tables
