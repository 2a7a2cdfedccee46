// What a battle's report needs to know of its units.
#include "battle/field/PlayerBase.h"
#include "battle/field/PlayerManager.h"
#include "state/stage/BattleReportData.h"
#include "util/hero/InstantHero.h"

// An empty unit gets number 0, and the lookup by unit below then asks for the report of 0.
int BattleReportData::GetHeroReportSN(const Ref<PlayerBase>& unit) {
    return unit ? GetHeroReportSN(unit->m_bPlayerTeam, unit->m_nHSN) : 0;
}

int BattleReportData::GetBattleReportData(const Ref<PlayerBase>& unit, _tagBattleReportType key) const {
    return GetBattleReportData(GetHeroReportSN(unit), key);
}

void BattleReportData::LoadHeroList(const Units& units) {
    for (auto& unit : units)
        if (unit) ReportOf(GetHeroReportSN(unit));
}

// Goes the other way by computing each unit's report number until one matches. The result is 0
// when no battle's `PlayerManager` exists or no unit has that number.
int BattleReportData::HeroIDOfUnit(int nHRSN) {
    if (auto players = PlayerManager::GetInstance())
        for (auto& unit : players->_GetAllUnit())
            if (unit && GetHeroReportSN(unit) == nHRSN) return unit->m_sInstantHero->m_nHeroID;
    return 0;
}
