// What the battle's land costs: to build, and in each frame with twelve figures on it.
#include <benchmark/benchmark.h>

#include <chrono>
#include <ctime>

#include "battle/field/OverlayManager.h"
#include "battle/field/map/MapManager.h"
#include "boot/Content.h"
#include "data/ResManager.h"
#include "engine/base/Static.h"
#include "engine/board/FigureOnBoard.h"
#include "engine/draw/Gl.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/Window.h"
#include "engine/motion/Figure.h"
#include "engine/objects/Frame.h"
#include "engine/objects/Lifecycle.h"
#include "engine/objects/SceneText.h"
#include "engine/objects/Scenes.h"
#include "engine/screen/Screens.h"
#include "state/stage/PreLocalStatus.h"

namespace {

// Wall time, not processor time, so whatever the work waits for is counted too.
double MillisecondsOf(const std::function<void()>& work) {
    auto start = std::chrono::steady_clock::now();
    work();
    return std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - start).count();
}

void StandTeams(Object& board) {
    Hexes taken;
    for (int unit = 0; unit < 12; ++unit) {
        // Units 0 to 5 ask with true and units 6 to 11 with false, both for places 1 to 6: unit 8
        // asks for (false, 3). The vector keeps the hexes, since the overlay below needs the
        // twelve together.
        Ref<Hex> hex =
            taken.emplace_back(MapManager::GetInstance()->getUnitRespownHex(unit < 6, unit % 6 + 1));
        Ref<Object> figure = Object::Make("Unit", &board);
        figure->Add<Figure>()->SetName(unit < 6 ? "Knight" : "OrcGrunt");
        figure->Add<FigureOnBoard>();
        figure->SetWorldPosition(hex->WorldPosition());
    }
    OverlayManager::ShowMoveableIndicator(taken);
}

/// `of_a_frame`: the best frame against the 16.6 ms that one may take.
void FrameOfTheBattleBoard(benchmark::State& state) {
    Window window;
    window.Open({.isOffscreen = true, .waitsForScreen = false});
    Screens::Start(&window);
    Content::Open();
    if (!ResManager::Instance()) Object::Make("Tables")->Add<ResManager>();
    auto& choice = *PreLocalStatus::g_SelectStageInfo;
    choice.nStageIndex = 100101;
    choice.choice_MapItemId = 105;
    choice.choice_MapTheme = static_cast<int>(state.range(0));
    SceneTexts::Add("scenes/Bench", {"Bench", R"(<scene><use kit="BattleBoard" name="Board"/></scene>)"});
    Ref<Object> scene;
    // The stage choice above is filled in before this load, so that the board is built with the
    // theme from the benchmark's argument, 1 or 5.
    state.counters["build_ms"] = MillisecondsOf([&] { scene = Scenes::Load("Bench"); });
    StandTeams(*scene->Find("Board"));

    auto frame = [] {
        Frame::Run();
        glFinish();
    };
    // One frame goes by unmeasured, so what only the first frame after the build has to do stays
    // out of the figures below.
    frame();
    double best = 1000;  // others may use the machine at the same time
    const std::clock_t processor = std::clock();
    for (auto _ : state) best = std::min(best, MillisecondsOf(frame));
    // A best frame of 8.3 ms gives 0.5; above 1 the frame takes longer than its share.
    state.counters["of_a_frame"] = best / 16.6;
    // Unlike the best frame this is a mean over the iterations, and std::clock adds up the
    // processor time of the whole process, other threads included.
    state.counters["cpu_ms"] = 1000.0 * static_cast<double>(std::clock() - processor) / CLOCKS_PER_SEC /
                               static_cast<double>(state.iterations());
    // These three describe the last frame drawn, not a sum or a mean.
    state.counters["prepare_ms"] = Renderer::LastFrame().prepareMs;
    state.counters["calls"] = Renderer::LastFrame().drawCalls;
    state.counters["vertices"] = Renderer::LastFrame().vertices;
    // The window is a local of this function, so both calls run while it still exists.
    Lifecycle::EndAll();
    StaticBase::ResetAll();
}
BENCHMARK(FrameOfTheBattleBoard)->Arg(1)->Arg(5)->Unit(benchmark::kMillisecond)->UseRealTime();

}  // namespace
