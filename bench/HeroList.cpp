// A list of 500 heroes, all in runes: what opening, sorting and filtering it cost, in frames at 60 in a
// second.
#include <benchmark/benchmark.h>

#include "bench/FramesOf.h"
#include "boot/Content.h"
#include "engine/objects/Lifecycle.h"
#include "engine/objects/Scenes.h"
#include "engine/screen/Screens.h"
#include "menus/shared/heroes/HeroItemList.h"
#include "sandbox/hero/Heroes.h"
#include "sandbox/player/Chance.h"
#include "state/hero/HeroStore.h"

namespace {

void OwnManyHeroes(int count) {
    Chance dice;
    std::vector<int> kinds = SummonedHeroIDs();
    for (int serial = 1; serial <= count; ++serial) {
        // The remainder walks through the kinds in a circle, so heroes repeat once the serials
        // pass the number of kinds. There must be at least one kind, or the remainder would divide
        // by zero.
        Ptr<HeroData> hero = MakeHero(kinds[static_cast<size_t>(serial) % kinds.size()]);
        hero->HSN = serial;
        // Levels run from 1 to 40: serial 39 gets 40 and serial 40 gets 1 again.
        SetLevel(*hero, 1 + serial % 40);
        for (auto& rune : RollRunesToWear(dice, 5, 12)) {
            rune->FindBaseData();
            hero->dRuneDatas->SetData(rune);
        }
        hero->FindBaseData();
        UserData::dHeroDatas->Datas.Set(serial, hero);
    }
}

void ListOf500Heroes(benchmark::State& state) {
    if (!Content::Open()) return state.SkipWithError("the content is not packed");
    Screens::Start(nullptr);
    OwnManyHeroes(500);
    // A name used for the first time starts at 0, so the sums need no set-up.
    std::map<std::string, double> frames;
    for (auto _ : state) {
        Ref<HeroItemList> list;
        Ref<Object> scene;
        frames["open"] += FramesOf([&] {
            scene = Scenes::Load("ZiVuriHeroList");
            list = scene->FindIn<HeroItemList>();
            list->MakeHeroList();
        });
        // Each of these calls passes a new filter in which just the named field differs from its
        // default.
        frames["by_name"] += FramesOf([&] { list->SetSelectFilter({.orderIndex = HeroOrder::NAME}); });
        frames["by_attack"] += FramesOf([&] { list->SetSelectFilter({.orderIndex = HeroOrder::ATTACK}); });
        frames["filter"] += FramesOf([&] { list->SetSelectFilter({.nAttr = 0b11}); });
        frames["scroll"] += FramesOf([&] { list->TutorialMoveScroll(100); });
        list->SetSelectFilter();
        // This lies outside FramesOf, so the counters leave it out, though the benchmark's own
        // time includes it.
        scene->DestroyNow();
    }
    // The sums become means for one round.
    for (auto& [name, sum] : frames) state.counters[name] = sum / static_cast<double>(state.iterations());
    Lifecycle::EndAll();
}
BENCHMARK(ListOf500Heroes)->Unit(benchmark::kMillisecond);

}  // namespace
