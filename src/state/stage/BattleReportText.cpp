// The reports of a battle, as the log shows them.
#include <span>

#include "engine/base/Format.h"
#include "framework/time/ServerTime.h"
#include "state/stage/BattleReportData.h"

namespace {

// Ties a counter to its name in the log. The order of rows in a table is the order of the lines
// printed.
struct CounterLabel {
    _tagBattleReportType type;
    const char* label;
};
constexpr CounterLabel ATTACK_LABELS[] = {{_tagBattleReportType::Attack_Normal, "Attack_Normal"},
                                          {_tagBattleReportType::Attack_Critical, "Attack_Critical"},
                                          {_tagBattleReportType::Attack_Dot, "Attack_Dot"}};
constexpr CounterLabel RAID_LABELS[] = {
    {_tagBattleReportType::Attack_Normal_RaidBoss, "Attack_Normal_RaidBoss"},
    {_tagBattleReportType::Attack_Critical_RaidBoss, "Attack_Critical_RaidBoss"},
    {_tagBattleReportType::Attack_Dot_RaidBoss, "Attack_Dot_RaidBoss"}};
// Differs from RAID_LABELS in the first label alone. The other two rows are taken from that table,
// which therefore has to be defined above.
constexpr CounterLabel SHORT_RAID_LABELS[] = {
    {_tagBattleReportType::Attack_Normal_RaidBoss, "Attack_RaidBoss"}, RAID_LABELS[1], RAID_LABELS[2]};
constexpr CounterLabel HEAL_LABELS[] = {{_tagBattleReportType::Heal_Normal, "Heal_Normal"},
                                        {_tagBattleReportType::Heal_Dot, "Heal_Dot"},
                                        {_tagBattleReportType::Heal_Vampire, "Heal_Vampire"}};
constexpr const char* THIN_RULE = "-----------------------------------------\n";
constexpr const char* THICK_RULE = "============================================\n";

std::string Tabs(int count) {
    // A negative count becomes 0 before the cast; as a size_t it would ask for an enormous string.
    return std::string(static_cast<size_t>(std::max(count, 0)), '\t');
}

// Ends with its own newline, so lines can be joined directly: 2 tabs, "Heal_Dot" and 40 give
// "Heal_Dot : 40" behind two tabs.
std::string ReportLine(int tabs, std::string_view label, int value) {
    return Tabs(tabs) + Format("{0} : {1}\n", label, value);
}

std::string ReportHead(const HeroReportData& report, int tabs) {
    return Tabs(tabs) + Format("[Hero Report Serial] : {0} {1}\n", report.m_nHRSN, report.m_heroName);
}

// Find returns null for a counter that was never added to, and such a counter gets no line. One
// that was added to and stands at 0 is still printed.
std::string CounterLines(const HeroReportData& report, int tabs, std::span<const CounterLabel> labels) {
    std::string text;
    for (auto& [type, label] : labels)
        if (const int* value = report.m_battleReportDatas.Find(static_cast<int>(type)))
            text += ReportLine(tabs, label, *value);
    return text;
}

std::string EffectLines(const OrderedMap<std::string, int>& effects, int tabs, const char* totalLabel) {
    // Without effects there is no total line either, rather than a total of 0.
    if (effects.Count() == 0) return {};
    std::string text;
    int total = 0;
    for (auto& [effect, count] : effects) {
        text += ReportLine(tabs, effect, count);
        total += count;
    }
    // The total closes the list: counts of 2 and 1 print two lines and then a total of 3.
    return text + ReportLine(tabs, totalLabel, total);
}

// The body has to end with a newline, or the closing rule would run on behind its last line. An
// empty body leaves the two thick rules next to each other.
std::string Framed(const char* title, int tabs, const std::string& body) {
    auto now = FormatTime("HH:mm:ss", DateTime::FromSeconds(UtilFunction::GetNowTimeSecond()));
    return Tabs(tabs) + Format("<<<< {0} Report >>>> {1}\n", title, now) + Tabs(tabs) + THICK_RULE + body +
           Tabs(tabs) + THICK_RULE;
}

// The caller picks the section by member pointer. GetEffectReport has two overloads, and the int
// parameter in this type selects the one that returns text. The tabs written before a section
// reach its first line alone: at 1 tab the head stands behind three, the counters behind two.
std::string Sections(const BattleReportData::Reports& reports, int tabs,
                     std::string (HeroReportData::*section)(int) const) {
    std::string text;
    for (auto& [serial, report] : reports)
        text += Tabs(tabs) + THIN_RULE + Tabs(tabs) + (*report.*section)(tabs + 1);
    return text;
}

}  // namespace

// Puts attack, raid and heal counters into one text without tabs. Buff and Debuff are in none of
// the three tables, so they don't show up here.
std::string HeroReportData::GetBattleReport() const {
    return Format("[Hero Serial] : {0} {1}\n", m_nHRSN, m_heroName) + CounterLines(*this, 0, ATTACK_LABELS) +
           CounterLines(*this, 0, SHORT_RAID_LABELS) + CounterLines(*this, 0, HEAL_LABELS);
}
std::string HeroReportData::GetAttackReport(int nTab) const {
    return ReportHead(*this, nTab) + CounterLines(*this, nTab, ATTACK_LABELS);
}
std::string HeroReportData::GetAttackReportRaidBoss(int nTab) const {
    std::string lines = CounterLines(*this, nTab, RAID_LABELS);
    // An enemy without any raid counter yields nothing, not even a head. A player's unit keeps its
    // rule and head, so the whole team can be seen.
    if (lines.empty() && !bPlayerTeam()) return {};
    return Tabs(nTab) + THIN_RULE + ReportHead(*this, nTab) + lines;
}
std::string HeroReportData::GetHealReport(int nTab) const {
    return ReportHead(*this, nTab) + CounterLines(*this, nTab, HEAL_LABELS);
}
std::string HeroReportData::GetEffectReport(int nTab) const {
    // Either list may come out empty; with no effects at all, the head stands alone.
    return ReportHead(*this, nTab) + EffectLines(m_buffEffectDatas, nTab, "totalBuffCount") +
           EffectLines(m_debuffEffectDatas, nTab, "totalDebuffCount");
}

std::string BattleReportData::GetReport_Attack(int nTab) const {
    return Framed("Attack", nTab, Sections(m_heroReportDatas, nTab, &HeroReportData::GetAttackReport));
}
std::string BattleReportData::GetReport_Attack_RaidBoss(int nTab) const {
    std::string body;
    // Sections isn't used here because the thin rule comes from the report itself, so that a
    // skipped enemy leaves no rule. Its leading tabs are still added, without a newline.
    for (auto& [serial, report] : m_heroReportDatas)
        body += Tabs(nTab) + report->GetAttackReportRaidBoss(nTab + 1);
    return Framed("Attack RaidBoss", nTab, body);
}
std::string BattleReportData::GetReport_Heal(int nTab) const {
    // The filtered map holds pointers to the battle's own reports; with no dummies asked for, none
    // is copied.
    auto own = GetHeroReportDatas(true, false, false);
    return Framed("Heal", nTab, Sections(own, nTab, &HeroReportData::GetHealReport));
}
std::string BattleReportData::GetReport_Effect(int nTab) const {
    // Effects that enemies have put on anyone are left out, as the list holds the player's side
    // alone.
    auto own = GetHeroReportDatas(true, false, false);
    return Framed("Effect", nTab, Sections(own, nTab, &HeroReportData::GetEffectReport));
}
