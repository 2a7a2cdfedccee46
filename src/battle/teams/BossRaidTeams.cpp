// The boss raid: the player's deck against a boss whose element picks its tuning.

#include "battle/field/GameManager.h"
#include "battle/teams/Monsters.h"
#include "battle/teams/StageEffects.h"
#include "battle/teams/StageTeams.h"
#include "battle/teams/Teams.h"
#include "data/raid/DataRaid_RaidBoss_Config.h"
#include "engine/base/Numbers.h"
#include "state/hero/HeroUnitData.h"

namespace BossRaidTeams {
namespace {

// Turns the element of the first boss found into an index from 0: element 3 gives 2, and element 0
// is held at 0. Other monsters are passed over, and without a boss the result is 0.
int WeekStageOfBoss() {
    for (const Ptr<HeroUnitData>& monster : GameManager::Battle().sHeroUnitDatas->aUnitDatas) {
        auto row = DataHero_HeroBase::Instance()->FindResource(monster->nUnitIndex);
        if (row && row->heroType == DataHero_HeroBase::eHeroType::BossRaid)
            return std::max(row->excelData.elenemt - 1, 0);
    }
    return 0;
}

void BossRaidCreateHero() {
    GameManager& game = *GameManager::GetInstance();
    Teams::Begin();
    Teams::SetStageMode();
    StageTeams::PlaceOwnTeam();
    Monsters::CreateMonsterHero();
    // Must be set before the configuration is read below, where it picks the value of
    // "empower_boss".
    game.m_nBossRaidWeekStage = WeekStageOfBoss();
    StageTeams::PlaceMonsters(true);
    game.m_nCreateBossAniDelay = 0;  // its entrance has a scene of its own

    // The table's value is turned into a whole number; at 0 or less the boss gets no extra effect.
    int powers =
        ToInt(DataRaid_RaidBoss_Config::Instance()->GetResource("empower_boss", game.m_nBossRaidWeekStage));
    if (powers > 0) StageEffects::AddBossRaidStageSystemEffect(powers);
    Teams::FinishUnits();
}

// Registers the function for this mode at program start.
const TeamCreator s_bossRaid(AreaModeType::BossRaidDungeon, BossRaidCreateHero);

}  // namespace
}  // namespace BossRaidTeams
