/*
 * Ties a battle to its stage: the constructor creates empty records for monsters and friend, then
 * LookUpStage finds the stage and its first round.
 */
#include "state/stage/BattleChoice.h"

#include "data/stage/DataStage_Roundgroup.h"
#include "engine/base/Format.h"
#include "state/arena/ReplayData.h"
#include "state/arena/ReplayInGameData.h"
#include "state/hero/HeroData.h"
#include "state/hero/HeroUnitData.h"
#include "state/social/FriendData.h"

namespace PreLocalStatus {

BattleChoice::BattleChoice(int stageIndex)
    : sHeroUnitDatas(New<HeroUnitDatas>()), sFriendData(New<FriendData>()), sFriendHeroData(New<HeroData>()) {
    LookUpStage(stageIndex);
}
// Defaulted here because the header only declares the types that are held.
BattleChoice::BattleChoice(const BattleChoice&) = default;
BattleChoice& BattleChoice::operator=(const BattleChoice&) = default;
BattleChoice::~BattleChoice() = default;

void BattleChoice::LookUpStage(int index) {
    _stageIndex = index;
    // Reset before any early return, so a missing stage or round leaves nothing of the one before.
    choice_RoundId = choice_MapItemId = choice_MapTheme = 0;
    choice_RoundKey.clear();
    auto& stages = DataStage_StageBase::Instance();
    tableStageBase = stages && index > 0 ? stages->GetResource(index) : nullptr;
    if (!tableStageBase) return;

    choice_RoundId = tableStageBase->excelData.roundgroup_id;
    auto round =
        choice_RoundId > 0 ? DataStage_Roundgroup::Instance()->GetResource(choice_RoundId, 1) : nullptr;
    // The round id stays set even when its row is missing; map, theme and key do not.
    if (!round) return;
    choice_MapTheme = round->excelData.map_theme;
    choice_MapItemId = round->excelData.map_id;
    // Round group 1234 gives "001234_01".
    choice_RoundKey = Format("{0:D6}_{1:D2}", choice_RoundId, 1);
}

}  // namespace PreLocalStatus
