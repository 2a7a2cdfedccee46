// What a battle's report needs to know of its units.
#include "battle/field/PlayerBase.h"
#include "data/RowOf.h"
#include "data/hero/DataHero_HeroBase.h"
#include "state/stage/BattleReportData.h"
#include "util/hero/InstantHero.h"

int BattleReportData::GetHeroReportSN(const Ref<PlayerBase>& unit) {
    return unit ? GetHeroReportSN(unit->m_bPlayerTeam, unit->m_nHSN) : 0;
}

int BattleReportData::GetBattleReportData(const Ref<PlayerBase>& unit, _tagBattleReportType key) const {
    return GetBattleReportData(GetHeroReportSN(unit), key);
}

void BattleReportData::LoadHeroList(const Units& units) {
    for (auto& unit : units) {
        if (!unit || m_heroReportDatas.Has(GetHeroReportSN(unit))) continue;
        HeroReportData& report = ReportOf(GetHeroReportSN(unit));
        report.m_nHeroID = unit->m_sInstantHero->m_nHeroID;
        if (auto hero = RowOf<DataHero_HeroBase>(report.m_nHeroID)) report.m_heroName = hero->excelData.name;
    }
}
