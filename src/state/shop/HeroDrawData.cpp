/*
 * Counts the player's summons, both for all time and by month, and keeps the heroes chosen for the
 * summon of choice. Counters are made on first use, and a month that is over is noticed when its
 * count is read. The choice lives twice, as text and as a map: loading goes from text to map, and
 * each edit changes the map and then writes the text anew.
 */
#include "state/shop/HeroDrawData.h"

#include "data/RowOf.h"
#include "data/hero/DataHero_HeroBase.h"
#include "engine/base/Describe.h"
#include "framework/Logging.h"
#include "framework/time/ServerTime.h"
#include "net/wire/PacketHelper.h"

DESCRIBE(HeroDrawData, nDrawID, nDrawCount)
DESCRIBE(HeroDrawDatas, Datas)
DESCRIBE(HeroDrawResetData, nDrawID, nAmount, nResetTime)
DESCRIBE(HeroDrawResetDatas, Datas)
DESCRIBE(HeroDrawChoiceSpiritGachaData, nDrawID, nResetCount, nResetTime, strHeroIDList, LOCAL, dicHeroID)

void HeroDrawDatas::AddDrawCount(int nDrawID, int nAddDrawCount) {
    // Indexing adds an empty entry for an unknown id, which is filled at once so that no null
    // stays in the map.
    auto& draws = Datas[nDrawID];
    if (!draws) {
        draws = New<HeroDrawData>();
        draws->nDrawID = nDrawID;
    }
    draws->nDrawCount += nAddDrawCount;
}

void HeroDrawResetDatas::AddDrawCount(int nDrawID, int nAddDrawCount) {
    auto& draws = Datas[nDrawID];
    if (!draws) {
        draws = New<HeroDrawResetData>();
        draws->nDrawID = nDrawID;
        // Left at 0, the time would look past, and the next GetDrawCount would wipe the count just
        // added.
        draws->nResetTime = UtilFunction::GetMonthlyInitTime();
    }
    draws->nAmount += nAddDrawCount;
}

int HeroDrawResetDatas::GetDrawCount(int nDrawID) {
    auto draws = GetData(nDrawID);
    if (!draws) return 0;
    // Changes the stored record, so the new month's end holds for later reads too.
    if (UtilFunction::GetNowGmTimeSecond() > draws->nResetTime) {
        draws->nAmount = 0;
        draws->nResetTime = UtilFunction::GetMonthlyInitTime();
    }
    return draws->nAmount;
}

void HeroDrawChoiceSpiritGachaData::SaveHeroIDStr() {
    strHeroIDList.clear();
    // The first id gets no separator: 101 is appended as it is, then 205 as "~205".
    for (auto& [id, one] : dicHeroID)
        strHeroIDList += (strHeroIDList.empty() ? "" : "~") + std::to_string(id);
}

void HeroDrawChoiceSpiritGachaData::LoadHeroIDDic() {
    dicHeroID.Clear();
    // Add runs only for ids in the hero table and fails on a repeat, which is logged. The text is
    // not rewritten here, so it keeps skipped ids until the next save.
    for (int id : PacketHelper::ConvertToList(strHeroIDList))
        if (FindRowOf<DataHero_HeroBase>(id) && !dicHeroID.Add(id, 1))
            UtilFunction::LogWarning(Format("HeroID {0}  is already exists.", id));
}

void HeroDrawChoiceSpiritGachaData::SetNewHeroIDStr(std::string_view idListStr) {
    // The text must be set first, as loading reads it.
    strHeroIDList = idListStr;
    LoadHeroIDDic();
}

template <class F>
static std::vector<int> ChosenHeroes(const OrderedMap<int, int>& chosen, const F& test) {
    std::vector<int> ids;
    // Looks up each row again and passes over ids without one, so the tests can rely on a hero.
    for (auto& [id, one] : chosen)
        if (auto hero = RowOf<DataHero_HeroBase>(id); hero && test(*hero)) ids.push_back(id);
    return ids;
}

std::vector<int> HeroDrawChoiceSpiritGachaData::GetHeroIDListAll() const {
    return ChosenHeroes(dicHeroID, [](auto&) { return true; });
}

std::vector<int> HeroDrawChoiceSpiritGachaData::GetHeroIDList(int nElement, int nStarGrade) const {
    return ChosenHeroes(dicHeroID, [&](auto& hero) {
        return hero.excelData.elenemt == nElement && hero.excelData.stargrade == nStarGrade;
    });
}

std::vector<int> HeroDrawChoiceSpiritGachaData::GetHeroIDListByLD(bool bIsLightDark, int nStarGrade) const {
    using enum DataHero_HeroBase::eHeroElement;
    // The test is a closed range, so it depends on the order of the enum: WATER to TREE, and LIGHT
    // to DARK.
    auto first = bIsLightDark ? LIGHT : WATER;
    auto last = bIsLightDark ? DARK : TREE;
    return ChosenHeroes(dicHeroID, [&](auto& hero) {
        return hero.excelData.stargrade == nStarGrade && hero.heroElementType >= first &&
               hero.heroElementType <= last;
    });
}

bool HeroDrawChoiceSpiritGachaData::AddAndDeleteHeroID(int nHeroID, int nDeleteID) {
    // Checked before the removal, so a refusal leaves the other hero in place. With "101~205",
    // putting 309 in place of 205 gives "101~309".
    if (dicHeroID.Has(nHeroID)) return false;
    if (nDeleteID > 0) dicHeroID.Remove(nDeleteID);
    dicHeroID.Set(nHeroID, 1);
    SaveHeroIDStr();
    return true;
}

void HeroDrawChoiceSpiritGachaData::DelHeroID(int nHeroID) {
    // An id that was not chosen leaves the text as it is.
    if (dicHeroID.Remove(nHeroID)) SaveHeroIDStr();
}
