// Six heroes against six, automatic, in the battle's own scene with its HUD and effects, but without a
// picture.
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
#include "engine/objects/Lifecycle.h"
#include "engine/objects/Scenes.h"
#include "engine/screen/Screens.h"
#include "sandbox/hero/Heroes.h"
#include "state/account/SessionChoices.h"
#include "state/hero/HeroUnitData.h"
#include "state/stage/PreLocalStatus.h"

namespace {

void ChooseTeams() {
    constexpr int STAGE = 100101, LEVEL = 30, TEAM = 6;
    auto& choice = *PreLocalStatus::g_SelectStageInfo;
    choice.nStageIndex = STAGE;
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
    UserData::m_bSaveIngameAuto = true;
}

bool IsDecided() {
    return PlayerManager::GetInstance()->m_bDirectCallCheckEndGame ||
           TurnManager::GetInstance()->GetRemainTurn() < 2;
}

bool AwaitsOrders() {
    Ref<PlayerBase> unit = PlayerManager::GetInstance()->GetCurrentTurnPlayer();
    return unit && unit->IsAwaitingOrders();
}

/// `times_real_time`: when stepped so many times a second. `slowest_choice`: the worst frame in which the AI
/// chooses a skill, a walk or a target; like `loading` in frames at 60 in a second.
void BattleWithoutPicture(benchmark::State& state) {
    if (!Content::Open()) return state.SkipWithError("the content is not packed");
    Clock::UseTestClock(1.f / static_cast<float>(state.range(0)));
    Screens::Start(nullptr);
    if (!ResManager::Instance()) Object::Make("Tables")->Add<ResManager>();
    for (auto _ : state) {
        ChooseTeams();
        BattleChance::Seed(1);
        Ref<Object> scene;
        state.counters["loading"] = FramesOf([&] { scene = Scenes::Load(InGamePlay03::SCENE); });

        const double begin = Clock::RealTime();
        double frames = 0, slowestChoice = 0;
        while (!IsDecided()) {
            const bool awaited = AwaitsOrders();
            const double cost = FramesOf([] {});
            frames += cost;
            if (awaited || AwaitsOrders()) slowestChoice = std::max(slowestChoice, cost);
        }
        state.counters["times_real_time"] = (Clock::RealTime() - begin) * 60 / frames;
        state.counters["slowest_choice"] = slowestChoice;
        state.counters["turns"] = TurnManager::GetInstance()->m_nGlobalTurn;
        scene->DestroyNow();
    }
    Lifecycle::EndAll();
    StaticBase::ResetAll();
}
BENCHMARK(BattleWithoutPicture)->Arg(60)->Arg(10)->Iterations(2)->Unit(benchmark::kMillisecond);

}  // namespace
