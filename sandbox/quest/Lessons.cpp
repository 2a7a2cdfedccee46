/*
 * Keeps the account's set of finished tutorials: what the client reports is stored there and
 * echoed back, and login hands the same set to the client.
 */
#include "sandbox/quest/Lessons.h"

#include "data/quest/DataQuest_Tutorial.h"
#include "sandbox/account/LoginState.h"
#include "sandbox/server/Answer.h"

void FinishAllLessons(Account& player) {
    for (auto& lesson : DataQuest_Tutorial::Instance()->GetResEnumerator())
        FinishedLessons(player).SetData(lesson.excelData.tm_index);
}

ANSWER(CI_TutorialComplete, PLAIN) {
    auto reported = Read<TutorialCompleteDatas>(request);
    FinishedLessons(player).SetDatas(*reported);
    reply << reported;
}

AT_LOGIN(Lessons) {
    login.lTutorialCompleteDatas = player.Part<TutorialCompleteDatas>();
}
