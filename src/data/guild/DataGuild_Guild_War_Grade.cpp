/*
 * Registers the grades of guild wars and finds the one whose range of power holds a given value.
 */
#include "data/guild/DataGuild_Guild_War_Grade.h"

#include "data/TableClass.h"
#include "engine/base/Describe.h"

namespace StructResource {
DESCRIBE(stDataGuild_Guild_War_Grade, guildwar_grade_index, guildwar_grade_name, guildwar_grade_image,
         guildwar_grade_min, guildwar_grade_max, guildwar_grade_reward_ratio)
}

TABLE(DataGuild_Guild_War_Grade)
    .Key("guildwar_grade_index")
    .Texts("guildwar_grade_name")
    .Pictures("guildwar_grade_image");

Ptr<const DataGuild_Guild_War_Grade::groupData> DataGuild_Guild_War_Grade::GetResourceByGuildPower(
    int nPower) {
    // Both bounds count, and the first match in table order wins. With ranges 0 to 99 and 100 to
    // 199, a power of 100 gets the second; a power in a gap or beyond the ranges gets nothing.
    for (auto& row : GetResEnumerator())
        if (row.excelData.guildwar_grade_min <= nPower && nPower <= row.excelData.guildwar_grade_max)
            return &row;
    return nullptr;
}
