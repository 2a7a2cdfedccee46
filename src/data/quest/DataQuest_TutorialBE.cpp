/*
 * Holds the pages that explain battles and finds where a stage's explanation begins. The search
 * yields only the page numbered 1; later pages are reached through BE_tuto_next.
 */
#include "data/quest/DataQuest_TutorialBE.h"

#include "data/TableClass.h"
#include "engine/base/Describe.h"

namespace StructResource {
DESCRIBE(stDataQuest_TutorialBE, BE_tuto_index, BE_tuto_next, BE_tuto_origin, BE_tuto_stage_id,
         BE_tuto_cur_page, BE_tuto_max_page, BE_ui_location, BE_title_img, BE_title_text, BE_desc_text,
         BE_skip_location, BE_mask_size_w, BE_mask_size_h, BE_hero_mask, BE_skillslot_mask, BE_other_mask,
         BE_pop_image_name, BE_pop_waiting_time)
}

TABLE(DataQuest_TutorialBE)
    .Key("BE_tuto_index")
    .Texts("BE_title_text, BE_desc_text")
    .Refers("BE_tuto_next, BE_tuto_origin", "DataQuest_TutorialBE")
    .Refers("BE_tuto_stage_id", "DataStage_StageBase")
    .Pictures("BE_title_img")
    .Templates("BE_pop_image_name");

Ptr<const DataQuest_TutorialBE::groupData> DataQuest_TutorialBE::GetStageTutorial(int stageIndex) {
    // Rows are tried in table order, so the first match wins if a stage has two such pages. A
    // stage without one gives null.
    for (auto& page : GetResEnumerator())
        if (page.excelData.BE_tuto_stage_id == stageIndex && page.excelData.BE_tuto_cur_page == 1)
            return &page;
    return nullptr;
}
