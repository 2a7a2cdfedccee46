#pragma once
#include "state/arena/ArenaResultData.h"
#include "state/arena/ReplayData.h"
#include "state/arena/ReplayInGameData.h"
#include "state/social/OtherUserData.h"

class Account;
struct ArenaOffer;

/// The attacks of other players.
struct ArenaAttacks : Record {
    Ptr<ArenaResultDatas> log = New<ArenaResultDatas>();
    std::vector<int> untold;  // their serials
    int lastTime = 0;         // 0: the player has never been in the arena
    Ptr<OtherUserCommonValueDatas> revengesToday = New<OtherUserCommonValueDatas>();
};

/// Makes up those that have happened since the player last looked.
void LetOthersAttack(Account& player);
ArenaResultDatas TakeUntoldAttacks(Account& player);
/// Refuses an attack that is avenged, and an attacker of whom the player has had enough for the day.
Ptr<ArenaOffer> RevengeOn(Account& player, int serial);

/// Keeps a fight for the log, and gives it its serial and date.
void KeepReplay(Account& player, const Ptr<ReplayData>& fight, const Ptr<ReplayInGameData>& moves);
