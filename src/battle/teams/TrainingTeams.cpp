// The training ground: a hero is tried out, fully grown and twice over.

#include "battle/field/GameManager.h"
#include "battle/field/PlayerManager.h"
#include "battle/field/map/MapManager.h"
#include "battle/flow/ScreenCues.h"
#include "battle/rules/Gauges.h"
#include "battle/show/UnitFigure.h"
#include "battle/teams/Monsters.h"
#include "battle/teams/Teams.h"
#include "state/hero/HeroData.h"
#include "state/hero/HeroUnitData.h"
#include "state/stage/BattleResultData.h"

namespace TrainingTeams {
namespace {

// Builds a new record on each call, so the two copies of the hero do not share one. The raised
// skill ids replace those that MakeHero took from the row.
Ptr<HeroData> FullyGrown(const DataHero_HeroBase::groupData& row) {
    constexpr int LEVEL = 70, STARS = 6, ALL_EXP = 999'999'999;
    Ptr<HeroData> hero = Teams::MakeHero(row, 1, LEVEL, STARS, 1);
    hero->Exp = ALL_EXP;
    hero->HeroCostume = GameManager::Battle().nPreviewHeroCostume;
    // The levels of a skill have consecutive ids: a first level of 101 with a maximum of 5 becomes
    // 101 + 5 - 1 = 105. A maximum of 0 counts as 1 and leaves the id alone.
    for (int& id : hero->SkillID)
        if (auto skill = DataHero_SkillBase::Instance()->FindResource(id))
            id += std::max(skill->excelData.skill_maxlv, 1) - 1;
    // MakeHero made this call with the first-level ids and without the costume, so it is repeated
    // for the final ones.
    hero->FindBaseData();
    return hero;
}

// Puts the same hero on places 1 and 2, the first as leader. If the previewed id has no row, the
// player's side stays empty.
void PlacePupils() {
    auto row = Teams::FindHeroRow(GameManager::Battle().nPreviewHeroID,
                                  "*** Warning PlayerManager #11 no data heroIndex=");
    if (!row) return;
    for (int slot : {0, 1}) {
        Ref<PlayerBase> unit = Teams::PlaceOwnedHero({.hero = FullyGrown(*row),
                                                      .hex = Teams::OwnStartingHex(slot + 1),
                                                      .slot = slot,
                                                      .leader = slot == 0});
        if (!unit) continue;
        // Clears the waiting time of each skill, so they can be tried out from the start.
        for (UnitSkillData& skill : unit->m_lSkillData) skill.nCoolTime = 0;
    }
}

// Uses PlaceUnit, since nobody owns a target. Only a boss gets a result entry here.
void PlaceTarget(int slot, const HeroUnitData& monster) {
    constexpr int HSN = 2, ANY_HASTE = 9999;
    auto row = Teams::FindHeroRow(monster.nUnitIndex, "*** Warning PlayerManager #21 no data heroIndex=");
    if (!row) return;
    Ref<PlayerBase> unit = Teams::PlaceUnit({
        .hero = Teams::MakeHero(*row, HSN, monster.nUnitLevel, monster.nUnitStarGrade, monster.nAwaken),
        .hex = MapManager::GetInstance()->getUnitRespownHex(false, slot + 1),
        .playerTeam = false,
        .slot = slot,
        .leader = monster.nLeader > 0,
        .monster = &monster,
    });
    if (!unit) return;
    Gauges::AddInstantTurnSpeedValue(*unit, -ANY_HASTE, 0);
    // Needs the stage mode, which TraningCreateHero sets before it places anyone.
    unit->m_bBoss = GameManager::GetInstance()->m_eStageMode == GameManager::StageClearType::BOSS_WAR &&
                    monster.nLeader > 0;
    if (!unit->m_bBoss) return;
    Teams::AddResultRecord(*unit).nHSN = HSN;
    UnitFigure::Of(*unit).PlayEntrance();
}

void TraningCreateHero() {
    Teams::Begin();
    Teams::SetStageMode();
    PlacePupils();
    Monsters::CreateMonsterHero();
    // Empty entries still advance the slot, so the monster of the third entry stands on place 3
    // even when the second is free.
    for (int slot = 0; const Ptr<HeroUnitData>& monster : GameManager::Battle().sHeroUnitDatas->aUnitDatas) {
        if (monster->nUnitIndex > 0) PlaceTarget(slot, *monster);
        slot++;
    }
    Teams::FinishUnits();
    g_Screen->ClearHeroTurnUI();
}

// Constructing this object is what registers the mode; nothing calls the function by name.
const TeamCreator s_training(AreaModeType::TrainnigStage, TraningCreateHero);

}  // namespace
}  // namespace TrainingTeams
