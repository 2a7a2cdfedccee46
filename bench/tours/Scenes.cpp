// All scenes, as the tours reach them, with software drawing. `docs/speed.md` explains the figures.
#include <benchmark/benchmark.h>
#include <malloc.h>
#include <sys/resource.h>

#include <filesystem>

#include "bench/tours/Sightseer.h"
#include "engine/draw/Window.h"
#include "framework/Memory.h"

namespace {

constexpr double OPENING_LIMIT = 50, FRAME_LIMIT = 16.6;  // milliseconds
constexpr double MB = 1024 * 1024;

/// TOURS=mail in the environment walks only those of that feature.
std::string ChosenFeature() {
    const char* feature = std::getenv("TOURS");
    return feature ? feature : "";
}

std::vector<TourFile> ChosenTours() {
    std::vector<TourFile> tours = TourFile::All();
    if (std::string feature = ChosenFeature(); !feature.empty())
        std::erase_if(tours, [&](const TourFile& tour) { return tour.feature != feature; });
    return tours;
}

/// Prints their names, and answers how many they are.
int TellUnreached(const SceneCosts& costs) {
    int count = 0;
    for (std::filesystem::path file : ScenesWithoutTour({}, ChosenFeature())) {
        if (costs.contains(file.stem())) continue;
        std::printf("not reached: %s\n", file.c_str());
        ++count;
    }
    return count;
}

void PrintSlowestFirst(const SceneCosts& costs) {
    std::vector<std::pair<std::string, SceneCost>> rows(costs.begin(), costs.end());
    std::ranges::sort(rows, std::greater(), [](auto& row) {
        return std::max(row.second.opening.clock / OPENING_LIMIT, row.second.rest.clock / FRAME_LIMIT);
    });
    std::printf("%-46s %7s %7s %7s %7s %7s | %7s %7s %7s  %s\n", "milliseconds", "opens", "picture", "main",
                "all", "servers", "at rest", "main", "all", "tour");
    for (auto& [name, cost] : rows)
        std::printf("%-46s %7.1f %7.1f %7.1f %7.1f %7.1f | %7.1f %7.1f %7.1f  %s\n", name.c_str(),
                    cost.opening.clock, cost.picture.clock, cost.opening.thread, cost.opening.process,
                    cost.servers.thread, cost.rest.clock, cost.rest.thread, cost.rest.process,
                    cost.tour.c_str());
}

/// Each tour has a new client, so a scene finds neither its files read nor its pictures on the card.
void EveryScene(benchmark::State& state) {
    Window window;
    if (!window.Open({.isOffscreen = true, .waitsForScreen = false}))
        return state.SkipWithError("no drawing");
    SceneCosts costs;
    for (auto _ : state)
        for (const TourFile& tour : ChosenTours()) Sightseer(window, costs).Visit(tour);
    PrintSlowestFirst(costs);
    double opening = 0, rest = 0;
    for (auto& [name, cost] : costs) {
        opening = std::max(opening, cost.opening.clock);
        rest = std::max(rest, cost.rest.clock);
    }
    state.counters["scenes"] = static_cast<double>(costs.size());
    state.counters["unreached"] = TellUnreached(costs);
    state.counters["opening/limit"] = opening / OPENING_LIMIT;
    state.counters["rest/limit"] = rest / FRAME_LIMIT;
}
BENCHMARK(EveryScene)->Unit(benchmark::kSecond)->Iterations(1);

/// One client walks all tours three times. The stand-in servers live in its process and count with it.
void MemoryAfterEveryScene(benchmark::State& state) {
    Window window;
    if (!window.Open({.isOffscreen = true, .waitsForScreen = false}))
        return state.SkipWithError("no drawing");
    SceneCosts costs;
    Sightseer client(window, costs);
    std::vector<TourFile> tours = ChosenTours();
    auto isStart = [](const TourFile& tour) { return tour.feature == "boot"; };
    std::ranges::stable_partition(tours, isStart);  // once, and first: it drops all that the client holds
    for (auto _ : state) {
        for (std::string round : {"1", "2", "3"}) {
            costs.clear();
            for (const TourFile& tour : tours)
                if (!isStart(tour) || round == "1") client.Visit(tour);
            struct mallinfo2 heap = mallinfo2();
            state.counters["MB_" + round] = static_cast<double>(UtilFunction::UsedMemory()) / MB;
            state.counters["heap_" + round] = static_cast<double>(heap.uordblks + heap.hblkhd) / MB;
            state.counters["unreached_" + round] = TellUnreached(costs);
        }
    }
    rusage used{};
    getrusage(RUSAGE_SELF, &used);
    state.counters["peak_MB"] = static_cast<double>(used.ru_maxrss) / 1024;
}
BENCHMARK(MemoryAfterEveryScene)->Unit(benchmark::kSecond)->Iterations(1);

}  // namespace
