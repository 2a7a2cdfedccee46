/*
 * Holds what is said during battles and finds the page that opens it for a stage and round. Pages
 * after it follow by BE_tuto_next, so they need no start mark.
 */
#include "data/quest/DataQuest_TutorialBE_New.h"

#include "data/TableClass.h"
#include "engine/base/Describe.h"

namespace StructResource {
DESCRIBE(stDataQuest_TutorialBE_New, BE_tuto_index, BE_tuto_next, BE_tuto_start_page, BE_tuto_stage_id,
         BE_tuto_round, BE_ui_location, BE_hero_img, BE_hero_name, BE_arrow_onoff, BE_desc_text,
         BE_skip_location, BE_mask_size_w, BE_mask_size_h, BE_hero_mask, BE_skillslot_mask, BE_other_mask,
         BE_mask_Init_Pos, BE_pop_waiting_time)
}

TABLE(DataQuest_TutorialBE_New)
    .Key("BE_tuto_index")
    .Texts("BE_hero_name, BE_desc_text")
    .Refers("BE_tuto_next", "DataQuest_TutorialBE_New")
    .Refers("BE_tuto_stage_id", "DataStage_StageBase")
    .Pictures("BE_hero_img");

Ptr<const DataQuest_TutorialBE_New::groupData> DataQuest_TutorialBE_New::GetStageTutorial(int stageIndex,
                                                                                          int round) {
    for (auto& page : GetResEnumerator()) {
        auto& row = page.excelData;
        // All three must match exactly: a page for round 2 is not found in round 3, and a row with
        // round 0 does not stand for every round.
        if (row.BE_tuto_stage_id == stageIndex && row.BE_tuto_start_page == 1 && row.BE_tuto_round == round)
            return &page;
    }
    return nullptr;
}
