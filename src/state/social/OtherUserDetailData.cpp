/*
 * Lists the profile's fields for DESCRIBE and does nothing else. The list is written by hand, so a
 * field added to the struct is not described until it is named here too.
 */
#include "state/social/OtherUserDetailData.h"

#include "engine/base/Describe.h"

DESCRIBE(OtherUserDetailData, nCSN, nPlayerExp, sName, sGuildName, nGuildSN, nGuildEmblemType,
         nGuildJoinCoolTime, nTotalStageGradeCount, nDefenderHSN, sDefenderHero, mStageClearAreaProgressDatas,
         mBestHeroDatas, sArenaData, sGuardTowerDatas, sArenaDeckData, mArenaDeckHeros, sBestPlayTimeDatas,
         sTowerStageData, dGuildDungeonDatas, sHeroAccountStat, sHeroCollectionQuestDatas,
         sHeroCostumeListDatas, sGuildPVPDeckData, mGuildPVPDeckHeros, sUserInfoData, sQuestClearValueData,
         sTotalLoginValueData, mBossRaidDungeonDatas, sLabyrinthData, mElementTowerStageClearDeckUserDatas)
