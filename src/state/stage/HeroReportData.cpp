/*
 * Counts one unit's deeds by type and its effects by name, and adds reports together. Adding to a
 * counter creates it, and reading a missing one gives 0, so a report holds just what happened. The
 * side is not stored but follows from the serial's range.
 */
#include "state/stage/HeroReportData.h"

#include "engine/base/Describe.h"
#include "state/stage/BattleReportData.h"

DESCRIBE(HeroReportData, m_nHRSN, m_battleReportDatas, LOCAL, m_nHeroID, m_heroName, m_buffEffectDatas,
         m_debuffEffectDatas)

template <class Key>
static void MergeDictionary(OrderedMap<Key, int>& sum, const OrderedMap<Key, int>& other) {
    // A key that only the other map has starts at 0: {10: 5} and {10: 3, 20: 4} give {10: 8, 20:
    // 4}.
    for (auto& [key, value] : other) sum[key] += value;
}

int HeroReportData::HSN() const {
    return BattleReportData::GetHSN(m_nHRSN);
}
bool HeroReportData::bPlayerTeam() const {
    return BattleReportData::IsPlayerTeam(m_nHRSN);
}
bool HeroReportData::bEnemyTeam() const {
    // Serials below 20,000,000 are the player's, those from 30,000,000 on are dummies, and enemies
    // lie between. A report still without a serial has 0 and so counts as the player's.
    return !bPlayerTeam() && !bEnemyTeamDummy();
}
bool HeroReportData::bEnemyTeamDummy() const {
    return m_nHRSN >= BattleReportData::ENEMY_TEAM_DUMMY_NUM;
}

void HeroReportData::AddBattleReport(_tagBattleReportType key, int value) {
    m_battleReportDatas[static_cast<int>(key)] += value;
}
int HeroReportData::GetBattleReport(_tagBattleReportType key) const {
    const int* counter = m_battleReportDatas.Find(static_cast<int>(key));
    return counter ? *counter : 0;
}

void HeroReportData::AddEffectReport(bool bIsBuff, std::string_view sSystemEffect, int nCount) {
    (bIsBuff ? m_buffEffectDatas : m_debuffEffectDatas)[sSystemEffect] += nCount;
    // The count is kept twice: by name for the effect lists, and as a counter that TotalAssist
    // reads. Adding to one alone would make the two disagree.
    AddBattleReport(bIsBuff ? _tagBattleReportType::Buff : _tagBattleReportType::Debuff, nCount);
}
int HeroReportData::GetEffectReport(_tagBattleReportType key) const {
    using enum _tagBattleReportType;
    // Other types have no map by name, so they give 0 even when their counter has a value.
    if (key != Buff && key != Debuff) return 0;
    int sum = 0;
    for (auto& [effect, count] : key == Buff ? m_buffEffectDatas : m_debuffEffectDatas) sum += count;
    return sum;
}

int HeroReportData::TotalAttack() const {
    using enum _tagBattleReportType;
    return GetBattleReport(Attack_Normal) + GetBattleReport(Attack_Critical) + GetBattleReport(Attack_Dot);
}
int HeroReportData::TotalAttack_RaidBoss() const {
    using enum _tagBattleReportType;
    return GetBattleReport(Attack_Normal_RaidBoss) + GetBattleReport(Attack_Critical_RaidBoss) +
           GetBattleReport(Attack_Dot_RaidBoss);
}
int HeroReportData::TotalHeal() const {
    using enum _tagBattleReportType;
    return GetBattleReport(Heal_Normal) + GetBattleReport(Heal_Dot) + GetBattleReport(Heal_Vampire);
}
int HeroReportData::TotalAssist() const {
    return GetBattleReport(_tagBattleReportType::Buff) + GetBattleReport(_tagBattleReportType::Debuff);
}

Ptr<HeroReportData> HeroReportData::operator+(const HeroReportData& other) const {
    // Working on a copy leaves both operands as they were.
    auto sum = New<HeroReportData>(*this);
    // The copied serial would pass the sum off as the left unit's report, so the caller has to set
    // a new one.
    sum->m_nHRSN = 0;
    MergeDictionary(sum->m_battleReportDatas, other.m_battleReportDatas);
    MergeDictionary(sum->m_buffEffectDatas, other.m_buffEffectDatas);
    MergeDictionary(sum->m_debuffEffectDatas, other.m_debuffEffectDatas);
    return sum;
}
