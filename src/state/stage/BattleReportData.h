#pragma once
#include <vector>

#include "data/guildbossraid/DataGuildbossraid_Guildbossraid_Boss.h"
#include "state/stage/HeroReportData.h"

class PlayerBase;
struct BossRaidResultData;
struct EndGameHeroUnitDatas;
struct GuildRaidResultData;

/// What all units have done in one battle. The battle adds to it; result screens, raid scores and replays
/// read it. What takes a unit is defined by the battle.
struct BattleReportData : Record {
    using Reports = OrderedMap<int, Ptr<HeroReportData>>;  // by report serial
    using RaidBoss = DataGuildbossraid_Guildbossraid_Boss::groupData;

    // A report's serial is one of these plus the hero's serial; for a dummy, plus the hero's id.
    static constexpr int PLAYER_TEAM_NUM = 10'000'000;
    static constexpr int ENEMY_TEAM_NUM = 20'000'000;
    static constexpr int ENEMY_TEAM_DUMMY_NUM = 30'000'000;

    static int GetHeroReportSN(const Ref<PlayerBase>& unit);  // 0 for none
    static int GetHeroReportSN(bool bPlayerTeam, int hsn) {
        return hsn + (bPlayerTeam ? PLAYER_TEAM_NUM : ENEMY_TEAM_NUM);
    }
    static bool IsPlayerTeam(int nHRSN) { return nHRSN < ENEMY_TEAM_NUM; }
    static int GetHSN(int nHRSN) { return nHRSN % PLAYER_TEAM_NUM; }

    Reports m_heroReportDatas;

    void DecodeData(InPacket& packet) override;
    void EncodeData(OutPacket& packet) const override;  // the player's team alone
    void EncodeData2(OutPacket& packet) const;          // both teams

    /// Gives each unit a report, so that it is listed even when it does nothing.
    void LoadHeroList(const std::vector<Ref<PlayerBase>>& units);
    void AddBattleReportData(int nHRSN, _tagBattleReportType key, int value);
    void AddEffectReportData(int nHRSN, bool bIsBuff, std::string_view sSystemEffect, int nCount);

    Ptr<HeroReportData> GetHeroReportData(int nHRSN) const;  // empty when there is none
    int GetBattleReportData(int nHRSN, _tagBattleReportType key) const;
    int GetBattleReportData(const Ref<PlayerBase>& unit, _tagBattleReportType key) const;

    /// The reports to show. A dummy sums up the enemies of one kind that have hurt a raid boss.
    Reports GetHeroReportDatas(bool playerTeam, bool enemyTeam, bool enemyTeamDummy) const;
    /// Enemies whose heroes have one name become one report, with the serial of the last of them.
    void MergeEnemyTeamByName();

    int GetTotalScore() const;  // the damage that the boss took, from whichever side
    int GetGuildBossRaidTotalDamage() const { return GetTotalScore(); }
    int GetGuildBossRaidTotalScore(const RaidBoss& boss) const;
    Ptr<BossRaidResultData> GetBossRaidResultData(const EndGameHeroUnitDatas& units, int element,
                                                  int recordTime) const;
    Ptr<GuildRaidResultData> GetGuildBossRaidResultData(const EndGameHeroUnitDatas& units,
                                                        const RaidBoss& boss, int recordTime) const;

    // For the log, each line behind so many tabs.
    std::string GetReport_Attack(int nTab) const;
    std::string GetReport_Attack_RaidBoss(int nTab) const;
    std::string GetReport_Heal(int nTab) const;
    std::string GetReport_Effect(int nTab) const;

private:
    HeroReportData& ReportOf(int nHRSN);  // begins one when there is none
    static int HeroIDOfUnit(int nHRSN);   // in the battle that runs; 0 when it has no such unit
};
