/*
 * Works out what the result pages show from the data of a finished battle: one joined list of
 * rewards, a title, the heroes by damage and the best reward. Prepare has to run first, because it
 * finds the stage and area that the other methods read. It adds to the reward list in place, so it
 * must run only once for each outcome; a second call would insert the same rewards again.
 */
#include "menus/results/battle/BattleOutcome.h"

#include "data/RowOf.h"
#include "data/stage/StageRows.h"
#include "menus/adventure/Progress.h"
#include "state/hero/HeroStore.h"
#include "state/stage/StageStore.h"
#include "state/stage/TowerStageData.h"
#include "util/hero/HeroChecks.h"
#include "util/item/GetItemPopups.h"
#include "util/stage/FloorText.h"

static std::vector<Ptr<InventoryData>> EntriesOfHeroes(const HeroDatas& heroes) {
    ListInventoryDatas entries;
    AppendHeroEntries(entries, heroes);
    return entries.Datas;
}

void BattleOutcome::Prepare() {
    constexpr int FOR_FIRST_CLEAR = 1;
    stage = FindRowOf<DataStage_StageBase>(StageIndex());
    area = AreaOfStage(stage);

    m_lHeroRewardInventory = EntriesOfHeroes(*dAddHeroDatas);
    m_lFirstClearHeroRewardInventory = EntriesOfHeroes(*dFirstClearRewardAddHeroDatas);
    auto& rewards = lListStageResultRewardDatas->Datas;
    // Each insert goes to the front and is reversed. Heroes A, B before item X give B, A, X.
    // First-clear items F, G then make it G, F, B, A, X, and first-clear heroes go in front of
    // those.
    rewards.insert(rewards.begin(), m_lHeroRewardInventory.rbegin(), m_lHeroRewardInventory.rend());
    for (auto* firsts : {&lListFirstClearRewardDatas->Datas, &m_lFirstClearHeroRewardInventory}) {
        // The mark is set on the reward itself through its pointer, so the entry copied into the
        // joined list carries it too.
        for (auto& reward : *firsts) reward->nRewardType = FOR_FIRST_CLEAR;
        rewards.insert(rewards.begin(), firsts->rbegin(), firsts->rend());
    }
}

bool BattleOutcome::HasLastPage() const {
    using enum AreaModeType;
    constexpr AreaModeType MODES[] = {Explore,       RuneDungeon,    RiftDungeon,
                                      AwakenDungeon, SpecialDungeon, BossRaidDungeon};
    return std::ranges::count(MODES, Mode()) > 0;
}

Ptr<const DataStage_Tower_Floor::groupData> BattleOutcome::Floor() const {
    if (!IsTower()) return nullptr;
    int month = UserData::sTowerStageData->nTowerCurrentMonth;
    return DataStage_Tower_Floor::Instance()->GetResourceByStage(*area, month, StageIndex());
}

std::string BattleOutcome::Title() const {
    // The area is found through the stage, so this one check stands for both.
    if (!area) return {};
    const auto& row = stage->excelData;
    auto inArea = [&](const std::string& place) { return PlaceText(area->excelData.areaname, place); };
    switch (Mode()) {
        case AreaModeType::PVPDungeon:
            return area->excelData.areaname;
        case AreaModeType::TowerDungeon:
            // After a win the current floor is the one just climbed; otherwise the one that was
            // tried lies one above it. At a current floor of 12, a win shows 12 and a loss shows
            // 13.
            return inArea(FloorText(UserData::sTowerStageData->GetCurrentFloor(area) + (IsWin() ? 0 : 1)));
        case AreaModeType::ElementDungeon:
            return inArea(FloorText(row.stage));
        case AreaModeType::Explore:
            return Adventure::TitleOfStoryStage(row);
        default:
            return inArea(row.stagename);
    }
}

Ptr<HeroData> BattleOutcome::OwnHero(const EndGameHeroUnitData& unit) const {
    // A friend's hero is not looked up, because its serial does not belong among the player's own
    // heroes.
    return unit.nFriendCSN > 0 ? nullptr : UserData::dHeroDatas->GetData(unit.nHSN);
}

std::vector<Ptr<HeroReportData>> BattleOutcome::ByDamage() const {
    std::vector<Ptr<HeroReportData>> reports;
    for (auto& [serial, report] : m_sBattleReportData->GetHeroReportDatas(true, false, false))
        if (report->bPlayerTeam()) reports.push_back(report);
    // The highest damage comes first, and heroes with equal damage keep the order in which the
    // report gave them.
    std::ranges::stable_sort(reports, std::greater(), [](auto& report) { return report->TotalAttack(); });
    return reports;
}

Value BattleOutcome::BestOf(const ListInventoryDatas& rewards) const {
    using enum _tagITEMTYPE;
    // The first reward that fits is taken, so the order of the list decides. A hero fits only if
    // it is among the added heroes, first-clear ones being searched first, and is not an
    // exception. If nothing fits, the value is empty.
    for (const Ptr<InventoryData>& reward : rewards.Datas) {
        if (reward->Is(AWAKEN_MATERIAL) || reward->Is(RUNE) || reward->Is(HERO_PIECE)) return reward;
        if (!reward->Is(HERO)) continue;
        Ptr<HeroData> hero = dFirstClearRewardAddHeroDatas->GetData(reward->ISN);
        if (!hero) hero = dAddHeroDatas->GetData(reward->ISN);
        if (hero && hero->HeroID > 0 && !UtilFunction::IsExceptionHero(hero->HeroID)) return reward;
    }
    return {};
}

int AmountOfItem(const ListInventoryDatas& rewards, int itemID) {
    // An item may be spread over several entries: 30 and 20 of it give 50, and none gives 0.
    int sum = 0;
    for (const Ptr<InventoryData>& reward : rewards.Datas)
        if (reward->ItemID == itemID) sum += reward->Amount;
    return sum;
}
