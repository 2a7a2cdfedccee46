/*
 * Describes the talismans held and adds up their levels by kind and, if asked, by grade.
 */
#include "state/labyrinth/LabyrinthTalismanData.h"

#include "data/labyrinth/DataLabyrinth_Labyrinth_Talisman.h"
#include "engine/base/Describe.h"

DESCRIBE(LabyrinthTalismanData, nTalismanBaseIndex, nTalismanUpgradeIndex)
DESCRIBE(LabyrinthTalismanDatas, Datas)

int LabyrinthTalismanDatas::GetCount(_tagLABYRINTH_TALISMAN_BUFF_TYPE buffType,
                                     std::optional<int> grade) const {
    auto& table = DataLabyrinth_Labyrinth_Talisman::Instance();
    int levels = 0;
    for (auto& [key, talisman] : Datas) {
        auto level = table->FindResource(talisman->nTalismanUpgradeIndex);
        // A talisman counts only if both its rows are in the table.
        if (!level || !table->FindResource(talisman->nTalismanBaseIndex)) continue;
        auto& row = level->excelData;
        // Without a grade every grade matches; two blessings of item_lv 2 and 3 give 5, not 2.
        if (row.buff_type == static_cast<int>(buffType) && (!grade || row.grade == *grade))
            levels += row.item_lv;
    }
    return levels;
}
