#pragma once
#include "data/Table.h"
#include "data/stage/AreaModeType.h"
#include "engine/base/Color.h"

namespace StructResource {

struct stResData_Difficulty : stResDataClone {
    int difficulty_index = 0, difficulty_mode = 0;
    std::string difficulty_name;
    int area_group = 0, special_dungeon_list_view_type = 0;
    std::string difficulty_desc, worldmap_textcolor, difficulty_textcolor, difficulty_button_prefab,
        difficulty_img_prefab, difficulty_star_prefab, difficulty_bg_prefab;
};

}  // namespace StructResource

/// The difficulties of the adventure, and the dungeons, with their names and colours.
class DataStage_Difficulty
    : public ItemData__BaseRes<StructResource::stResData_Difficulty, DataStage_Difficulty, int> {
public:
    struct groupData : TableRowOf<Row> {
        Color cDifficulty_textcolor, cWorldmap_textcolor;  // white when the row has none
        AreaModeType eDifficultyModeType{};

        void Init_Editor_LoadRow() override;
    };
};
