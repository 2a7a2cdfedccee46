#pragma once
#include "data/Table.h"
#include "engine/base/Color.h"

namespace StructResource {

struct stDataTheme_MapTheme : stResDataClone {
    int Index = 0;
    std::string map_ambient_color, map_mood_prefab, map_env_texture, map_env, map_decal, map_plains,
        map_maphole, map_tile, map_tile_color;
    std::string map_side_c1, map_side_c2, map_side_c3, map_side_c4, map_side_s1, map_side_s2, map_side_s3,
        map_side_s4, map_top_c1, map_top_c2, map_top_c3, map_top_c4, map_top_s1, map_top_s2, map_top_s3,
        map_top_s4;  // a name on each line
};

}  // namespace StructResource

/// How a battle map looks: its light, its fields, and the pieces of its blocks.
class DataTheme_MapTheme
    : public ItemData__BaseRes<StructResource::stDataTheme_MapTheme, DataTheme_MapTheme, int> {
public:
    using Names = std::vector<std::vector<std::string>>;  // either none, or those for each of four lengths

    struct groupData : TableRowOf<Row> {
        Color mapAmbientColor;
        Names listMapSideC, listMapSideS, listMapTopC, listMapTopS;

        void Init_Editor_LoadRow() override;
    };
};
