#include "sandbox/stage/Progress.h"

#include "sandbox/account/LoginState.h"
#include "sandbox/player/Account.h"

const StageClearGrades& ClearedStages(const Account& player) {
    return player.Part<StageClearGrades>();
}
bool IsCleared(const Account& player, int stage) {
    return ClearedStages(player).Datas.Has(stage);
}

void NoteClear(Account& player, const Ptr<StageClearGrade>& grade) {
    player.Part<StageClearGrades>().SetData(grade);
    player.Part<StageClearAreaProgressDatas>().SetData(grade);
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
