/*
 * Gathers a player's profile in one record: plain numbers and names beside nested records for
 * heroes, decks, towers, guild and quests. Each nested record is created together with its owner,
 * so what has not been filled in starts as an empty object and not as a null pointer. Nothing is
 * derived here, and there is no FindBaseData of its own.
 */
#pragma once
#include "state/account/UserInfoData.h"
#include "state/arena/ArenaData.h"
#include "state/arena/ArenaMatchUserData.h"
#include "state/guild/GuildDungeonData.h"
#include "state/guild/GuildPVPDeckData.h"
#include "state/labyrinth/LabyrinthData.h"
#include "state/quest/HeroCollectionQuestData.h"
#include "state/quest/QuestData.h"
#include "state/stage/BestPlayTimeData.h"
#include "state/stage/BossRaidData.h"
#include "state/stage/StageClearAreaProgressData.h"
#include "state/stage/TowerStageClearDeckUserData.h"
#include "state/stage/TowerStageData.h"

/// All that a player's profile shows.
struct OtherUserDetailData : Record {
    int nCSN = 0;
    // Experience and not a level: unlike FriendData this record keeps no level, so a reader has to
    // get it from PlayerLevelOf.
    int nPlayerExp = 0;
    std::string sName, sGuildName;
    int nGuildSN = 0;
    // Starts at 101 even while nGuildSN is 0, so the emblem does not tell whether there is a
    // guild.
    int nGuildEmblemType = 101;
    int nGuildJoinCoolTime = 0;
    int nTotalStageGradeCount = 0;  // stars
    int nDefenderHSN = 0;
    Ptr<HeroData> sDefenderHero = New<HeroData>();  // stands for the player
    Ptr<StageClearAreaProgressDatas> mStageClearAreaProgressDatas = New<StageClearAreaProgressDatas>();
    Ptr<HeroDatas> mBestHeroDatas = New<HeroDatas>();
    Ptr<ArenaData> sArenaData = New<ArenaData>();
    Ptr<GuardTowerDatas> sGuardTowerDatas = New<GuardTowerDatas>();
    Ptr<DeckData> sArenaDeckData = New<DeckData>();  // the defence
    // Held beside the deck and not inside this struct's deck field, as is done for the guild PVP
    // deck below.
    Ptr<HeroDatas> mArenaDeckHeros = New<HeroDatas>();
    Ptr<BestPlayTimeHeroDeckDatas> sBestPlayTimeDatas = New<BestPlayTimeHeroDeckDatas>();
    Ptr<TowerStageData> sTowerStageData = New<TowerStageData>();
    Ptr<GuildDungeonDatas> dGuildDungeonDatas = New<GuildDungeonDatas>();
    Ptr<HeroAccountStat> sHeroAccountStat = New<HeroAccountStat>();
    Ptr<HeroCollectionQuestDatas> sHeroCollectionQuestDatas = New<HeroCollectionQuestDatas>();
    Ptr<HeroCostumeListDatas> sHeroCostumeListDatas = New<HeroCostumeListDatas>();
    Ptr<GuildPVPDeckData> sGuildPVPDeckData = New<GuildPVPDeckData>();
    Ptr<HeroDatas> mGuildPVPDeckHeros = New<HeroDatas>();
    Ptr<UserInfoData> sUserInfoData = New<UserInfoData>();
    Ptr<QuestValueData> sQuestClearValueData = New<QuestValueData>();
    Ptr<QuestValueData> sTotalLoginValueData = New<QuestValueData>();
    Ptr<BossRaidDungeonDatas> mBossRaidDungeonDatas = New<BossRaidDungeonDatas>();
    Ptr<LabyrinthData> sLabyrinthData = New<LabyrinthData>();
    Ptr<TowerStageClearDeckUserDatas> mElementTowerStageClearDeckUserDatas =
        New<TowerStageClearDeckUserDatas>();
};
