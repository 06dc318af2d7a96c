#include "App/RecordWriter.h"

#include <fstream>
#include <memory>

#include "App/DDZRecorder.h"
#include "App/HAGDRecorder.h"
#include "App/HMCPRecorder.h"
#include "App/TileRecorder.h"
#include "Common/GameKindDefine.h"

namespace tables {

// The first line names the game.
static std::unique_ptr<Recorder> recorder(const std::string& line, const std::filesystem::path& file) {
    std::istringstream words(line);
    std::string name;
    std::string number;
    if (!(words >> name >> number) || name != "kind") {
        throw Impossible("expected kind KIND");
    }
    const int kind = valueOf(number, 1);
    const auto* game = GetKindInfoByKindID(kind);
    if (game && game->code == "DDZ") {
        return std::make_unique<DDZRecorder>(kind, file);
    }
    if (game && game->code == "HAGD") {
        return std::make_unique<HAGDRecorder>(kind, file);
    }
    if (game && game->code == "HMCP") {
        return std::make_unique<HMCPRecorder>(kind, file);
    }
    return std::make_unique<TileRecorder>(kind, file);
}

void writeRecords(const std::filesystem::path& description, const std::filesystem::path& folder) {
    std::ifstream text(description);
    if (!text || std::filesystem::is_directory(description)) {
        throw ScriptError("the file " + description.string() + " can't be read");
    }
    std::unique_ptr<Recorder> rounds;
    for (const auto& [number, line] : readLines(text)) {
        try {
            if (rounds) {
                rounds->read(line);
            } else {
                rounds = recorder(line, description);
            }
        } catch (const std::exception& error) {
            throw ScriptError(description.string() + ":" + std::to_string(number) + ": " + error.what());
        }
    }
    if (!rounds) {
        throw ScriptError("the file " + description.string() + " is empty");
    }
    rounds->write(folder);
}

}  // namespace tables
