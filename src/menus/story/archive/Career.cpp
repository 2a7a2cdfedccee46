/*
 * Gathers the player's records by walking the client's stores and data tables, and returns them by
 * value. Stored heroes, items and skills are joined to their table rows by id, and an id without a
 * row adds nothing to the counts that need one. Each call to Now counts everything afresh, so a
 * caller keeps the result and reads several numbers from it.
 */
#include "menus/story/archive/Career.h"

#include "data/RowOf.h"
#include "data/hero/DataHero_SkillBase.h"
#include "data/item/DataItem_Item.h"
#include "data/item/ItemTypes.h"
#include "data/quest/QuestValueKey.h"
#include "data/stage/DataStage_AreaBase.h"
#include "data/stage/DataStage_StageBase.h"
#include "engine/base/Format.h"
#include "state/hero/HeroBookData.h"
#include "state/hero/HeroData.h"
#include "state/hero/HeroStore.h"
#include "state/item/InventoryData.h"
#include "state/item/ItemStore.h"
#include "state/quest/QuestData.h"
#include "state/quest/QuestStore.h"
#include "state/stage/StageClearGrade.h"
#include "state/stage/StageStore.h"
#include "util/stage/StageQueries.h"

static int CountOfDeed(_tagQUESTCATEGORY category) {
    return UserData::dOnceQuestValueDatas->GetCount(QuestValueKey(category));
}

Career Career::Now() {
    Career career;
    // A count of 0 is raised to 1, the same floor as the field's default.
    career.consecutiveLogins = std::max(1, CountOfDeed(_tagQUESTCATEGORY::CONSECUTIVE_LOGIN));
    career.totalLogins = std::max(1, CountOfDeed(_tagQUESTCATEGORY::TOTAL_LOGIN));
    career.gradeUps = CountOfDeed(_tagQUESTCATEGORY::HERO_GRADEUP_TOTAL);
    for (auto& [id, entry] : UserData::dHeroBookDatas->Datas)
        if (auto kind = FindRowOf<DataHero_HeroBase>(id)) career.heroKinds += kind->excelData.book != 0;
    career.allHeroKinds = DataHero_HeroBase::Instance()->GetCollectionHeroCount();

    // Shared by the bag and the heroes. A rune of level 15 with 6 stars adds to both counts, one
    // of level 12 with 6 stars only to the second.
    auto countRune = [&](int itemID, const RuneData& rune) {
        auto item = FindRowOf<DataItem_Item>(itemID);
        if (!item || item->excelData.type != static_cast<int>(_tagITEMTYPE::RUNE)) return;
        career.runesOfLevel15 += rune.RuneLevel >= 15;
        career.runesOfSixStars += item->excelData.star >= 6;
    };
    for (auto& [serial, stack] : UserData::dInventoryDatas->Datas)
        countRune(stack->ItemID, *stack->sRuneData);
    for (auto& [serial, hero] : UserData::dHeroDatas->Datas) {
        career.heroesOfLevel60 += hero->Level >= 60;
        for (auto& [slot, rune] : hero->dRuneDatas->Datas) countRune(rune->ItemID, *rune);
        // The level comes from the skill's row, so an id without a row adds nothing.
        for (int id : hero->SkillID)
            if (auto skill = FindRowOf<DataHero_SkillBase>(id))
                career.skillLevels += skill->excelData.skill_lv;
    }

    // Both stage counts run over the same stages, those in areas of the Explore mode, so the
    // cleared ones are a true share of all.
    for (auto& stage : DataStage_StageBase::Instance()->GetResEnumerator()) {
        auto area = FindRowOf<DataStage_AreaBase>(stage.excelData.area);
        if (!area || area->eAreaModeType != AreaModeType::Explore) continue;
        ++career.allStages;
        career.stagesCleared += UtilFunction::IsStageCleared(stage.excelData.Index);
    }
    for (auto& [stage, grade] : UserData::dStageClearGrades->Datas) career.stars += grade->nTotalStar;
    return career;
}

// 3 of 8 gives "37.50%". A whole of 0 gives "0.00%" without a division.
std::string Career::Percent(int part, int whole) {
    return Format("{0:0.00}%",
                  whole > 0 ? 100.f * static_cast<float>(part) / static_cast<float>(whole) : 0.f);
}
