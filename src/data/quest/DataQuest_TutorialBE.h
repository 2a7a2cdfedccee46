#pragma once
#include "data/Table.h"

namespace StructResource {

struct stDataQuest_TutorialBE : stResDataClone {
    int BE_tuto_index = 0;
    int BE_tuto_next = 0;    // 0: it is the last page
    int BE_tuto_origin = 0;  // the first page
    int BE_tuto_stage_id = 0, BE_tuto_cur_page = 0, BE_tuto_max_page = 0;
    int BE_ui_location = 0;  // 1: the text is at the top
    std::string BE_title_img;
    std::string BE_title_text;  // with places for the page and the number of pages
    std::string BE_desc_text;
    int BE_skip_location = 0;  // 0: on the right
    float BE_mask_size_w = 0, BE_mask_size_h = 0;
    int BE_hero_mask = 0, BE_skillslot_mask = 0;  // what it points at; below 0: none
    std::string BE_other_mask;                    // a button, when it is neither of these
    std::string BE_pop_image_name;
    float BE_pop_waiting_time = 0;  // seconds before one can go on
};

}  // namespace StructResource

/// Pages that explain battles. They lie over the battle and point at parts of it.
class DataQuest_TutorialBE
    : public ItemData__BaseRes<StructResource::stDataQuest_TutorialBE, DataQuest_TutorialBE, int> {
public:
    Ptr<const groupData> GetStageTutorial(int stageIndex);  // its first page, or none
};
