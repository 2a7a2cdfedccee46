#pragma once
#include <string>

#include "engine/base/OrderedMap.h"
#include "engine/base/Record.h"

enum class _tagBattleReportType {
    None = 0,
    Attack_Normal = 10,
    Attack_Critical = 11,
    Attack_Dot = 12,
    Attack_Normal_RaidBoss = 15,
    Attack_Critical_RaidBoss = 16,
    Attack_Dot_RaidBoss = 17,
    Heal_Normal = 20,
    Heal_Dot = 22,
    Heal_Vampire = 23,
    Buff = 30,
    Debuff = 40,
};

/// What one unit has done in one battle.
struct HeroReportData : Record {
    int m_nHRSN = 0;  // the unit's hero serial plus the number of its side: see BattleReportData
    int m_nHeroID = 0;
    std::string m_heroName;
    OrderedMap<int, int> m_battleReportDatas;  // by _tagBattleReportType
    /// How often it put an effect, by name, on its own team and on the other.
    OrderedMap<std::string, int> m_buffEffectDatas, m_debuffEffectDatas;

    int HSN() const;
    bool bPlayerTeam() const;
    bool bEnemyTeam() const;
    bool bEnemyTeamDummy() const;  // stands for all enemies of one kind

    void AddBattleReport(_tagBattleReportType key, int value);
    int GetBattleReport(_tagBattleReportType key) const;
    void AddEffectReport(bool bIsBuff, std::string_view sSystemEffect, int nCount);
    int GetEffectReport(_tagBattleReportType key) const;  // of Buff or Debuff

    int TotalAttack() const;
    int TotalAttack_RaidBoss() const;
    int TotalHeal() const;
    int TotalAssist() const;

    /// A new report without a serial: this one's hero, and the numbers of both.
    Ptr<HeroReportData> operator+(const HeroReportData& other) const;

    // For the log, each line behind so many tabs.
    std::string GetBattleReport() const;
    std::string GetAttackReport(int nTab) const;
    std::string GetAttackReportRaidBoss(int nTab) const;
    std::string GetHealReport(int nTab) const;
    std::string GetEffectReport(int nTab) const;
};
