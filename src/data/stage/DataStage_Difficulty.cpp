/*
 * Holds the difficulties and converts their mode and two text colours into typed values while a
 * row loads, so that later users need not parse text.
 */
#include "data/stage/DataStage_Difficulty.h"

#include "data/TableClass.h"
#include "engine/base/Describe.h"
#include "engine/base/Format.h"
#include "engine/base/Split.h"
#include "framework/Logging.h"

namespace StructResource {
DESCRIBE(stResData_Difficulty, difficulty_index, difficulty_mode, difficulty_name, area_group,
         special_dungeon_list_view_type, difficulty_desc, worldmap_textcolor, difficulty_textcolor,
         difficulty_button_prefab, difficulty_img_prefab, difficulty_star_prefab, difficulty_bg_prefab)
}

TABLE(DataStage_Difficulty)
    .Key("difficulty_index")
    .Texts("difficulty_name, difficulty_desc")
    .Pictures("difficulty_button_prefab, difficulty_img_prefab, difficulty_bg_prefab")
    .Templates("difficulty_star_prefab");

/// "255,128,0"
static Color ColorOf(const std::string& text) {
    auto parts = SplitNumbers(text, ',');
    // An empty column is normal and passes silently; only text that yields no numbers is logged.
    if (parts.empty() && !text.empty())
        UtilFunction::LogError(Format("*** Error DataStage_Difficulty color={0}", text));
    // Channels are scaled from 255 to 1, so "255,0,0" becomes 1, 0, 0 with full opacity. Fewer
    // than three numbers give the default colour, and a fourth is ignored.
    return parts.size() < 3 ? Color() : Color{parts[0] / 255, parts[1] / 255, parts[2] / 255, 1};
}

void DataStage_Difficulty::groupData::Init_Editor_LoadRow() {
    eDifficultyModeType = static_cast<AreaModeType>(excelData.difficulty_mode);
    cDifficulty_textcolor = ColorOf(excelData.difficulty_textcolor);
    cWorldmap_textcolor = ColorOf(excelData.worldmap_textcolor);
}
