/*
 * Turns the outcome of a battle into counted deeds and hands such deeds to the quests.
 * DeedsOfStageResult finds the stage's area, notes entries and losses, and goes on to the methods
 * for a win only if there was one. ResultDeeds gathers the deeds and tests the team of that same
 * result. CountDeeds passes a finished list on for the player, and DeedsOfNewLevel builds a list
 * for a hero who has gained a level.
 */
#include "util/stage/StageDeeds.h"

#include "data/item/ItemTypes.h"
#include "data/main/heroes/DataMain_Grade.h"
#include "data/main/heroes/DataMain_HeroExp.h"
#include "data/stage/DataStage_StageBase.h"
#include "data/stage/StageRows.h"
#include "net/Tuning.h"
#include "state/hero/HeroData.h"
#include "state/item/InventoryData.h"
#include "state/stage/BattleResultData.h"

namespace {

/// Collects the deeds of one result.
class ResultDeeds {
public:
    using enum _tagQUESTCATEGORY;
    static constexpr int WHOLE_TEAM = 4;

    explicit ResultDeeds(const BattleResultData& result) : m_result(result) {}
    CountedDeeds deeds;

    void Add(_tagQUESTCATEGORY category, int about = 0, int count = 1) {
        // A count of 0 or less leaves no deed, so a tower worth 0 points adds none.
        if (count > 0) deeds.push_back({{category, about}, count});
    }

    void WinAdventure(const DataStage_StageBase::groupData& stage) {
        constexpr std::pair<int, _tagQUESTCATEGORY> BY_LEVEL[] = {
            {15, EXPLORE_CLEAR_LV15_HERO}, {20, EXPLORE_CLEAR_LV20_HERO}, {30, EXPLORE_CLEAR_LV30_HERO},
            {40, EXPLORE_CLEAR_LV40_HERO}, {50, EXPLORE_CLEAR_LV50_HERO}, {60, EXPLORE_CLEAR_LV60_HERO},
            {70, EXPLORE_CLEAR_LV70_HERO}};
        Add(EXPLORE_CLEAR_TOTAL);
        Add(EXPLORE_CLEAR_STAGE, m_result.nStageIndex);
        if (stage.eStageClearType == DataStage_StageBase::StageClearType::BOSS_WAR)
            Add(EXPLORE_BOSS_CLEAR_TOTAL);
        // Each step that the team reaches counts, not just the highest: four heroes of level 42
        // give the deeds for 15, 20, 30 and 40. With three heroes none is given.
        for (const auto& step : BY_LEVEL)
            if (Heroes([&](auto& hero) { return LevelOf(hero) >= step.first; }) >= WHOLE_TEAM)
                Add(step.second, m_result.nStageIndex);
    }

    void WinRift(int area) {
        // Areas 30200 to 39999 count for the guild's total. Area 30300 therefore gives the guild's
        // deed and the RICHFAIRY one, while 30081 gives the ordinary total and the RICHFAIRY one.
        bool isOfGuild = area >= 30200 && area < 40000;
        Add(DUNGEON_CLEAR_TOTAL);
        Add(RIFTDUNGEON_AREA_CLEAR, area);
        Add(isOfGuild ? GUILD_RIFTDUNGEON_CLEAR_TOTAL : RIFTDUNGEON_CLEAR_TOTAL);
        if (area == 90001 || area == 30081 || area == 30300) Add(RICHFAIRY_RIFTDUNGEON_CLEAR_TOTAL);
        if (area == 90002 || area == 30082 || area == 30400) Add(ANCIENTS_RIFTDUNGEON_CLEAR_TOTAL);
    }

    void WinFloor(int difficulty, int floor) {
        constexpr std::pair<int, _tagQUESTCATEGORY> BY_FLOOR[] = {{30, TOWER_CLEAR_ALIVE_30},
                                                                  {50, TOWER_CLEAR_ALIVE_50},
                                                                  {70, TOWER_CLEAR_ALIVE_70},
                                                                  {90, TOWER_CLEAR_ALIVE_90}};
        // Difficulties 1 and 2 both count as hard. Outside 0 to 2 nothing is counted, not even
        // points.
        if (difficulty < 0 || difficulty > 2) return;
        // The floor is passed as a level, since floors must not be added up.
        deeds.push_back({{difficulty > 0 ? TOWER_HARD_CLEAR_FLOOR : TOWER_CLEAR_FLOOR}, floor, true});
        Add(TOWER_CLEAR_POINT, 0, TowerPointsOf(difficulty));
        if (difficulty > 0) return;
        Add(TOWER_CLEAR_FLOOR_FOR_GUIDE, floor);
        // The deeds below need four heroes still alive at the end: floor 75 then gives those for
        // 30, 50 and 70.
        if (Heroes([](auto& hero) { return hero.nEndHP > 0; }) < WHOLE_TEAM) return;
        for (auto [least, category] : BY_FLOOR)
            if (floor >= least) Add(category);
    }

    void WinAlone(int area, bool isAuto) {
        constexpr int STURDY = 1500;
        // One hero with both friend numbers set is enough to rule out every deed of this method,
        // including those for stars and health.
        if (Heroes([](auto& hero) { return hero.nFriendCSN > 0 && hero.nFriendHSN > 0; }) > 0) return;
        int stage = m_result.nStageIndex;
        bool isSingle = Heroes([](auto& hero) { return hero.nHSN > 0; }) == 1;
        Add(STAGE_CLEAR_STAGE_NOFRIEND, stage);
        if (isAuto) Add(STAGE_CLEAR_STAGE_NOFRIEND_AUTO, stage);
        if (isSingle) Add(STAGE_CLEAR_1HERO_NOFRIEND, stage);
        if (isSingle && isAuto) Add(STAGE_CLEAR_1HERO_NOFRIEND_AUTO, stage);
        // Three heroes of exactly level 1 are enough; a fourth may have any level.
        if (isAuto && Heroes([](auto& hero) { return LevelOf(hero) == 1; }) >= 3)
            Add(STAGE_CLEAR_LV1_3HERO_NOFRIEND_AUTO, stage);
        if (Heroes([](auto& hero) { return hero.nUnitStarGrade >= 5; }) >= WHOLE_TEAM)
            Add(AREA_CLEAR_STARGRADE_HERO, area);
        // This asks for the health at the start of the battle, so wounds taken in it don't matter.
        if (Heroes([](const EndGameHeroUnitData& hero) { return hero.nStartHP >= STURDY; }) >= WHOLE_TEAM)
            Add(AREA_CLEAR_HP_HERO, area);
    }

private:
    static int LevelOf(const EndGameHeroUnitData& hero) {
        // The level is looked up from stars and experience together, as the table needs both.
        return DataMain_HeroExp::Instance()->GetHeroLevelByExp(hero.nUnitStarGrade, hero.nUnitExp);
    }

    /// An empty slot is no hero of the first level.
    template <class Test>
    int Heroes(const Test& test) const {
        auto counts = [&](auto& hero) { return hero->nUnitIndex > 0 && test(*hero); };
        return static_cast<int>(std::ranges::count_if(m_result.aMyHeroData->aUnitDatas, counts));
    }

    // Held by reference, so the result must outlive the collector.
    const BattleResultData& m_result;
};

}  // namespace

CountedDeeds DeedsOfStageResult(const BattleResultData& result, bool isAuto, int towerFloor,
                                const ListInventoryDatas& stageRewards) {
    using enum _tagQUESTCATEGORY;
    auto stage = DataStage_StageBase::Instance()->FindResource(result.nStageIndex);
    auto area = AreaOfStage(stage);
    if (!area) return {};
    AreaModeType mode = area->eAreaModeType;
    bool isRift = mode == AreaModeType::RiftDungeon || mode == AreaModeType::SpecialDungeon;

    ResultDeeds done(result);
    // Entries are added before the outcome is looked at, so they count for a defeat too. An
    // outcome that is neither a win nor a loss leaves only these.
    if (mode == AreaModeType::RuneDungeon) done.Add(RUNEDUNGEON_ENTER_TOTAL);
    if (isRift) done.Add(RIFTDUNGEON_ENTER_TOTAL);
    if (result.eResult == _tagGAME_RESULT_TYPE::LOSE) done.Add(COMBAT_LOSE);
    if (result.eResult != _tagGAME_RESULT_TYPE::WIN) return done.deeds;

    if (mode == AreaModeType::Explore) done.WinAdventure(*stage);
    if (isRift) done.WinRift(stage->excelData.area);
    if (mode == AreaModeType::TowerDungeon) done.WinFloor(area->excelData.difficulty, towerFloor);
    if (mode == AreaModeType::RuneDungeon || mode == AreaModeType::AwakenDungeon) {
        done.Add(mode == AreaModeType::RuneDungeon ? RUNEDUNGEON_CLEAR_TOTAL : AWAKENDUNDEON_CLEAR_TOTAL);
        done.Add(DUNGEON_CLEAR_TOTAL);
    }
    // Each rune entry among the rewards gives one deed, whatever its amount; items without a row
    // are passed over.
    if (mode == AreaModeType::RuneDungeon)
        for (const Ptr<InventoryData>& item : stageRewards.Datas)
            if (auto row = DataItem_Item::Instance()->FindResource(item->ItemID))
                if (row->excelData.type == static_cast<int>(_tagITEMTYPE::RUNE))
                    done.Add(RUNE_GET_FROM_DUNGEON_TOTAL);
    done.Add(STAGE_CLEAR, result.nStageIndex);
    done.WinAlone(stage->excelData.area, isAuto);
    done.Add(AREA_CLEAR_TOTAL, stage->excelData.area);
    return done.deeds;
}

void CountDeeds(const CountedDeeds& deeds) {
    // The flag decides how the count is used: floor 40 after floor 39 has to stand as 40, where
    // adding would make 79.
    for (const auto& [deed, count, isLevel] : deeds)
        (isLevel ? QuestRules::Raise : QuestRules::Add)(ThisPlayer(), deed, count);
}

CountedDeeds DeedsOfNewLevel(const HeroData& hero, bool isOfEvent) {
    using enum _tagQUESTCATEGORY;
    CountedDeeds deeds{{{HERO_LEVELUP}, hero.Level, true}};
    auto grade = DataMain_Grade::Instance()->FindResource(hero.StarGrade);
    // The highest level depends on the stars; without a row for them this deed is left out.
    if (grade && hero.Level >= grade->excelData.MaxLv) deeds.push_back({{HERO_MAXLEVEL, hero.StarGrade}});
    if (!isOfEvent) return deeds;

    // From the fourth on, a star stands for ten levels.
    int level =
        hero.StarGrade == 6 ? 60 : std::max(hero.Level, hero.StarGrade >= 4 ? hero.StarGrade * 10 : 0);
    // At level 12, a hero of three stars counts as 12, one of four as 40 and one of six as 60. A
    // hero of five stars at level 55 keeps 55, being above 50.
    deeds.push_back({{SELECTHERO_LEVELUP}, level, true});
    return deeds;
}

int TowerPointsOf(int difficulty) {
    return Tuning(difficulty > 0 ? "c_tower_hard_clear_point" : "c_tower_normal_clear_point");
}
