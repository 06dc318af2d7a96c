#include "App/MessageFields.h"

#include <cstdint>
#include <map>
#include <stdexcept>

#include "App/ScriptWords.h"
#include "Shell/Table/TileWidgets.h"
#include "Shell/ZOzWriter.h"

namespace {

int byteOf(const std::string& value) {
    for (int tile = 1; !tileSpriteName(tile - 1).empty(); ++tile) {
        if (tileSpriteName(tile - 1) == value) {
            return tile;
        }
    }
    return valueOf<std::uint8_t>(value);
}

const std::map<std::string, void (*)(ZOzWriter&, const std::string&)> widths = {
    {"B", [](ZOzWriter& writer, const std::string& value) { writer.writeByte(byteOf(value)); }},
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

std::string resolve(const std::string& value, const Bytes& answered) {
    if (!value.starts_with('$')) {
        return value;
    }
    const auto byte = valueOf<std::size_t>(value.substr(1), 1);
    if (byte > answered.size()) {
        throw std::runtime_error("the message awaited last has no byte " + value);
    }
    return std::to_string(answered[byte - 1]);
}

}  // namespace

Bytes messageBody(const std::vector<std::string>& fields, const Bytes& answered) {
    ZOzWriter writer;
    for (const auto& field : fields) {
        const auto colon = field.find(':');
        if (colon == field.npos) {
            throw UnexpectedWord();
        }
        const auto width = field.substr(0, colon);
        const auto values = field.substr(colon + 1);
        if (width.starts_with('S')) {
            writer.writeGString(values, valueOf<std::uint16_t>(width.substr(1), 1));
            continue;
        }
        const auto found = widths.find(width);
        if (found == widths.end()) {
            throw UnexpectedWord();
        }
        for (const auto& value : split(values, ',')) {
            const auto star = value.find('*');
            const int times = star == value.npos ? 1 : valueOf(value.substr(star + 1), 1, 1000);
            for (int i = 0; i < times; ++i) {
                found->second(writer, resolve(value.substr(0, star), answered));
            }
        }
    }
    return writer.bytes();
}

void checkFields(const std::vector<std::string>& fields) {
    constexpr std::size_t longestMessage = 65536;
    messageBody(fields, Bytes(longestMessage));
}
