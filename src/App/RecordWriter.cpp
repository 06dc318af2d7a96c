/*
 * Turns a text description of rounds into record files. The first line chooses a Recorder for the
 * game, the following lines are read by it in order, and the recorder writes its files after the
 * last one. Errors on the way gain the description's path and line number.
 */
#include "App/RecordWriter.h"

#include <fstream>
#include <map>
#include <memory>

#include "App/DDZRecorder.h"
#include "App/HAGDRecorder.h"
#include "App/HMCPRecorder.h"
#include "App/TileRecorder.h"
#include "Common/GameKindDefine.h"

namespace tables {

namespace {

using Make = std::unique_ptr<Recorder> (*)(int kind, const std::filesystem::path& file);

// Its instances share one signature, so plain function pointers to them fit into the map although
// the recorders differ in type.
template <class T>
std::unique_ptr<Recorder> make(int kind, const std::filesystem::path& file) {
    return std::make_unique<T>(kind, file);
}

// By the game's code; every other game is mahjong.
const std::map<std::string, Make> recorders = {
    {"DDZ", make<DDZRecorder>}, {"HAGD", make<HAGDRecorder>}, {"HMCP", make<HMCPRecorder>}};

// The first line names the game.
std::unique_ptr<Recorder> recorder(const std::string& line, const std::filesystem::path& file) {
    std::istringstream words(line);
    std::string name;
    std::string number;
    if (!(words >> name >> number) || name != "kind") {
        throw Impossible("expected kind KIND");
    }
    const int kind = valueOf(number, 1);
    // A kind that isn't known, or whose code isn't in the map, gets the TileRecorder.
    const auto* game = GetKindInfoByKindID(kind);
    const auto own = game ? recorders.find(game->code) : recorders.end();
    return own == recorders.end() ? make<TileRecorder>(kind, file) : own->second(kind, file);
}

}  // namespace

std::string recordCommandList() {
    // Recorders are built here just for their command lists, with an empty path for the script.
    // Each is destroyed before the next is made.
    std::string all = "Mahjong:\n" + TileRecorder(DODA_GAME_KIND_ID, "").commandList();
    for (const auto& [code, makeRecorder] : recorders) {
        all += code + ":\n" + makeRecorder(GetKindInfoByCode(code)->kind, "")->commandList();
    }
    return all;
}

void writeRecords(const std::filesystem::path& description, const std::filesystem::path& folder) {
    std::ifstream text(description);
    if (!text || std::filesystem::is_directory(description)) {
        throw ScriptError("the file " + description.string() + " can't be read");
    }
    std::unique_ptr<Recorder> rounds;
    // Until a recorder exists the line must be the one with the kind.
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
    // A description without lines never made a recorder, so there would be nothing to call write
    // on.
    if (!rounds) {
        throw ScriptError("the file " + description.string() + " is empty");
    }
    rounds->write(folder);
}

}  // namespace tables
