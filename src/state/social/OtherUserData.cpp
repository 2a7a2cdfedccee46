/*
 * Lists the fields of the records about other players for DESCRIBE; lookups by key live in the
 * header.
 */
#include "state/social/OtherUserData.h"

#include "engine/base/Describe.h"

DESCRIBE(OtherUserData, CSN, FriendCount, DefenderHeroHSN, DefenderHeroID, DefenderHeroCostume, PlayerExp,
         LoginDate, Name, GuildSN, GuildEmblemType, GuildName, GuildCoolTime, ArenaPoint)
DESCRIBE(OtherUserDatas, Datas)
DESCRIBE(OtherUserCommonValueData, nOtherCSN, nValue)
DESCRIBE(OtherUserCommonValueDatas, Datas)
