/*
 * Copies a stage's corrections of health, attack and defence into a monster, from the boss columns
 * for a leader in a BOSS_WAR stage.
 */
#include "util/stage/Corrections.h"

#include "data/RowOf.h"
#include "data/stage/DataStage_StageCorrectionBase.h"
#include "state/hero/HeroUnitData.h"

void SetCorrections(HeroUnitData& monster, const DataStage_StageBase::groupData& stage) {
    auto row = FindRowOf<DataStage_StageCorrectionBase>(stage.excelData.Index);
    // Without a row the monster keeps the figures it already had.
    if (!row) return;
    bool isBoss =
        monster.nLeader > 0 && stage.eStageClearType == DataStage_StageBase::StageClearType::BOSS_WAR;
    monster.nCorrectionHP = isBoss ? row->excelData.boss_hp : row->excelData.hp;
    monster.nCorrectionAtk = isBoss ? row->excelData.boss_attack : row->excelData.attack;
    monster.nCorrectionDef = isBoss ? row->excelData.boss_defense : row->excelData.defense;
}
