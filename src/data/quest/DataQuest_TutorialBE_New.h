#pragma once
#include "data/Table.h"

namespace StructResource {

struct stDataQuest_TutorialBE_New : stResDataClone {
    int BE_tuto_index = 0;
    int BE_tuto_next = 0;                         // 0: it is the last page
    int BE_tuto_start_page = 0;                   // 1: it is the first page
    int BE_tuto_stage_id = 0, BE_tuto_round = 0;  // when it starts
    std::string BE_ui_location, BE_hero_img, BE_hero_name;
    int BE_arrow_onoff = 1;
    std::string BE_desc_text;
    int BE_skip_location = 0;  // 0: on the right
    float BE_mask_size_w = 0, BE_mask_size_h = 0;
    /// What it points at; below 0: none. Units as in `LessonPopup::UnitOf`.
    int BE_hero_mask = 0, BE_skillslot_mask = 0;
    std::string BE_other_mask;      // a button, when it is neither of these
    int BE_mask_Init_Pos = 0;       // above 0: it points where the page before did
    float BE_pop_waiting_time = 0;  // seconds before one can go on
};

}  // namespace StructResource

/// What somebody says to the player in the middle of a battle, page by page.
class DataQuest_TutorialBE_New
    : public ItemData__BaseRes<StructResource::stDataQuest_TutorialBE_New, DataQuest_TutorialBE_New, int> {
public:
    Ptr<const groupData> GetStageTutorial(int stageIndex, int round);  // its first page, or none
};
