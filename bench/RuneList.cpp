// A bag of 2,000 runes: what opening, sorting and filtering its list cost, in frames at 60 in a second. None
// may take more than three.
#include <benchmark/benchmark.h>

#include "bench/BagOfRunes.h"
#include "bench/FramesOf.h"
#include "boot/Content.h"
#include "engine/objects/Lifecycle.h"
#include "engine/objects/Scenes.h"
#include "engine/screen/Screens.h"
#include "menus/shared/runes/InvenRuneList.h"

static void ListOf2000Runes(benchmark::State& state) {
    constexpr int SPEED = 7;
    if (!Content::Open()) return state.SkipWithError("the content is not packed");
    Screens::Start(nullptr);
    FillBagWithRunes(2000);
    std::map<std::string, double> frames;
    for (auto _ : state) {
        Ref<Object> scene;
        // Loading the scene is the whole step: no separate call to build the list follows, and its
        // length is read just below.
        frames["open"] += FramesOf([&] { scene = Scenes::Load("ZiVuriPopup_HeroRune"); });
        // Looked up outside the timed steps; the list belongs to this round's scene and is fetched
        // anew after each load.
        Ref<InvenRuneList> list = scene->FindIn<InvenRuneList>();
        state.counters["runes"] = static_cast<double>(list->listHeroShow.size());
        frames["sort"] += FramesOf([&] { list->SortReload(); });
        frames["filter"] += FramesOf(
            [&] { list->SetSelectFilter({.sortIndex = RuneOrder::SUB_OPTION_1, .nSub1Option = SPEED}); });
        // Empty braces pass a filter of defaults, which takes back the one set just before.
        frames["unfilter"] += FramesOf([&] { list->SetSelectFilter({}); });
        // The next round opens the scene afresh; this clearing is not in the counters.
        scene->DestroyNow();
    }
    for (auto& [name, sum] : frames) state.counters[name] = sum / static_cast<double>(state.iterations());
    Lifecycle::EndAll();
}
BENCHMARK(ListOf2000Runes)->Unit(benchmark::kMillisecond);
