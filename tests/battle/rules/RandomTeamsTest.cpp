#include <random>

#include "battle/field/BattleChance.h"
#include "battle/field/MapManager.h"
#include "battle/field/TurnManager.h"
#include "battle/teams/Teams.h"
#include "data/stage/DataStage_Roundgroup.h"
#include "state/hero/HeroData.h"
#include "state/stage/PreLocalStatus.h"
#include "tests/battle/flow/BattleTest.h"
#include "util/hero/InstantHero.h"

namespace {

/// Whole battles of four against four, drawn from all heroes and monsters.
class RandomTeams : public BattleTest {
protected:
    static constexpr int STAGE = 100101, FIRST_MAP = 101, MAPS = 12, TEAM = 4;

    /// Until a side has fallen or the turns are nearly used up. The same number gives the same battle.
    void Fight(int number, double frameSeconds) {
        LogIn();
        Edit<DataStage_Roundgroup>(STAGE, 1).excelData.map_id = FIRST_MAP + number % MAPS;
        PreLocalStatus::g_SelectStageInfo->nStageIndex = 0;
        BattleChance::Seed(static_cast<uint32_t>(number));
        Enter(STAGE);
        ReplaceTeams(number);
        PlayUntil(
            [] { return All().m_bDirectCallCheckEndGame || TurnManager::GetInstance()->GetRemainTurn() < 2; },
            [=] { return frameSeconds; });
        for (auto& unit : All().m_lPlayers) {
            const InstantHero& hero = *unit->m_sInstantHero;
            EXPECT_TRUE(unit->bDead || hero.m_nCurHP >= 1) << unit->HeroID() << " lives without health";
            EXPECT_EQ(All().FindPlayerByHexPos(unit->m_sCurHex, true), unit) << "two on one field";
        }
        Leave();
    }

private:
    void ReplaceTeams(int number) {
        using enum DataHero_HeroBase::eHeroType;
        std::vector<const DataHero_HeroBase::groupData*> rows;
        for (auto& row : DataHero_HeroBase::Instance()->GetResEnumerator())
            if ((row.heroType == Player && row.excelData.book > 0) || row.heroType == Monster)
                rows.push_back(&row);
        for (auto& unit : std::exchange(All().m_lPlayers, {})) unit->GetObject().DestroyNow();
        All().CommonEffectsOf(true).clear();

        std::mt19937 chance(static_cast<uint32_t>(number));
        for (int i = 0; i < 2 * TEAM; ++i) {
            bool isPlayers = i < TEAM;
            int slot = i % TEAM;
            auto hero = Teams::MakeHero(*rows[chance() % rows.size()], slot + 1, 30, 4);
            auto hex = MapManager::GetInstance()->getUnitRespownHex(isPlayers, slot + 1);
            Teams::PlaceUnit({hero, hex, isPlayers, slot, slot == 0})->m_bAuto = true;
        }
        Teams::FinishUnits();
    }
};

// TARROWIND_BATTLES=2000 ./test RandomTeams for a long run, and FIRST_BATTLE=2000 for others.
TEST_F(RandomTeams, FightToTheEndAndTheSameAtAnyFrameRate) {
    const char *asked = std::getenv("TARROWIND_BATTLES"), *from = std::getenv("FIRST_BATTLE");
    const int first = from ? std::atoi(from) : 0;
    for (int number = first; number < first + (asked ? std::atoi(asked) : 4) && !HasFailure(); ++number) {
        SCOPED_TRACE(number);
        Fight(number, 0.3);
        auto slowly = digests;
        Fight(number, 0.07);
        for (size_t turn = 0; turn < std::min(slowly.size(), digests.size()); ++turn)
            ASSERT_EQ(digests[turn], slowly[turn]) << "turn " << turn;
        EXPECT_EQ(digests.size(), slowly.size());
    }
}

}  // namespace
