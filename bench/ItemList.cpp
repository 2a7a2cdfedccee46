// An inventory of 1,000 runes: what opening, sorting and scrolling its list cost, in frames at 60 in a
// second.
#include <benchmark/benchmark.h>

#include "bench/BagOfRunes.h"
#include "bench/FramesOf.h"
#include "boot/Content.h"
#include "engine/objects/Lifecycle.h"
#include "engine/objects/Scenes.h"
#include "engine/screen/Screens.h"
#include "menus/shared/CardList.h"
#include "menus/shared/items/InvenItemList.h"

static void ListOf1000Items(benchmark::State& state) {
    if (!Content::Open()) return state.SkipWithError("the content is not packed");
    Screens::Start(nullptr);
    FillBagWithRunes(1000);
    std::map<std::string, double> frames;
    for (auto _ : state) {
        Ref<InvenItemList> list;
        Ref<Object> scene;
        frames["open"] += FramesOf([&] {
            scene = Scenes::Load("ZiVuriScreen_InvenList");
            list = scene->FindIn<InvenItemList>();
            // The kind to show has to be set before MakeInvenList builds the list from it.
            list->sortSet = {static_cast<int>(_tagInventoryItemType::RUNE)};
            list->MakeInvenList();
        });
        frames["sort"] += FramesOf([&] { list->SortReload(); });
        // The same call as in "open", but on a scene that is already loaded, so the two can be
        // told apart.
        frames["rebuild"] += FramesOf([&] { list->MakeInvenList(); });
        frames["scroll"] += FramesOf([&] { list->tabScroll->ScrollTo(500); });
        // Overwritten in each round: it tells how long the list was, so that a fast result from an
        // empty list is noticed.
        state.counters["items"] = static_cast<double>(list->listHeroShow.size());
        // Removed before the next round loads the scene again; the counters leave this time out.
        scene->DestroyNow();
    }
    // From sums over the rounds to frames for one round.
    for (auto& [name, sum] : frames) state.counters[name] = sum / static_cast<double>(state.iterations());
    Lifecycle::EndAll();
}
BENCHMARK(ListOf1000Items)->Unit(benchmark::kMillisecond);
