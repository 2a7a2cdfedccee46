#include "sandbox/quest/Lessons.h"

#include "sandbox/account/LoginState.h"
#include "sandbox/server/Answer.h"

ANSWER(CI_TutorialComplete, PLAIN) {
    auto reported = Read<TutorialCompleteDatas>(request);
    FinishedLessons(player).SetDatas(*reported);
    reply << reported;
}

AT_LOGIN(Lessons) {
    login.lTutorialCompleteDatas = player.Part<TutorialCompleteDatas>();
}
