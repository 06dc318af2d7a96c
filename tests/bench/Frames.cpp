/*
 * Measures what a frame costs while recorded rounds are replayed and drawn. Every sample list
 * found at start becomes a benchmark; its rounds are written to a temporary folder, played by a
 * one-line script and drawn at 60 frames per simulated second. Results go into the counters: the
 * first, the worst and the mean frame, and the cost of a resting window.
 */
#include <benchmark/benchmark.h>

#include <algorithm>
#include <ctime>
#include <filesystem>
#include <sstream>

#include "App/Face/Window.h"
#include "App/Games.h"
#include "App/RecordFolder.h"
#include "App/RecordWriter.h"
#include "App/TableScript.h"
#include "Engine/Widgets.h"

namespace tables {

namespace {

namespace fs = std::filesystem;

// std::clock counts processor time, so waiting doesn't add to the result.
double milliseconds(std::clock_t since) {
    return 1000.0 * static_cast<double>(std::clock() - since) / CLOCKS_PER_SEC;
}

// Gives the processor's milliseconds for a frame and its picture.
double draw(World& world, Face& face, SDL_Surface& screen) {
    const auto began = std::clock();
    world.advance(1.0 / 60);
    face.draw(world, screen);
    return milliseconds(began);
}

// Gives the processor's milliseconds a second while nothing moves and the window rests.
double idle(World& world, Face& face, SDL_Surface& screen) {
    constexpr double seconds = 10;
    const auto began = std::clock();
    for (double passed = 0; passed < seconds;) {
        // Sleeps until the next thing is due, but at least one frame: something due in a
        // millisecond still gives a rest of 1/60.
        const double rest = std::max(1.0 / 60, world.scheduler.untilNext(Window::longestRest));
        world.advance(rest);
        face.refresh(world, screen);
        passed += rest;
    }
    return milliseconds(began) / seconds;
}

// The sample rounds of a game, each until its settlement has been seen for a while.
void Frames(benchmark::State& state, const fs::path& sample) {
    // About 28 simulated minutes at 60 frames a second; it ends the loop if the rounds never do.
    constexpr int longest = 100'000;
    const auto folder = fs::temp_directory_path() / "bench-frames";
    writeRecords(sample, folder);
    const int kind = RecordFolder(folder).playRecord()->header.baseInfo.wKindID;
    const auto replay = "replay " + std::to_string(kind) + " " + folder.string();
    for (auto _ : state) {
        World world;
        startLayer();
        TableScript script(world, "replay", std::istringstream(replay), [](const std::string&) {});
        script.start();
        const auto settlement = world.scene.find("UI/UI_Settlement");
        const auto next = world.scene.find("UI/UI_RePlay/Next")->get<Button>();

        Face face;
        const auto screen = Picture(1422, 800).take();
        // Counted apart, so the first picture doesn't distort the worst and mean values.
        state.counters["first ms"] = draw(world, face, *screen);
        double worst = 0;
        double all = 0;
        int frames = 0;
        // Runs over all rounds until a UITip appears. settled counts the frames in a row with the
        // settlement open and falls back to 0 when it closes.
        for (int settled = 0; !world.scene.find("UITip"); ++frames) {
            if (frames == longest) {
                state.SkipWithError("a round has no end");
                break;
            }
            const double spent = draw(world, face, *screen);
            worst = std::max(worst, spent);
            all += spent;
            settled = settlement->activeSelf() ? settled + 1 : 0;
            // 300 frames are five seconds. Testing for equality clicks Next once per settlement,
            // although the count runs on.
            if (settled == 300) {
                // Rest is measured at the first settlement only.
                if (state.counters.count("idle ms/s") == 0) {
                    state.counters["idle ms/s"] = idle(world, face, *screen);
                }
                next->click();
            }
        }
        state.counters["worst ms"] = worst;
        state.counters["mean ms"] = all / frames;
    }
    fs::remove_all(folder);
}

// Its initializer registers the benchmarks before main runs them. "samples" is relative, so the
// program must start in the folder that holds it.
const bool listed = [] {
    for (const auto& file : fs::directory_iterator("samples")) {
        const auto name = file.path().filename().string();
        if (name.ends_with("-rounds.txt")) {
            benchmark::RegisterBenchmark(("Frames/" + name).c_str(), Frames, file.path())
                ->Iterations(1)
                ->Unit(benchmark::kSecond);
        }
    }
    return true;
}();

}  // namespace

}  // namespace tables
