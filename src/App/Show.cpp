#include "App/Show.h"

#include <algorithm>
#include <iostream>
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

fs::path sample(std::string game, const std::string& kind) {
    std::transform(game.begin(), game.end(), game.begin(), [](unsigned char c) { return std::tolower(c); });
    const auto file = fs::path(SAMPLES) / (game + "-" + kind + ".txt");
    if (!fs::exists(file)) {
        throw std::runtime_error("there is no sample " + file.string());
    }
    return file;
}

// The lines that show the game: its live sample, or a replay of its sample rounds.
std::unique_ptr<TableScript> script(World& world, const ShowOptions& options, const fs::path& records) {
    const auto quiet = [](const std::string&) {};
    const auto* kind = GetKindInfoByCode(options.game);
    if (!kind || !GlobalDataManager::getInstance().gameLogics().contains(kind->kind)) {
        throw std::runtime_error("there is no game " + options.game + ", but " + gameList());
    }
    if (options.live) {
        return std::make_unique<TableScript>(world, sample(options.game, "live"), quiet);
    }
    writeRecords(sample(options.game, "rounds"), records);
    std::istringstream lines("replay " + std::to_string(kind->kind) + " " + records.string() + "\n");
    return std::make_unique<TableScript>(world, options.game, std::move(lines), quiet);
}

// Turns the pages of a replay until its last round is over.
void photograph(World& world, const fs::path& folder) {
    constexpr double longestPause = 25;
    Album album(world, folder);
    album.follow(longestPause);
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
            list += (list.empty() ? "" : ", ") + info->code + " (" + std::to_string(kind) + ")";
        }
    }
    return list;
}

void show(const ShowOptions& options) {
    const auto scratch = fs::temp_directory_path() / "play";
    World world;
    startLayer();
    const auto lines = script(world, options, scratch / options.game);
    if (options.pictures) {
        lines->start();
        return photograph(world, *options.pictures);
    }
    std::optional<Window> window;
    try {
        window.emplace(world, options.game);
    } catch (const std::exception&) {
        std::cout << "There is no display; ";
        lines->start();
        return photograph(world, scratch / "pictures");
    }
    lines->start();
    window->run();
}

}  // namespace tables
