#pragma once
#include "state/arena/RealTimePVPData.h"
#include "state/social/RankingData.h"

class Account;
struct OtherPlayer;

/// The seasons and the ranking of the live arena, in which the account's player stands among the others.
namespace Ladder {

inline constexpr int FIRST_POINTS = 1000;

/// The player's record in the present season. A new one begins it anew, and says so in `nUpdateType`.
RealTimePVPData& OwnRecord(Account& player);
int PointsOf(const OtherPlayer& other);
/// The one whom the player meets after so many duels: one of those with about as many points.
const OtherPlayer& RivalFor(const RealTimePVPData& record);

RankingData OwnRank(const RealTimePVPData& record);  // without a place before the first duel
RankingDatas Ranking(const RankingData& own);
RealTimeArenaHallOfHonorData HallOfHonor();

}  // namespace Ladder
