// Six heroes against six, automatic, in the battle's own scene with its HUD and effects: without a
// picture, and with one.
#include <benchmark/benchmark.h>

#include "battle/field/BattleChance.h"
#include "battle/field/GameManager.h"
#include "battle/field/PlayerManager.h"
#include "battle/field/TurnManager.h"
#include "battle/flow/InGamePlay03.h"
#include "bench/FramesOf.h"
#include "boot/Content.h"
#include "data/ResManager.h"
#include "engine/base/Clock.h"
#include "engine/base/Static.h"
#include "engine/draw/Gl.h"
#include "engine/draw/Window.h"
#include "engine/objects/Lifecycle.h"
#include "engine/objects/Scenes.h"
#include "engine/screen/Screens.h"
#include "sandbox/hero/Heroes.h"
#include "state/account/SessionChoices.h"
#include "state/hero/HeroUnitData.h"
#include "state/stage/PreLocalStatus.h"
#include "tests/Spent.h"

namespace {

// Sets up both teams anew before each load, as the scene takes its battle from this shared choice.
// At least twelve kinds of heroes are needed, and `at` throws if there are fewer: slot 0 takes
// kind 0 for the player and kind 6 for the foe, slot 5 takes kinds 5 and 11.
void ChooseTeams() {
    constexpr int STAGE = 100101, LEVEL = 30, TEAM = 6;
    auto& choice = *PreLocalStatus::g_SelectStageInfo;
    choice.nStageIndex = STAGE;
    // Without this a second round would add six more heroes to those of the first.
    choice.editorDeckHeros.clear();
    const std::vector<int> kinds = SummonedHeroIDs();
    for (int slot = 0; slot < TEAM; ++slot) {
        Ptr<HeroData> hero = choice.editorDeckHeros.emplace_back(MakeHero(kinds.at(size_t(slot))));
        hero->HSN = slot + 1;
        SetLevel(*hero, LEVEL);
        hero->FindBaseData();
        HeroUnitData& foe = *choice.sHeroUnitDatas->aUnitDatas[size_t(slot)];
        foe.nUnitIndex = kinds.at(size_t(TEAM + slot));
        foe.nUnitRespawnPos = slot + 1;
        foe.nUnitLevel = LEVEL;
    }
    // Nobody gives orders here, so the player's own heroes must act by themselves too.
    UserData::m_bSaveIngameAuto = true;
}

// The limit on turns ends the loops even if neither team has won.
bool IsDecided() {
    return PlayerManager::GetInstance()->m_bDirectCallCheckEndGame ||
           TurnManager::GetInstance()->GetRemainTurn() < 2;
}

bool AwaitsOrders() {
    // There may be no unit whose turn it is, hence the test before the question.
    Ref<PlayerBase> unit = PlayerManager::GetInstance()->GetCurrentTurnPlayer();
    return unit && unit->IsAwaitingOrders();
}

/// `times_real_time`: when stepped so many times a second. `slowest_choice`: the worst frame in which the AI
/// chooses a skill, a walk or a target; like `loading` in frames at 60 in a second.
void BattleWithoutPicture(benchmark::State& state) {
    if (!Content::Open()) return state.SkipWithError("the content is not packed");
    // The argument is the number of steps in a second of the battle: 60 moves it by a sixtieth of
    // a second in each frame, 10 by a tenth.
    Clock::UseTestClock(1.f / static_cast<float>(state.range(0)));
    Screens::Start(nullptr);
    if (!ResManager::Instance()) Object::Make("Tables")->Add<ResManager>();
    for (auto _ : state) {
        ChooseTeams();
        // Seeded in every round, so that each battle starts from the same chances.
        BattleChance::Seed(1);
        Ref<Object> scene;
        state.counters["loading"] = FramesOf([&] { scene = Scenes::Load(InGamePlay03::SCENE); });

        const double begin = Clock::RealTime();
        double frames = 0, slowestChoice = 0;
        while (!IsDecided()) {
            const bool awaited = AwaitsOrders();
            // The work is empty because the frame itself is what is measured; nothing else in this
            // loop moves the battle on.
            const double cost = FramesOf([] {});
            frames += cost;
            // Asked before and after the frame, since a unit may begin to await orders within it
            // or stop doing so.
            if (awaited || AwaitsOrders()) slowestChoice = std::max(slowestChoice, cost);
        }
        // Seconds of the battle, as frames at 60 in a second, over the frames they cost: 90
        // seconds at a cost of 540 frames give 90 * 60 / 540 = 10.
        state.counters["times_real_time"] = (Clock::RealTime() - begin) * 60 / frames;
        state.counters["slowest_choice"] = slowestChoice;
        state.counters["turns"] = TurnManager::GetInstance()->m_nGlobalTurn;
        // Gone at once, so that the next round does not load its battle beside this one.
        scene->DestroyNow();
    }
    Lifecycle::EndAll();
    StaticBase::ResetAll();
}
BENCHMARK(BattleWithoutPicture)->Arg(60)->Arg(10)->Iterations(2)->Unit(benchmark::kMillisecond);

#ifdef __OPTIMIZE__
// Ten minutes at 60 frames in a second, which bounds a battle that is not decided.
constexpr size_t MOST_FRAMES = 60 * 60 * 10;
#else
constexpr size_t MOST_FRAMES = 5;  // nothing is measured in such a build: it only shows that this still runs
#endif

Spent SpentOn(void (*work)()) {
    const Spent before = Spent::Now();
    work();
    return Spent::Now() - before;
}

void DrawToTheLastPixel() {
    Frame::Run();
    // OpenGL may return before the drawing is done. Waiting here puts the cost of a picture into
    // its own frame, not into a later one.
    glFinish();
}

// Takes a copy of the frames because it sorts them by one clock, while the caller needs them in
// order. There must be at least one. The index for `_p99` rounds down: 990 of 1000 frames, and 4
// of 5, which is the worst.
void Report(benchmark::State& state, const std::string& name, std::vector<Spent> frames,
            double Spent::* clock) {
    std::ranges::sort(frames, {}, clock);
    double sum = 0;
    for (const Spent& frame : frames) sum += frame.*clock;
    state.counters[name + "_mean"] = sum / static_cast<double>(frames.size());
    state.counters[name + "_p99"] = frames[frames.size() * 99 / 100].*clock;
    state.counters[name + "_worst"] = frames.back().*clock;
}

/// Every frame of one battle, drawn in a window of the design's size; docs/speed.md explains the counters.
void BattleWithPicture(benchmark::State& state) {
    Window window;
    // Waiting for the screen would stretch each frame to its rhythm and hide the real cost.
    if (!window.Open({.isOffscreen = true, .waitsForScreen = false}) || !Content::Open())
        return state.SkipWithError("there is nothing to draw with, or the content is not packed");
    Clock::UseTestClock(1.f / 60);
    Screens::Start(&window);
    for (auto _ : state) {
        ChooseTeams();
        BattleChance::Seed(1);
        // The units may come some frames after the scene, so loading lasts until the first of them
        // is there.
        const Spent loading = SpentOn([] {
            Scenes::Load(InGamePlay03::SCENE);
            while (PlayerManager::GetAllUnit().empty()) DrawToTheLastPixel();
        });
        state.counters["loading"] = loading.clock;
        state.counters["loading_all"] = loading.process;
        state.counters["units"] = static_cast<double>(PlayerManager::GetAllUnit().size());

        std::vector<Spent> frames;
        do frames.push_back(SpentOn(DrawToTheLastPixel));
        while (!IsDecided() && frames.size() < MOST_FRAMES);
        state.counters["frames"] = static_cast<double>(frames.size());
        // Set first, so that the counter is shown even when no frame is late.
        state.counters["late"] = 0;
        for (size_t i = 0; i < frames.size(); ++i) {
            if (frames[i].clock <= 16.6) continue;
            std::printf("frame %zu is late: %.1f ms\n", i, frames[i].clock);
            ++state.counters["late"].value;
        }
        Report(state, "frame", frames, &Spent::clock);
        Report(state, "all", frames, &Spent::process);
        Report(state, "main", frames, &Spent::thread);
    }
    Lifecycle::EndAll();
    StaticBase::ResetAll();
}
BENCHMARK(BattleWithPicture)->Iterations(1)->Unit(benchmark::kSecond)->UseRealTime();

}  // namespace
