/*
 * Lists the fields of an enemy for the engine and gives enemies their empty state.
 */
#include "state/hero/HeroUnitData.h"

#include "engine/base/Describe.h"

DESCRIBE(HeroUnitData, nUnitIndex, nUnitRespawnPos, nUnitLevel, nUnitStarGrade, nCorrectionHP, nCorrectionAtk,
         nCorrectionDef, nUnitAI, nLeader, nAwaken, LOCAL, bNewMonsterStatCalculate)
DESCRIBE(HeroUnitDatas, aUnitDatas)

void HeroUnitData::ClearData() {
    HeroUnitData empty;
    // Carried over the reset, which returns the other fields to their defaults: the corrections to
    // 100 percent, not 0.
    empty.bNewMonsterStatCalculate = bNewMonsterStatCalculate;
    *this = empty;
}

HeroUnitDatas::HeroUnitDatas() {
    // Readers may then index six units without a null test; an unused one has kind 0.
    for (auto& unit : aUnitDatas) unit = New<HeroUnitData>();
}
