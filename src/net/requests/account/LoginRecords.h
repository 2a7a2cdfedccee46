#pragma once

// The records of the two login replies in the order of the wire, for the client that reads them and the
// stand-in server that writes them. RECORD gives the type and the name in `UserData`; NESTED, for one that
// is a field of another, the type, a name, and the way to it.

// clang-format off
/// The reply to the pre-login.
#define LOGIN_ACCOUNT_RECORDS(RECORD, NESTED) \
    RECORD(OptionData, sOptionData) \
    RECORD(HeroBookDatas, dHeroBookDatas) \
    RECORD(HeroCollectionQuestDatas, dHeroCollectionQuestDatas) \
    RECORD(HeroAccountStat, sMyHeroAccountStat) \
    RECORD(InventoryDatas, dInventoryDatas) \
    RECORD(StageClearGrades, dStageClearGrades) \
    RECORD(HeroDrawDatas, dHeroDrawDatas) \
    RECORD(HeroDrawResetDatas, dHeroDrawResetDatas) \
    RECORD(HeroCostumeListDatas, dMyHeroCostumeListDatas) \
    RECORD(HeroDrawChoiceSpiritGachaData, sHeroDrawChoiceSpiritGachaData)

/// The reply to the post-login: after its header,
#define LOGIN_CHARACTER_RECORDS(RECORD, NESTED) \
    RECORD(CharacterData, sCharacterData) \
    RECORD(TicketData, sTicketData) \
    RECORD(GuildData, sGuildData) \
    RECORD(GuildDungeonDatas, mMyGuildDungeonDatas) \
    RECORD(HeroDatas, dHeroDatas) \
    RECORD(StageClearAreaProgressDatas, dStageClearAreaProgressDatas) \
    RECORD(FriendDatas, dFriendDatas) \
    RECORD(QuestDatas, dOnceQuestDatas) \
    RECORD(QuestDatas, dDailyQuestDatas) \
    RECORD(QuestDatas, dWeeklyQuestDatas) \
    RECORD(QuestValueDatas, dOnceQuestValueDatas) \
    RECORD(QuestValueDatas, dDailyQuestValueDatas) \
    RECORD(QuestValueDatas, dWeeklyQuestValueDatas) \
    RECORD(ChallengeMissionDatas, dChallengeMissionDatas) \
    RECORD(LastBattleData, sLastBattleData) \
    RECORD(RiftDungeonDatas, lRiftDungeonDatas) \
    RECORD(TutorialCompleteDatas, lTutorialCompleteDatas) \
    RECORD(SpecialDungeonTicketDatas, dSpecialDungeonTicketDatas) \
    RECORD(RequestMissionDatas, dRequestMissionDatas) \
    RECORD(RiftDungeonAlarmDatas, dRiftDungeonAlarmDatas) \
    RECORD(ChatUserBlockDatas, dChatUserBlockDatas) \
    RECORD(GMEventDatas, lGMEventDatas) \
    RECORD(BannerDatas, lBannerDatas) \
    RECORD(NoticeDatas, lNoticeDatas) \
    RECORD(ArenaData, sArenaData) \
    RECORD(GuardTowerDatas, mGuardTowerDatas) \
    RECORD(InventoryDatas, m_mArenaWeekRewardInventoryDatas) \
    NESTED(GuildPVPDeckDatas, mGuildPVPDeckData, sMyGuildPVPUserData->mGuildPVPDeckData) \
    RECORD(EventValueDatas, mEventValueDatas) \
    RECORD(ShopBuyDatas, dShopBuyDatas) \
    NESTED(ShopBuyDatas, dGuildShopBuyDatas, sGuildData->dShopBuyDatas) \
    RECORD(SilverStoreDatas, lSilverStoreDatas) \
    RECORD(CapsuleMachineData, sCapsuleMachineData) \
    RECORD(EventGachaData, sEventGachaData) \
    RECORD(EventBingoData, sEventBingoData) \
    RECORD(EventMarbleData, sEventMarbleData) \
    RECORD(EventTarrowPassData, sEventTarrowPassData) \
    RECORD(EventSnowData, sEventSnowData) \
    RECORD(EventTournamentDatas, lEventTournamentDatas) \
    RECORD(EventTournamentDatas, lEventTournamentCharDatas) \
    RECORD(EventTreasureHuntData, sEventTreasureHuntData) \
    RECORD(PromotionMissionDatas, lPromotionMissionData)

/// after the server's time,
#define LOGIN_WAR_RECORDS(RECORD, NESTED) \
    RECORD(BestPlayTimeDatas, dBestPlayTimeDatas) \
    RECORD(GuildPVPUserData, sMyGuildPVPUserData) \
    RECORD(GuildPVPGuildData, sMyGuildPVPGuildData) \
    RECORD(GuildPVPMatchData, sMyGuildPVPMatchData)

/// and after the own entry as a member of the guild, and the tower.
#define LOGIN_MODE_RECORDS(RECORD, NESTED) \
    RECORD(BossRaidDeckUseDatas, dBossRaidDeckUseDatas) \
    RECORD(LabyrinthData, sLabyrinthData) \
    RECORD(LabyrinthTileDatas, dLabyrinthTileDatas) \
    RECORD(LabyrinthUseHeroDatas, dMyLabyrinthUseHeroData) \
    RECORD(LabyrinthUseHeroDatas, dMonsterLabyrinthUseHeroData) \
    RECORD(LabyrinthTalismanDatas, dLabyrinthTalismanDatas) \
    RECORD(RuneOptionResetData, sRuneOptionResetData) \
    RECORD(ProductionRecordDatas, dProductionRecordDatas) \
    RECORD(AncientShopGroupDatas, dAncientShopGroupDatas) \
    RECORD(SaveDeckDatas, dSaveDeckDatas) \
    RECORD(GuildRaidDeckUseDatas, dMyGuildRaidDeckUseDatas) \
    RECORD(GuildRaidEnterUserDatas, dMyGuildRaidEnterUserDatas) \
    RECORD(GuildRaidDatas, dMyGuildRaidDatas) \
    RECORD(IndicatorData, sIndicatorData)

/// All that is a field of `UserData`, in no order.
#define LOGIN_RECORDS(RECORD, NESTED) \
    LOGIN_ACCOUNT_RECORDS(RECORD, NESTED) \
    LOGIN_CHARACTER_RECORDS(RECORD, NESTED) \
    LOGIN_WAR_RECORDS(RECORD, NESTED) \
    RECORD(TowerStageData, sTowerStageData) \
    RECORD(InventoryDatas, m_mTowerStageRewardInventoryDatas) \
    LOGIN_MODE_RECORDS(RECORD, NESTED)
// clang-format on
