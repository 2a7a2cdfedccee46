/*
 * Decides by a mode's tuning number whether its battles have a report and which popup shows it,
 * and turns the raw counters of a report into the lines of a tab. GetReportDataList picks the
 * units of a side, adds up the counters that ReportTab::Of names, and works out shares last. Apart
 * from the constant table of tabs, nothing is kept between calls.
 */
#include "menus/results/report/BattleReports.h"

#include "data/RowOf.h"
#include "data/hero/DataHero_HeroBase.h"
#include "engine/base/Format.h"
#include "framework/scenes/SSSceneManager.h"
#include "net/Tuning.h"

static int ColumnsOfReport(AreaModeType mode) {
    return Tuning(Format("c_battle_report_{0}", static_cast<int>(mode)));
}

bool HasBattleReport(AreaModeType mode) {
    return mode != AreaModeType::None && ColumnsOfReport(mode) > 0;
}

// With one column the report goes alone and the popup takes its defaults for the rest. With two,
// the empty Value holds the heroes' place, so that the mode lands at index 2. Another number opens
// nothing.
void ShowBattleReport(AreaModeType mode, const Ptr<BattleReportData>& report) {
    int columns = ColumnsOfReport(mode);
    if (columns == 1) SSSceneManager::PopUp("ZiVuriPopup_BattleReport_TypeA", List{report});
    if (columns == 2) SSSceneManager::PopUp("ZiVuriPopup_BattleReport_TypeB", List{report, Value(), mode});
}

const ReportTab& ReportTab::Of(eReportType type) {
    using enum _tagBattleReportType;
    // The type's number is the index, so the entries must stay in the order of eReportType.
    static const ReportTab TABS[] = {
        {22405,
         "i_record_dmg",
         "GaugeRed",
         {{Attack_Normal, Attack_Normal_RaidBoss, 22406},
          {Attack_Critical, Attack_Critical_RaidBoss, 22407},
          {Attack_Dot, Attack_Dot_RaidBoss, 20143}}},
        {22408,
         "i_record_heal",
         "GaugeGreen",
         {{Heal_Normal, None, 22409}, {Heal_Dot, None, 20622}, {Heal_Vampire, None, 22410}}},
        {22411, "i_record_acc", "GaugeBlue", {{Buff, None, 22412}, {Debuff, None, 22413}}},
    };
    return TABS[static_cast<int>(type)];
}

float ShareOf(int part, int whole) {
    return whole != 0 ? static_cast<float>(part) / static_cast<float>(whole) : 0;
}

static bool IsListedInReport(const HeroReportData& unit, eReportType type, bool ofAttackers) {
    constexpr int GUILD_TOWER = 4;
    auto hero = FindRowOf<DataHero_HeroBase>(unit.m_nHeroID);
    if (!hero || hero->excelData.type == GUILD_TOWER || unit.m_nHRSN < 1) return false;
    // Decided before the sides are compared: an enemy dummy goes to the attackers' damage tab and
    // nowhere else.
    if (unit.bEnemyTeamDummy()) return ofAttackers && type == eReportType::Damage;
    return unit.bPlayerTeam() == ofAttackers;
}

std::vector<ReportLine> GetReportDataList(const BattleReportData& report, eReportType type,
                                          bool ofAttackers) {
    std::vector<ReportLine> lines;
    int sum = 0;
    for (auto& [serial, unit] : report.GetHeroReportDatas(true, true, true)) {
        if (!unit || !IsListedInReport(*unit, type, ofAttackers)) continue;
        ReportLine& line = lines.emplace_back();
        line.unit = unit;
        for (const ReportTab::Kind& kind : ReportTab::Of(type).kinds) {
            line.scores.push_back(
                unit->GetBattleReport(unit->bEnemyTeamDummy() ? kind.counterOfDummy : kind.counter));
            line.total += line.scores.back();
        }
        sum += line.total;
    }
    // Shares need the finished sum: totals of 300 and 100 give 0.75 and 0.25. The stable sort
    // keeps equal totals in the report's order.
    for (ReportLine& line : lines) line.teamScoreRate = ShareOf(line.total, sum);
    std::ranges::stable_sort(lines, std::greater(), &ReportLine::total);
    return lines;
}
