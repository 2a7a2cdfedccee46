/*
 * Describes the fields of IndicatorData; those behind LOCAL are the counts that the client keeps
 * itself.
 */
#include "state/account/IndicatorData.h"

#include "engine/base/Describe.h"

DESCRIBE(IndicatorData, MailCount, FriendCount, LongRemainTimeRiftDungeonData, nGuildInvateCount,
         nGuildRequestJoinCount, nGuildAttendanceTime, LOCAL, addHeroCount, addInvenCount, addInvenPieceCount,
         nAddRuneCount, nAddChallengeMissionCount, QuestCount)
