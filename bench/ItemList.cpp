// An inventory of 1,000 runes: what opening, sorting and scrolling its list cost, in frames at 60 in a
// second.
#include <benchmark/benchmark.h>

#include "bench/FramesOf.h"
#include "boot/Content.h"
#include "engine/objects/Lifecycle.h"
#include "engine/objects/Scenes.h"
#include "engine/screen/Screens.h"
#include "menus/shared/CardList.h"
#include "menus/shared/items/InvenItemList.h"
#include "sandbox/item/Inventory.h"
#include "sandbox/item/Runes.h"
#include "sandbox/player/Chance.h"
#include "state/item/ItemStore.h"

static void ListOf1000Items(benchmark::State& state) {
    if (!Content::Open()) return state.SkipWithError("the content is not packed");
    Screens::Start(nullptr);
    Chance dice;
    for (int serial = 1; serial <= 1000; ++serial) {
        Ptr<RuneData> rune = RollRune(dice, RuneItemID(1 + serial % 6, 0, 1 + serial % 5, 4));
        rune->ISN = serial;
        rune->FindBaseData();
        UserData::dInventoryDatas->Datas.Set(serial, StackOf(rune));
    }
    std::map<std::string, double> frames;
    for (auto _ : state) {
        Ref<InvenItemList> list;
        Ref<Object> scene;
        frames["open"] += FramesOf([&] {
            scene = Scenes::Load("ZiVuriScreen_InvenList");
            list = scene->FindIn<InvenItemList>();
            list->sortSet = {static_cast<int>(_tagInventoryItemType::RUNE)};
            list->MakeInvenList();
        });
        frames["sort"] += FramesOf([&] { list->SortReload(); });
        frames["rebuild"] += FramesOf([&] { list->MakeInvenList(); });
        frames["scroll"] += FramesOf([&] { list->tabScroll->ScrollTo(500); });
        state.counters["items"] = static_cast<double>(list->listHeroShow.size());
        scene->DestroyNow();
    }
    for (auto& [name, sum] : frames) state.counters[name] = sum / static_cast<double>(state.iterations());
    Lifecycle::EndAll();
}
BENCHMARK(ListOf1000Items)->Unit(benchmark::kMillisecond);
