/*
 * Times two hand-search classes on the same two queries, with one shared loop that feeds each
 * query pre-generated random hands.
 */
#include <benchmark/benchmark.h>

#include "Games/Mahjong/DODANewUtils.h"
#include "PlainSearch.h"
#include "RandomHands.h"

namespace tables {

namespace {

// The time of one hand with as many wild tiles as the argument says, over the same hands for both searches.
template <class Search, class Ask>
void measure(benchmark::State& state, Ask ask) {
    RandomHands random;
    // Filled before the timed loop, so generating hands is not measured.
    std::vector<RandomHand> hands(100);
    for (auto& hand : hands) {
        hand = random.next(static_cast<int>(state.range(0)));
    }
    Search search;
    std::size_t next = 0;
    for (auto _ : state) {
        // The index wraps, so iteration 101 reuses hand 0.
        const auto& [tiles, LaiZiCards] = hands[next++ % hands.size()];
        search.LaiZiCards = LaiZiCards;
        // Keeps the compiler from discarding the unused result and the search with it.
        benchmark::DoNotOptimize(ask(search, tiles));
    }
}

template <class Search>
void Ready(benchmark::State& state) {
    measure<Search>(state, [](const Search& search, auto& hand) { return search.convertIsTingPai(hand); });
}

template <class Search>
void List(benchmark::State& state) {
    measure<Search>(state, [](const Search& search, auto& hand) { return search.getHuCardList(hand); });
}

// Runs with 0, 2, 4, 6 and 8 wild tiles.
BENCHMARK(Ready<DODANewUtils>)->DenseRange(0, 8, 2);
BENCHMARK(Ready<PlainSearch>)->DenseRange(0, 8, 2);
BENCHMARK(List<DODANewUtils>)->DenseRange(0, 8, 2)->Unit(benchmark::kMicrosecond);
// The fixed 100 iterations equal the hand count, so one run visits each hand exactly once; change
// both together.
BENCHMARK(List<PlainSearch>)->DenseRange(0, 8, 2)->Unit(benchmark::kMicrosecond)->Iterations(100);

}  // namespace

}  // namespace tables
