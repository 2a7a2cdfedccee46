/*
 * Keeps the awakening costs by awakenid and gathers the four numbered material columns of a row
 * into one list.
 */
#include "data/main/heroes/DataMain_Awaken.h"

#include "data/TableClass.h"
#include "engine/base/Describe.h"

namespace StructResource {
DESCRIBE(stResData_Awaken, awakenid, material_1, material_1_count, material_2, material_2_count, material_3,
         material_3_count, material_4, material_4_count, awaken_silver)
}

TABLE(DataMain_Awaken).Key("awakenid").Refers("material_{1-4}", "DataItem_Item");

void DataMain_Awaken::groupData::Init_Editor_LoadRow() {
    const Row& row = excelData;
    // A pair counts only when both item and amount are above 0, so places can shift: with
    // material_1 at 0 and 3 of item 7 in the second pair, listMat begins with {7, 3}.
    for (stAwakenMat needed : {stAwakenMat{row.material_1, row.material_1_count},
                               {row.material_2, row.material_2_count},
                               {row.material_3, row.material_3_count},
                               {row.material_4, row.material_4_count}})
        if (needed.material > 0 && needed.material_count > 0) listMat.push_back(needed);
}
