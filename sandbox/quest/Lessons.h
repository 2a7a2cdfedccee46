#pragma once
#include "sandbox/player/Account.h"
#include "state/quest/TutorialCompleteData.h"

/// The tutorials that the client has reported as done.
inline TutorialCompleteDatas& FinishedLessons(Account& player) {
    return player.Part<TutorialCompleteDatas>();
}

void FinishAllLessons(Account& player);
