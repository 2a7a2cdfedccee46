/*
 * Keeps which stages the player has won and how far that has brought him. NoteClear writes the
 * account parts that the queries and the login read, and ClearStage goes through it as well.
 */
#include "sandbox/stage/Progress.h"

#include "data/stage/DataStage_AreaBase.h"
#include "data/stage/DataStage_StageBase.h"
#include "sandbox/account/Character.h"
#include "sandbox/account/LoginState.h"

const StageClearGrades& ClearedStages(const Account& player) {
    return player.Part<StageClearGrades>();
}
bool IsCleared(const Account& player, int stage) {
    return ClearedStages(player).Datas.Has(stage);
}

int StarsInArea(const Account& player, int area) {
    return ClearedStages(player).GetAreaStarGradeCount(area);
}

void NoteClear(Account& player, const Ptr<StageClearGrade>& grade) {
    player.Part<StageClearGrades>().SetData(grade);
    player.Part<StageClearAreaProgressDatas>().SetData(grade);

    auto& stage = DataStage_StageBase::Instance()->GetResource(grade->nStageIndex)->excelData;
    if (DataStage_AreaBase::Instance()->GetResource(stage.area)->eAreaModeType != AreaModeType::Explore)
        return;
    CharacterData& character = Character(player);
    // The maximum keeps a repeated win of an earlier stage from moving the player back.
    character.StageClear = std::max(character.StageClear, stage.Index);
    // An area is done with its last stage, whose next one is missing or lies in another area: a
    // stage of area 3 that leads to area 4 raises AreaClear to at least 3. Only difficulty 1
    // counts.
    auto next = DataStage_StageBase::Instance()->FindResource(stage.next_stage);
    if (stage.difficulty == 1 && (!next || next->excelData.area != stage.area))
        character.AreaClear = std::max(character.AreaClear, stage.area);
}

void ClearStage(Account& player, int stage) {
    auto grade = New<StageClearGrade>();
    grade->nStageIndex = stage;
    grade->nTotalStar = 3;
    grade->aLastClearStar = {1, 1, 1};
    NoteClear(player, grade);
}

AT_LOGIN(Progress) {
    login.dStageClearGrades = ClearedStages(player);
    login.dStageClearAreaProgressDatas = player.Part<StageClearAreaProgressDatas>();
}
