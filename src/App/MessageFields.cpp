/*
 * Turns written fields such as B:5,0 into the bytes of a message. messageBody settles which game's
 * pieces count and passes the fields one by one to writeField, which splits width from values and
 * lets resolve expand repeats and references to the answered message before anything is written.
 * checkFields takes the same path with an empty answered message, so a malformed field shows
 * before there is a message to answer.
 */
#include "App/MessageFields.h"

#include <cstdint>
#include <map>
#include <stdexcept>

#include "App/ScriptWords.h"
#include "Games/Cards/Card.h"
#include "Games/Table/TableLogic.h"
#include "Shell/ZOzWriter.h"

namespace tables {

namespace {

// B and S are absent because writeField handles them itself: B needs the game's kind, which these
// functions don't receive, and S carries its length in the width. The type given to valueOf sets
// the range, so w takes -1 where W doesn't.
const std::map<std::string, void (*)(ZOzWriter&, const std::string&)> widths = {
    {"T",
     [](ZOzWriter& writer, const std::string& value) { writer.writeBoolean(valueOf(value, 0, 1) == 1); }},
    {"W",
     [](ZOzWriter& writer, const std::string& value) { writer.writeUShort(valueOf<std::uint16_t>(value)); }},
    {"w",
     [](ZOzWriter& writer, const std::string& value) { writer.writeUShort(valueOf<std::int16_t>(value)); }},
    {"D",
     [](ZOzWriter& writer, const std::string& value) { writer.writeUInt(valueOf<std::uint32_t>(value)); }},
    {"I", [](ZOzWriter& writer, const std::string& value) { writer.writeInt(valueOf<std::int32_t>(value)); }},
    {"L",
     [](ZOzWriter& writer, const std::string& value) { writer.writeLong(valueOf<std::int64_t>(value)); }},
};

// What a value stands for: with a star it comes several times, with a $ it is of the answered message.
std::vector<std::string> resolve(const std::string& value, const Bytes& answered) {
    if (!value.starts_with('$')) {
        const auto star = value.find('*');
        // 0*56 gives "0" fifty-six times. Without a star, substr(0, npos) below keeps the whole
        // value.
        const int times = star == value.npos ? 1 : valueOf(value.substr(star + 1), 1, 1000);
        return std::vector(static_cast<std::size_t>(times), value.substr(0, star));
    }
    const bool onwards = value.ends_with('-');
    // For $3- the size is 3, so one character is taken, "3", and first becomes 2, counted from
    // zero. The lower bound of 1 keeps the subtraction from wrapping around.
    const auto first = valueOf<std::size_t>(value.substr(1, value.size() - (onwards ? 2 : 1)), 1) - 1;
    if (!onwards) {
        return {std::to_string(first < answered.size() ? answered[first] : 0)};
    }
    // This stays empty when the message is shorter than that, and the value then adds nothing to
    // the body.
    std::vector<std::string> rest;
    for (std::size_t byte = first; byte < answered.size(); ++byte) {
        rest.push_back(std::to_string(answered[byte]));
    }
    return rest;
}

void writeField(ZOzWriter& writer, const std::string& field, const Bytes& answered, int kind) {
    const auto colon = field.find(':');
    if (colon == field.npos) {
        throw UnexpectedWord();
    }
    const auto width = field.substr(0, colon);
    const auto values = field.substr(colon + 1);
    // The text goes on unsplit, so commas, stars and dollars in it are kept as they are.
    if (width.starts_with('S')) {
        writer.writeGString(values, valueOf<std::uint16_t>(width.substr(1), 1));
        return;
    }
    const auto found = widths.find(width);
    const bool bytes = width == "B";
    if (!bytes && found == widths.end()) {
        throw UnexpectedWord();
    }
    for (const auto& value : split(values, ',')) {
        for (const auto& resolved : resolve(value, answered)) {
            if (bytes) {
                writer.writeByte(pieceOf(resolved, kind));
            } else {
                found->second(writer, resolved);
            }
        }
    }
}

}  // namespace

// A card, or a piece of the game; while none is played, of any.
int pieceOf(const std::string& name, int kind) {
    const int card = cardNamed(name);
    bool isOthers = false;
    for (const auto& [played, game] : GlobalDataManager::getInstance().gameLogics()) {
        const auto piece = game.pieces.find(name);
        // A piece of the wanted kind wins over a card of the same name. With kind 0 the first game
        // that has the name decides, unless it names a card.
        if (piece != game.pieces.end() && (kind == played || (kind == 0 && card == 0))) {
            return piece->second;
        }
        isOthers = isOthers || piece != game.pieces.end();
    }
    if (isOthers && card == 0) {
        throw std::runtime_error("this game has no " + name);
    }
    return card != 0 ? card : valueOf<std::uint8_t>(name);
}

Bytes messageBody(const std::vector<std::string>& fields, const Bytes& answered, int kind) {
    const auto* table = TableLogic::getInstance();
    // A table opened before the message is built supplies the kind. Without one it stays 0 and the
    // pieces of any registered game pass.
    kind = kind == 0 && table ? table->profile.kind : kind;
    ZOzWriter writer;
    for (const auto& field : fields) {
        try {
            writeField(writer, field, answered, kind);
        } catch (const UnexpectedWord&) {
            throw std::runtime_error("expected a field like B:5,0 or S32:TEXT, not \"" + field + "\"");
        }
    }
    return writer.bytes();
}

void checkFields(const std::vector<std::string>& fields) {
    // With nothing answered, $1 becomes 0 and $3- nothing, so references pass whatever message
    // comes later.
    messageBody(fields, {});
}

}  // namespace tables
