/*
 * Times how fast a recorded round can be simulated without drawing. Each iteration builds a fresh
 * world, starts the replay and advances it frame by frame until the settlement opens.
 */
#include <benchmark/benchmark.h>

#include <filesystem>
#include <sstream>

#include "App/Games.h"
#include "App/RecordWriter.h"
#include "App/TableScript.h"
#include "Engine/Widgets.h"

namespace tables {

namespace {

// A recorded round in simulated time, from the deal to the settlement.
void Replay(benchmark::State& state) {
    constexpr double frame = 1.0 / 60;
    const auto folder = std::filesystem::temp_directory_path() / "bench-replay";
    writeRecords("samples/doda-rounds.txt", folder);
    double played = 0;
    for (auto _ : state) {
        World world;
        startLayer();
        TableScript script(world, "replay", std::istringstream("replay 740 " + folder.string()),
                           [](const std::string&) {});
        script.start();
        const auto settlement = world.scene.find("UI/UI_Settlement");
        while (!settlement->activeSelf()) {
            world.advance(frame);
        }
        // Each world's clock starts anew, so the seconds of all iterations are added up.
        played += world.scheduler.now();
    }
    // As a rate, the simulated seconds are divided by the measured ones: 120 played in half a
    // second give 240.
    state.counters["times faster than it plays"] = benchmark::Counter(played, benchmark::Counter::kIsRate);
    std::filesystem::remove_all(folder);
}

BENCHMARK(Replay)->Unit(benchmark::kMillisecond);

}  // namespace

}  // namespace tables
