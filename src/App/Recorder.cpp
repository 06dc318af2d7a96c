/*
 * Replays described rounds and keeps each as the bytes of a record file. read sends room and user
 * lines through the table script's commands and other lines to the commands map, which derived
 * games can fill. Those commands work on the last of rounds_: beginRound adds it with its header,
 * add appends items and settle notes the scores. write then puts out the files and their list.
 */
#include "App/Recorder.h"

#include <sstream>

#include "App/Games.h"
#include "App/MessageFields.h"
#include "App/ScriptCommands.h"
#include "Engine/putFile.h"

namespace tables {

static constexpr int itemRoom = 7;

// Members are built in the order of their declaration, so world_ and scope_ exist before script_,
// which takes the world.
Recorder::Recorder(int kind, const std::filesystem::path& file)
    : commands{{"item",
                {"NUMBER FIELDS",
                 [this] {
                     const int identifier = valueOf<std::uint16_t>(word());
                     add(identifier, fields());
                 }}}},
      kind_(kind),
      scope_(world_),
      script_(world_, file, std::istringstream(), {}) {
    registerGames(data());
}

void Recorder::read(const std::string& line) {
    words_ = std::istringstream(line);
    // The line must not be empty, since front() is taken. The leading chair is left unread, so the
    // command under "0" still finds it as its first word.
    const bool isTurn = line.front() >= '0' && line.front() <= '9';
    const auto name = isTurn ? "0" : word();
    if (name == "room" || name == "user") {
        if (!rounds_.empty()) {
            throw Impossible("the room and its users come before their rounds");
        }
        // The steps are carried out at once, and their waits are passed over.
        for (const auto& step : readCommand(script_, line)) {
            step.play();
        }
        return;
    }
    const auto command = commands.find(name);
    // Before the first round nothing but "round" is let through, because add and settle work on
    // rounds_.back().
    if (command == commands.end() || (rounds_.empty() && name != "round")) {
        throw Impossible("expected a room, its users and their rounds, not \"" + name + "\"");
    }
    try {
        command->second.read();
        if (!atEnd()) {
            throw UnexpectedWord();
        }
    } catch (const UnexpectedWord&) {
        throw Impossible("expected " + name + " " + command->second.expected);
    }
}

Bytes Recorder::fields() {
    ZOzWriter writer;
    while (!atEnd()) {
        const auto field = word();
        // The game's own words come first; the rest must be ordinary fields. No message is
        // answered here, so $1 gives 0.
        if (!writeWord(field, writer)) {
            writer.writeBytes(messageBody({field}, {}, kind_));
        }
    }
    return writer.bytes();
}

User& Recorder::userAt(int chair) {
    if (auto* user = data().getUserByChair(chair)) {
        return *user;
    }
    throw Impossible("nobody sits on chair " + std::to_string(chair));
}

// Only a private room is told of in the file.
void Recorder::beginRound() {
    if (!data().roomData || players() < 2) {
        throw Impossible("a round needs a room and its users");
    }
    RecordHeader header;
    header.baseInfo.wKindID = kind_;
    header.baseInfo.wServerType = data().serverType;
    header.baseInfo.wChairCount = players();
    for (int chair = 0; chair < players(); ++chair) {
        const auto& user = userAt(chair);
        header.baseInfo.users.push_back(
            {user.cbGender, user.szNickName, chair, user.wFaceID, user.dwUserID, user.lScore.value_or(0)});
    }
    // The round has to be there before the header is written and before add is called, as both
    // write to the last one.
    rounds_.emplace_back();
    WriteRecordHeader(rounds_.back().file, header);
    if (data().isOpenRoom()) {
        ZOzWriter room;
        WritePR_OpenRoomInfo(room, *data().roomData);
        add(itemRoom, room.bytes());
    }
    // This comes after the room item, which is therefore written from the data before this round
    // is counted.
    data().addOpenPlayCount(1);
}

void Recorder::add(int item, const Bytes& payload) {
    auto& file = rounds_.back().file;
    // The head carries the payload's size and must come directly before it.
    WritePR_DataHead(file, {item, static_cast<int>(payload.size()), 0});
    file.writeBytes(payload);
}

// Needs a score for each chair. A user with 100 who wins 5 has 105 afterwards, and the next
// round's header starts from that.
void Recorder::settle(const std::vector<int>& scores) {
    rounds_.back().scores = scores;
    for (int chair = 0; chair < players(); ++chair) {
        auto& user = userAt(chair);
        user.lScore = user.lScore.value_or(0) + scores[chair];
    }
}

std::string Recorder::commandList() const {
    std::string all;
    for (const auto& [name, command] : commands) {
        all += "  " + name + (command.expected.empty() ? "" : " ") + command.expected + "\n";
    }
    return all;
}

void Recorder::write(const std::filesystem::path& folder) const {
    std::ostringstream list;
    int number = 0;
    for (const auto& round : rounds_) {
        const auto name = "round" + std::to_string(++number);
        const auto& bytes = round.file.bytes();
        putFile(folder / name, {reinterpret_cast<const char*>(bytes.data()), bytes.size()});
        list << name;
        // A round that was never settled has no scores, so its line holds just the name. Otherwise
        // it reads like "round1 1001:5 1002:-5", which RecordFolder takes apart again.
        for (std::size_t chair = 0; chair < round.scores.size(); ++chair) {
            list << ' ' << userAt(static_cast<int>(chair)).dwUserID << ':' << round.scores[chair];
        }
        list << '\n';
    }
    putFile(folder / "rounds.txt", list.str());
}

}  // namespace tables
