#include "App/RecordWriter.h"

#include <algorithm>
#include <fstream>
#include <map>
#include <numeric>
#include <sstream>

#include "App/MessageFields.h"
#include "App/ScriptCommands.h"
#include "App/ScriptWords.h"
#include "Common/GameKindDefine.h"
#include "Games/Mahjong/MahjongProfile.h"
#include "Games/Mahjong/Records.h"
#include "Shell/GlobalDataManager.h"
#include "Shell/Table/TileWidgets.h"

namespace {

enum Item { Room = 7, Start = 200, Discard = 203, Draw = 204, Claim = 205, GangScore = 206, End = 211 };

// What a line tells can't have happened.
class Impossible : public std::runtime_error {
  public:
    using std::runtime_error::runtime_error;
};

struct Seat {
    std::vector<int> standing;
    int drawn = 0;
    std::vector<WeaveItem> melds;

    bool hasToDiscard() const { return (standing.size() + (drawn ? 1 : 0)) % 3 == 2; }
    // What remains stands in order.
    void remove(int tile, int copies = 1) {
        if (drawn) {
            standing.push_back(std::exchange(drawn, 0));
        }
        std::sort(standing.begin(), standing.end());
        const auto [first, last] = std::equal_range(standing.begin(), standing.end(), tile);
        if (last - first < copies) {
            throw Impossible("there are too few " + tileSpriteName(tile - 1) + " in the hand");
        }
        standing.erase(first, first + copies);
    }
};

struct Round {
    std::vector<int> scores;
    ZOzWriter file;
};

// Plays the described rounds over, and notes them as a game server does. The session's data keep the room and
// its users.
class Recorder {
  public:
    explicit Recorder(const std::filesystem::path& file)
        : scope_(world_), script_(world_, file, std::istringstream(), {}) {}

    void read(const std::string& line);
    void write(const std::filesystem::path& folder) const;

  private:
    struct Command {
        std::string expected;
        void (Recorder::*read)();
    };

    // Words of the line
    bool atEnd() { return (words_ >> std::ws).eof(); }
    std::string word();
    int chair() { return valueOf(word(), 0, players() - 1); }
    int tile();
    int newTile();
    std::vector<int> scores();
    Bytes fields();

    void kind() { kind_ = valueOf(word(), 1); }
    void round();
    void hand();
    void start() { add(Start, fields()); }
    void score();
    void item();
    void end() { add(End, fields()); }
    void turn();

    // What the chair does whose turn it is.
    void draw() { take(false); }
    void drawFromTail() { take(true); }
    void take(bool tail);
    void discard();
    void chi();
    void peng();
    void gang();
    int claimable() const;
    void claim(int kind);

    void add(int item, const Bytes& payload);
    void addBytes(int item, std::initializer_list<int> bytes);
    void writeHands(ZOzWriter& writer) const;
    void writeMelds(ZOzWriter& writer) const;

    static GlobalDataManager& data() { return GlobalDataManager::getInstance(); }
    static int players() { return static_cast<int>(data().users.size()); }
    static User& userAt(int chair);
    Seat& seat() { return seats_.at(static_cast<std::size_t>(turn_)); }

    World world_;
    const World::Scope scope_;
    TableScript script_;
    std::istringstream words_;
    int kind_ = 0;
    std::vector<Round> rounds_;

    std::vector<Seat> seats_;  // by chair
    std::map<int, int> seen_;  // copies of each tile
    int turn_ = 0;             // the chair whose it is
    int discarded_ = 0;        // what may be claimed, and whose it was
    int discarder_ = 0;
};

void Recorder::read(const std::string& line) {
    static const std::map<std::string, Command> commands = {
        {"kind", {"KIND", &Recorder::kind}},
        {"round", {"and what each chair won", &Recorder::round}},
        {"hand", {"CHAIR and its 13 or 14 tiles", &Recorder::hand}},
        {"start", {"FIELDS", &Recorder::start}},
        {"0", {"draw W5 discard EA, or tail, chi, peng, gang", &Recorder::turn}},
        {"score", {"and what the kong earned each chair", &Recorder::score}},
        {"item", {"NUMBER FIELDS", &Recorder::item}},
        {"end", {"FIELDS", &Recorder::end}},
    };
    words_ = std::istringstream(line);
    const bool isTurn = line.front() >= '0' && line.front() <= '9';
    const auto name = isTurn ? "0" : word();
    if (name == "room" || name == "user") {
        for (const auto& step : readCommand(script_, line)) {
            step.play();
        }
        return;
    }
    const auto command = commands.find(name);
    if (command == commands.end() || (rounds_.empty() && name != "kind" && name != "round")) {
        throw Impossible("expected a kind, a room, its users and their rounds, not \"" + name + "\"");
    }
    try {
        (this->*command->second.read)();
        if (!atEnd()) {
            throw UnexpectedWord();
        }
    } catch (const UnexpectedWord&) {
        throw Impossible("expected " + name + " " + command->second.expected);
    }
}

std::string Recorder::word() {
    std::string next;
    if (!(words_ >> next)) {
        throw UnexpectedWord();
    }
    return next;
}

int Recorder::tile() {
    const int tile = messageBody({"B:" + word()}, {}).front();
    if (tileSpriteName(tile - 1).empty()) {
        throw UnexpectedWord();
    }
    return tile;
}

int Recorder::newTile() {
    const int next = tile();
    if (++seen_[next] > 4) {
        throw Impossible("this would be the fifth " + tileSpriteName(next - 1));
    }
    return next;
}

// One for each chair: what some win the others lose.
std::vector<int> Recorder::scores() {
    std::vector<int> all;
    for (int chair = 0; chair < players(); ++chair) {
        all.push_back(valueOf<int>(word()));
    }
    if (std::accumulate(all.begin(), all.end(), 0) != 0) {
        throw Impossible("the scores don't add up to 0");
    }
    return all;
}

Bytes Recorder::fields() {
    ZOzWriter writer;
    while (!atEnd()) {
        const auto field = word();
        if (field == "hands") {
            writeHands(writer);
        } else if (field == "melds") {
            writeMelds(writer);
        } else if (field == "scores") {
            for (const int score : rounds_.back().scores) {
                writer.writeInt(score);
            }
        } else if (field == "totals") {
            for (int chair = 0; chair < players(); ++chair) {
                writer.writeInt(static_cast<int>(*userAt(chair).lScore));
            }
        } else {
            writer.writeBytes(messageBody({field}, {}));
        }
    }
    return writer.bytes();
}

void Recorder::writeHands(ZOzWriter& writer) const {
    constexpr std::size_t standing = 13;
    for (const auto& seat : seats_) {
        auto slots = seat.standing;
        slots.resize(standing);
        slots.push_back(seat.drawn);
        for (const int tile : slots) {
            writer.writeByte(tile);
        }
    }
}

void Recorder::writeMelds(ZOzWriter& writer) const {
    constexpr std::size_t most = 4;
    for (const auto& seat : seats_) {
        auto melds = seat.melds;
        melds.resize(most);
        for (const auto& meld : melds) {
            writer.writeByte(meld.cbWeaveKind);
            writer.writeByte(meld.cbCenterCard);
            writer.writeByte(meld.cbPublicCard);
            writer.writeUShort(meld.wProvideUser);
        }
    }
}

void Recorder::add(int item, const Bytes& payload) {
    auto& file = rounds_.back().file;
    WritePR_DataHead(file, {item, static_cast<int>(payload.size()), 0});
    file.writeBytes(payload);
}

void Recorder::addBytes(int item, std::initializer_list<int> bytes) {
    add(item, Bytes(bytes.begin(), bytes.end()));
}

User& Recorder::userAt(int chair) {
    if (auto* user = data().getUserByChair(chair)) {
        return *user;
    }
    throw Impossible("nobody sits on chair " + std::to_string(chair));
}

void Recorder::round() {
    if (kind_ == 0 || !data().roomData || players() < 2) {
        throw Impossible("a round needs a kind, a room and its users");
    }
    rounds_.push_back({scores(), {}});
    auto& round = rounds_.back();
    seats_.assign(static_cast<std::size_t>(players()), {});
    seen_.clear();
    discarded_ = 0;

    RecordHeader header;
    header.baseInfo.wKindID = kind_;
    header.baseInfo.wServerType = SERVER_TYPE_ROOM;
    header.baseInfo.wChairCount = players();
    for (int chair = 0; chair < players(); ++chair) {
        auto& user = userAt(chair);
        const auto before = user.lScore.value_or(0);
        header.baseInfo.users.push_back(
            {user.cbGender, user.szNickName, chair, user.wFaceID, user.dwUserID, before});
        user.lScore = before + round.scores[static_cast<std::size_t>(chair)];
    }
    WriteRecordHeader(round.file, header);
    ZOzWriter room;
    WritePR_OpenRoomInfo(room, *data().roomData);
    add(Room, room.bytes());
    data().addOpenPlayCount(1);
}

void Recorder::hand() {
    constexpr std::size_t standing = 13;
    turn_ = chair();
    while (seat().standing.size() < standing) {
        seat().standing.push_back(newTile());
    }
    if (!atEnd()) {
        seat().drawn = newTile();
    }
}

void Recorder::score() {
    ZOzWriter writer;
    writer.writeByte(turn_);
    for (const int score : scores()) {
        writer.writeInt(score);
    }
    add(GangScore, writer.bytes());
}

void Recorder::item() {
    const int identifier = valueOf<std::uint16_t>(word());
    add(identifier, fields());
}

void Recorder::turn() {
    static const std::map<std::string, void (Recorder::*)()> moves = {
        {"draw", &Recorder::draw}, {"tail", &Recorder::drawFromTail}, {"discard", &Recorder::discard},
        {"chi", &Recorder::chi},   {"peng", &Recorder::peng},         {"gang", &Recorder::gang},
    };
    turn_ = chair();
    while (!atEnd()) {
        const auto move = moves.find(word());
        if (move == moves.end()) {
            throw UnexpectedWord();
        }
        (this->*move->second)();
    }
}

void Recorder::take(bool tail) {
    if (seat().hasToDiscard()) {
        throw Impossible("chair " + std::to_string(turn_) + " has to discard first");
    }
    discarded_ = 0;
    seat().drawn = newTile();
    addBytes(Draw, {turn_, seat().drawn, tail});
}

void Recorder::discard() {
    if (!seat().hasToDiscard()) {
        throw Impossible("it isn't the turn of chair " + std::to_string(turn_));
    }
    discarded_ = tile();
    discarder_ = turn_;
    seat().remove(discarded_);
    addBytes(Discard, {turn_, discarded_});
}

int Recorder::claimable() const {
    if (discarded_ == 0 || discarder_ == turn_) {
        throw Impossible("there is no discard to claim");
    }
    return discarded_;
}

// The two tiles of the hand tell which place in the sequence the claimed one has.
void Recorder::chi() {
    const int claimed = claimable();
    const std::vector<int> own{tile(), tile()};
    for (const int kind : {WIK_LEFT, WIK_CENTER, WIK_RIGHT}) {
        auto sequence = meldTiles(kind, claimed, MahjongProfile().chiSteps);
        std::erase(sequence, claimed);
        if (std::is_permutation(sequence.begin(), sequence.end(), own.begin(), own.end())) {
            seat().remove(own.front());
            seat().remove(own.back());
            return claim(kind);
        }
    }
    throw Impossible("the last discard and these tiles are no sequence");
}

void Recorder::peng() {
    seat().remove(claimable(), 2);
    claim(WIK_PENG);
}

// Of the last discard, or at the own turn of four tiles or the fourth for a peng.
void Recorder::gang() {
    const int four = tile();
    auto& melds = seat().melds;
    if (!seat().hasToDiscard()) {
        if (four != claimable()) {
            throw Impossible("the last discard is another tile");
        }
        seat().remove(four, 3);
        return claim(WIK_BU_GANG);
    }
    const auto peng = std::find_if(melds.begin(), melds.end(), [four](const WeaveItem& meld) {
        return meld.cbWeaveKind == WIK_PENG && meld.cbCenterCard == four;
    });
    const bool added = peng != melds.end();
    const int kind = added ? WIK_BU_GANG : WIK_AN_GANG;
    seat().remove(four, added ? 1 : 4);
    if (added) {
        peng->cbWeaveKind = kind;
    } else {
        melds.push_back({kind, four, four, turn_});
    }
    addBytes(Claim, {turn_, turn_, four, kind});
}

// The last discard becomes a meld.
void Recorder::claim(int kind) {
    const int claimed = std::exchange(discarded_, 0);
    seat().melds.push_back({kind, claimed, claimed, discarder_});
    addBytes(Claim, {turn_, discarder_, claimed, kind});
}

void Recorder::write(const std::filesystem::path& folder) const {
    std::filesystem::create_directories(folder);
    const auto open = [&folder](const std::string& name) {
        std::ofstream file(folder / name, std::ios::binary);
        file.exceptions(std::ios::failbit | std::ios::badbit);
        return file;
    };
    auto list = open("rounds.txt");
    int number = 0;
    for (const auto& round : rounds_) {
        const auto name = "round" + std::to_string(++number);
        const auto& bytes = round.file.bytes();
        open(name).write(reinterpret_cast<const char*>(bytes.data()),
                         static_cast<std::streamsize>(bytes.size()));
        list << name;
        for (int chair = 0; chair < players(); ++chair) {
            list << ' ' << userAt(chair).dwUserID << ':' << round.scores[static_cast<std::size_t>(chair)];
        }
        list << '\n';
    }
}

}  // namespace

void writeRecords(const std::filesystem::path& description, const std::filesystem::path& folder) {
    std::ifstream text(description);
    if (!text || std::filesystem::is_directory(description)) {
        throw ScriptError("the file " + description.string() + " can't be read");
    }
    Recorder recorder(description);
    for (const auto& [number, line] : readLines(text)) {
        try {
            recorder.read(line);
        } catch (const std::exception& error) {
            throw ScriptError(description.string() + ":" + std::to_string(number) + ": " + error.what());
        }
    }
    recorder.write(folder);
}
