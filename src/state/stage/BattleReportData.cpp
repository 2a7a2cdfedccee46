/*
 * Gathers what units do in a battle into reports keyed by serial, and turns them into lists, sums
 * and raid results. Additions go through ReportOf, which begins a report on first use; the totals,
 * result builders and encoders then read the same map. Both raid results come from one template
 * and differ in how a report is scored. MergeEnemyTeamByName rewrites the map itself, while
 * GetHeroReportDatas builds a new map that, dummies apart, shares the report objects.
 */
#include "state/stage/BattleReportData.h"

#include "data/RowOf.h"
#include "data/hero/DataHero_HeroBase.h"
#include "engine/base/Describe.h"
#include "engine/base/Numbers.h"
#include "framework/Logging.h"
#include "net/wire/InPacket.h"
#include "net/wire/OutPacket.h"
#include "state/Datas.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/guild/GuildData.h"
#include "state/guild/GuildRaidResultData.h"
#include "state/guild/GuildStore.h"
#include "state/hero/HeroData.h"
#include "state/hero/HeroStore.h"
#include "state/stage/BattleResultData.h"
#include "state/stage/BossRaidData.h"

DESCRIBE(BattleReportData, LOCAL, m_heroReportDatas)

namespace {

// The ratio is a percentage: with score_ratio 150, 2000 damage gives 1.5 * 2000 = 3000. Each
// report is turned into an int by itself, so the guild total and nDungeonScore, which add up the
// same ints, agree.
int GuildRaidScore(const HeroReportData& report, const BattleReportData::RaidBoss& boss) {
    float share = static_cast<float>(boss.excelData.score_ratio) * 0.01f;
    return ToInt(share * static_cast<float>(report.TotalAttack_RaidBoss()));
}

/// What the results of both raids say: the player's own heroes that fought, their scores, and the sum of all.
template <class Result, class Score>
Ptr<Result> RaidResult(const BattleReportData& battle, const EndGameHeroUnitDatas& units, int recordTime,
                       const Score& scoreOf) {
    auto result = New<Result>();
    result->nCSN = UserData::sCharacterData->CSN;
    result->nRecordTime = recordTime;
    for (auto& unit : units.aUnitDatas) {
        // A slot whose serial finds no hero in the player's store appears neither in the scores
        // nor in the deck list.
        auto hero = unit ? UserData::dHeroDatas->GetData(unit->nHSN) : nullptr;
        if (!hero) continue;
        // Starting at 0 keeps a hero listed that dealt no damage, and marks its id for the Has
        // check below.
        result->heroScores.Set(hero->HeroID, 0);
        result->sDeckList += std::to_string(unit->nHSN) + "~";
    }
    for (auto& [serial, report] : battle.m_heroReportDatas) {
        int score = scoreOf(*report);
        // The sum takes in enemy reports too, while heroScores takes the player's side alone. If a
        // player's hero scores 500 and an enemy 30, nDungeonScore is 530 and the hero's entry 500.
        result->nDungeonScore += score;
        if (report->bPlayerTeam() && result->heroScores.Has(report->m_nHeroID))
            result->heroScores.Set(report->m_nHeroID, score);
    }
    return result;
}

// The count goes first because DecodeData uses it to know how many reports follow.
void EncodeReports(OutPacket& packet, const BattleReportData::Reports& reports) {
    packet.Encode4(reports.Count());
    for (auto& [serial, report] : reports) report->EncodeData(packet);
}

}  // namespace

void BattleReportData::DecodeData(InPacket& packet) {
    // Decoding replaces the earlier reports instead of adding to them.
    m_heroReportDatas.Clear();
    for (int left = packet.Decode4(); left > 0; --left) {
        // The count comes from the packet, so each turn checks that bytes are left before it reads
        // a unit. When this throws, the reports read so far stay in the map. A count of 0 or less
        // reads none.
        if (packet.BytesAvalable() == 0) throw std::out_of_range("a battle report ends before its last unit");
        auto report = New<HeroReportData>();
        report->DecodeData(packet);
        m_heroReportDatas.Set(report->m_nHRSN, report);
    }
}
void BattleReportData::EncodeData(OutPacket& packet) const {
    // Filtering comes before encoding, so the count written covers the player's reports alone.
    EncodeReports(packet, GetHeroReportDatas(true, false, false));
}
void BattleReportData::EncodeData2(OutPacket& packet) const {
    EncodeReports(packet, m_heroReportDatas);
}

HeroReportData& BattleReportData::ReportOf(int nHRSN) {
    // Indexing adds an empty pointer for a new serial. The reference then fills that same entry,
    // so no empty report stays behind for the loops that dereference each one.
    auto& report = m_heroReportDatas[nHRSN];
    if (report) return *report;
    report = New<HeroReportData>();
    report->m_nHRSN = nHRSN;
    // The hero id is looked up in the running battle, so a unit's first report has to be begun
    // while that battle still knows the unit. Without a row for the id, the name stays empty.
    report->m_nHeroID = HeroIDOfUnit(nHRSN);
    if (auto hero = RowOf<DataHero_HeroBase>(report->m_nHeroID)) report->m_heroName = hero->excelData.name;
    return *report;
}

void BattleReportData::AddBattleReportData(int nHRSN, _tagBattleReportType key, int value) {
    ReportOf(nHRSN).AddBattleReport(key, value);
}
void BattleReportData::AddEffectReportData(int nHRSN, bool bIsBuff, std::string_view sSystemEffect,
                                           int nCount) {
    ReportOf(nHRSN).AddEffectReport(bIsBuff, sSystemEffect, nCount);
}

Ptr<HeroReportData> BattleReportData::GetHeroReportData(int nHRSN) const {
    return DataAt(m_heroReportDatas, nHRSN);
}
int BattleReportData::GetBattleReportData(int nHRSN, _tagBattleReportType key) const {
    // Asking for an unknown serial gives 0 and, unlike adding, begins no report.
    auto report = GetHeroReportData(nHRSN);
    return report ? report->GetBattleReport(key) : 0;
}

BattleReportData::Reports BattleReportData::GetHeroReportDatas(bool playerTeam, bool enemyTeam,
                                                               bool enemyTeamDummy) const {
    Reports chosen;
    for (auto& [serial, report] : m_heroReportDatas) {
        if (playerTeam && report->bPlayerTeam()) chosen.Set(serial, report);
        // Only enemies get past this line, so player reports never flow into a dummy.
        if (!report->bEnemyTeam()) continue;
        if (enemyTeam) chosen.Set(serial, report);
        if (!enemyTeamDummy || report->TotalAttack_RaidBoss() <= 0) continue;
        // Enemies with one hero id share a key: 20,000,007 and 20,000,009, both of hero 301, meet
        // in 30,000,301.
        int key = ENEMY_TEAM_DUMMY_NUM + report->m_nHeroID;
        auto& dummy = chosen[key];
        // The first enemy is copied, because the original still belongs to the battle and would
        // otherwise get the dummy's serial below. Adding makes a new report with serial 0, so the
        // serial is set again each time.
        dummy = dummy ? *dummy + *report : New<HeroReportData>(*report);
        dummy->m_nHRSN = key;
    }
    return chosen;
}

void BattleReportData::MergeEnemyTeamByName() {
    OrderedMap<std::string, Ptr<HeroReportData>> byName;
    std::vector<int> merged;
    for (auto& [serial, report] : m_heroReportDatas) {
        // Player reports, and enemies without a hero row, are passed over and keep their entries
        // unchanged.
        auto hero = report->bPlayerTeam() ? nullptr : RowOf<DataHero_HeroBase>(report->m_nHeroID);
        if (!hero) continue;
        auto& sum = byName[hero->excelData.name];
        sum = sum ? *sum + *report : New<HeroReportData>(*report);
        // Overwritten on each turn, so the last serial stays; the hero id remains that of the
        // first report.
        sum->m_nHRSN = serial;
        merged.push_back(serial);
    }
    // Removal waits until the loop over the map is done. The sums are separate objects and outlive
    // the reports removed here. Enemies 20,000,003 and 20,000,005 of one name end as a single
    // report under 20,000,005.
    for (int serial : merged) m_heroReportDatas.Remove(serial);
    for (auto& [name, sum] : byName) {
        UtilFunction::Log("heroReportData.m_nHRSN : " + std::to_string(sum->m_nHRSN));
        m_heroReportDatas.Set(sum->m_nHRSN, sum);
    }
}

int BattleReportData::GetTotalScore() const {
    int sum = 0;
    for (auto& [serial, report] : m_heroReportDatas) sum += report->TotalAttack_RaidBoss();
    return sum;
}
int BattleReportData::GetGuildBossRaidTotalScore(const RaidBoss& boss) const {
    int sum = 0;
    for (auto& [serial, report] : m_heroReportDatas) sum += GuildRaidScore(*report, boss);
    return sum;
}

Ptr<BossRaidResultData> BattleReportData::GetBossRaidResultData(const EndGameHeroUnitDatas& units,
                                                                int element, int recordTime) const {
    // Here a report's score is its plain raid boss damage, with no ratio applied.
    auto result = RaidResult<BossRaidResultData>(*this, units, recordTime,
                                                 [](auto& report) { return report.TotalAttack_RaidBoss(); });
    result->nDungeonElement = element;
    return result;
}

// The guild and the character must be loaded before the call, since both are dereferenced for the
// result.
Ptr<GuildRaidResultData> BattleReportData::GetGuildBossRaidResultData(const EndGameHeroUnitDatas& units,
                                                                      const RaidBoss& boss,
                                                                      int recordTime) const {
    auto result = RaidResult<GuildRaidResultData>(*this, units, recordTime,
                                                  [&](auto& report) { return GuildRaidScore(report, boss); });
    result->nGuildSN = UserData::sGuildData->GuildSN;
    result->UserName = UserData::sCharacterData->Name;
    result->nInfoBossIndex = boss.excelData.index;
    return result;
}
