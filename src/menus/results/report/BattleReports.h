#pragma once
#include "data/stage/AreaModeType.h"
#include "engine/objects/Value.h"
#include "state/stage/BattleReportData.h"

/// Each mode's tuning says whether its battles have a report, and whether that shows both sides.
bool HasBattleReport(AreaModeType mode);
void ShowBattleReport(AreaModeType mode, const Ptr<BattleReportData>& report);

/// The tabs of a report.
enum class eReportType { Damage, Heal, Assist };

/// What a tab counts, and how it looks.
struct ReportTab {
    struct Kind {
        _tagBattleReportType counter, counterOfDummy;
        int name;  // of a text
    };
    int description;
    const char *icon, *gauge;
    std::vector<Kind> kinds;

    static const ReportTab& Of(eReportType type);
};

/// A unit on a tab.
struct ReportLine {
    Ptr<HeroReportData> unit;
    std::vector<int> scores;  // by the tab's kinds
    int total = 0;
    float teamScoreRate = 0;  // its share of what its side has done
};
/// The units of one side, the best first. Enemies that have hurt a raid boss stand with the attackers.
std::vector<ReportLine> GetReportDataList(const BattleReportData& report, eReportType type, bool ofAttackers);
float ShareOf(int part, int whole);  // 0 of nothing
