/*
 * Sets up the table of summons with the items, stages, heroes and texts they point to, and finds a
 * summon by the item it costs.
 */
#include "data/main/heroes/DataMain_DrawStructure.h"

#include "data/TableClass.h"
#include "engine/base/Describe.h"

namespace StructResource {
DESCRIBE(stResData_DrawStructure, ID, OnSale, Type, itemType, name, resource1, count, img_KR, img_JP, img_GL,
         img_TW, img_CN, reward_item_type, star_min, Star_max, always_on, prev_stage, NoticeText,
         pick_up_hero_1, pick_up_hero_2, is_tenth, tenth_Type, tenth_NoticeText)
}

TABLE(DataMain_DrawStructure)
    .Key("ID")
    .Texts("name")
    .Refers("resource1", "DataItem_Item")
    .Refers("prev_stage", "DataStage_StageBase")
    .Refers("pick_up_hero_{1-2}", "DataHero_HeroBase")
    .RefersToTexts("NoticeText, tenth_NoticeText");

// Walks the rows in the order of the enumerator and looks at neither OnSale nor count, so when
// several summons cost the same item, the earliest wins.
Ptr<const DataMain_DrawStructure::groupData> DataMain_DrawStructure::GetResourceByResource1(int nResource1) {
    for (auto& draw : GetResEnumerator())
        if (draw.excelData.resource1 == nResource1) return &draw;
    return nullptr;
}
