/*
 * Holds the looks of battle maps and prepares them for use as each row loads. The ambient colour
 * is read from its hex text, and the sixteen columns of piece names are split into four groups of
 * four lists.
 */
#include "data/theme/DataTheme_MapTheme.h"

#include "data/TableClass.h"
#include "engine/base/Describe.h"
#include "engine/base/Split.h"
#include "framework/values/TextHelpers.h"

namespace StructResource {
DESCRIBE(stDataTheme_MapTheme, Index, map_ambient_color, map_mood_prefab, map_env_texture, map_env, map_decal,
         map_plains, map_maphole, map_tile, map_tile_color, map_side_c1, map_side_c2, map_side_c3,
         map_side_c4, map_side_s1, map_side_s2, map_side_s3, map_side_s4, map_top_c1, map_top_c2, map_top_c3,
         map_top_c4, map_top_s1, map_top_s2, map_top_s3, map_top_s4)
}

TABLE(DataTheme_MapTheme)
    .Key("Index")
    .Pictures("map_env_texture")
    .Templates("map_mood_prefab, map_env, map_decal, map_plains, map_maphole, map_tile_color");

// Blank lines are dropped and the rest trimmed, so an empty cell gives an empty list and no
// nameless piece.
static std::vector<std::string> Lines(const std::string& text) {
    std::vector<std::string> lines;
    for (auto line : Split(text, '\n'))
        if (line = Trim(line); !line.empty()) lines.emplace_back(line);
    return lines;
}

void DataTheme_MapTheme::groupData::Init_Editor_LoadRow() {
    const Row& row = excelData;
    mapAmbientColor = UtilFunction::HexToColor(row.map_ambient_color);
    // This one column decides for all sixteen: when it is empty the four groups stay empty,
    // whatever the others hold. The colour is set before, so such themes have it too.
    if (row.map_side_c1.empty()) return;
    // The place in the group is the column's number less one: the names of map_side_c3 are at
    // index 2.
    listMapSideC = {Lines(row.map_side_c1), Lines(row.map_side_c2), Lines(row.map_side_c3),
                    Lines(row.map_side_c4)};
    listMapSideS = {Lines(row.map_side_s1), Lines(row.map_side_s2), Lines(row.map_side_s3),
                    Lines(row.map_side_s4)};
    listMapTopC = {Lines(row.map_top_c1), Lines(row.map_top_c2), Lines(row.map_top_c3),
                   Lines(row.map_top_c4)};
    listMapTopS = {Lines(row.map_top_s1), Lines(row.map_top_s2), Lines(row.map_top_s3),
                   Lines(row.map_top_s4)};
}
