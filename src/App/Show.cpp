/*
 * Shows a game from its sample files, in a window or as a folder of pictures. The game's code
 * picks a TableScript: a live one plays its sample file, any other has its sample rounds written
 * to a scratch folder and replays them from there. The layer must be started before the game is
 * looked up, and the script is started only once it is settled whether there is a window.
 */
#include "App/Show.h"

#include <algorithm>
#include <cctype>
#include <iostream>
#include <map>
#include <sstream>
#include <stdexcept>

#include "App/Album.h"
#include "App/Face/Window.h"
#include "App/Games.h"
#include "App/RecordWriter.h"
#include "App/TableScript.h"
#include "Common/GameKindDefine.h"
#include "Engine/Widgets.h"
#include "Shell/GlobalDataManager.h"

namespace tables {

namespace {

namespace fs = std::filesystem;

// Of the games whose folder is named otherwise.
const std::map<std::string, std::string> codesByFolder = {
    {"DOVO", "DEZADO"}, {"GDJPH", "GDJPHMJ"}, {"GDTDH", "GDTDHMJ"}};

// A new folder that goes with its owner.
class Scratch {
  public:
    Scratch() {
        auto name = (fs::temp_directory_path() / "play-XXXXXX").string();
        // mkdtemp writes the final name over the X's, so it needs a string of its own to change,
        // and path is taken only afterwards.
        if (!mkdtemp(name.data())) {
            throw std::runtime_error("no folder can be made in " + fs::temp_directory_path().string());
        }
        path = name;
    }
    Scratch(const Scratch&) = delete;
    ~Scratch() {
        // With an error code remove_all reports a failure instead of throwing, which a destructor
        // must not do.
        std::error_code ignored;
        fs::remove_all(path, ignored);
    }

    fs::path path;
};

// "DODA" and "live" give doda-live.txt in the samples folder.
fs::path sample(std::string game, const std::string& kind) {
    std::ranges::transform(game, game.begin(), [](unsigned char c) { return std::tolower(c); });
    return fs::path(SAMPLES) / (game + "-" + kind + ".txt");
}

// The player's settings stay on this machine.
void keepPreferences(World& world) {
    const std::unique_ptr<char, void (*)(void*)> folder(SDL_GetPrefPath("", "tables"), SDL_free);
    if (folder) {
        world.preferences.keepIn(fs::path(folder.get()) / "preferences.txt");
    }
}

// The lines that show the game: its live sample, or a replay of its sample rounds.
std::unique_ptr<TableScript> script(World& world, const ShowOptions& options, const fs::path& records) {
    const auto quiet = [](const std::string&) {};
    const auto* kind = GetKindInfoByCode(options.game);
    if (!kind || !GlobalDataManager::getInstance().gameLogics().contains(kind->kind)) {
        throw std::runtime_error("there is no game " + options.game + ", but " + gameList() +
                                 "; play --help tells more");
    }
    if (options.live && !fs::exists(sample(options.game, "live"))) {
        throw std::runtime_error(options.game + " has no live table; play --help lists those that have");
    }
    if (options.live) {
        return std::make_unique<TableScript>(world, sample(options.game, "live"), quiet);
    }
    writeRecords(sample(options.game, "rounds"), records);
    // The script is a single line made here. The game's code takes the place of a file name, so an
    // error in it starts with "DODA:1:".
    std::istringstream lines("replay " + std::to_string(kind->kind) + " " + records.string() + "\n");
    return std::make_unique<TableScript>(world, options.game, std::move(lines), quiet);
}

// Turns the pages of a replay until its last round is over.
void photograph(World& world, const fs::path& folder) {
    constexpr double longestPause = 25;
    Album album(world, folder);
    album.follow(longestPause);
    // Without a Next button only the first page is followed; with one, the clicks go on until a
    // UITip is in the scene.
    const auto next = world.scene.find("UI/UI_RePlay/Next");
    while (next && !world.scene.find("UITip")) {
        next->get<Button>()->click();
        album.follow(longestPause);
    }
    std::cout << album.pictures() << " pictures in " << folder.string() << '\n';
}

}  // namespace

std::string gameList() {
    std::string list;
    for (const auto& [kind, entry] : GlobalDataManager::getInstance().gameLogics()) {
        const auto* info = GetKindInfoByKindID(kind);
        if (info && info->serverType == SERVER_TYPE_ROOM) {
            // An entry reads like "CODE (7, live)", or "CODE (7)" without a live sample.
            const auto* live = fs::exists(sample(info->code, "live")) ? ", live)" : ")";
            list += (list.empty() ? "" : ", ") + info->code + " (" + std::to_string(kind) + live;
        }
    }
    return list;
}

void show(ShowOptions options) {
    if (const auto game = codesByFolder.find(options.game); game != codesByFolder.end()) {
        options.game = game->second;
    }
    // Locals go in reverse order: the script before the world, whose scheduler its destructor
    // still uses, and the folder last.
    const Scratch scratch;
    World world;
    startLayer();
    world.output.listen([](const Event& event) {
        if (event.what == "unsaved") {
            std::cerr << "play: " << event.detail << '\n';
        }
    });
    const auto lines = script(world, options, scratch.path);
    if (options.pictures) {
        lines->start();
        return photograph(world, *options.pictures);
    }
    std::optional<Window> window;
    try {
        // No line has been played yet when NoDisplay is thrown, so the same script can still be
        // started for the pictures.
        window.emplace(world, options.game);
    } catch (const NoDisplay&) {
        std::cout << "There is no display; ";
        lines->start();
        return photograph(world, "build/" + options.game + "-pictures");
    }
    // Picture runs have returned by now, so they never touch the player's preferences file.
    keepPreferences(world);
    lines->start();
    window->run();
}

}  // namespace tables
