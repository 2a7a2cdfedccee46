/*
 * Turns the flat columns of a recipe into two lists when a row is loaded. The four item columns
 * become pairs of item and amount, and the eight hero columns become a star grade with a table of
 * elements. Places that a recipe leaves empty stay in the lists as zeros, so readers have to skip
 * them.
 */
#include "data/main/production/DataMain_Production_Material.h"

#include "data/TableClass.h"
#include "engine/base/Describe.h"

namespace StructResource {
DESCRIBE(stResData_Production_Material, readRegion, material_index, production_price, material_fix_01_index,
         material_fix_01_count, material_fix_02_index, material_fix_02_count, material_fix_03_index,
         material_fix_03_count, material_fix_04_index, material_fix_04_count, material_type,
         material_01_index, material_01_elenemt, material_02_index, material_02_elenemt, material_03_index,
         material_03_elenemt, material_04_index, material_04_elenemt, material_05_index, material_05_elenemt,
         material_06_index, material_06_elenemt, material_07_index, material_07_elenemt, material_08_index,
         material_08_elenemt)
}

// Only the fix columns refer to items; material_01_index to material_08_index hold star grades.
TABLE(DataMain_Production_Material)
    .Key("material_index")
    .Refers("material_fix_{01-04}_index", "DataItem_Item");

/// 10100 takes the elements 1 and 3.
static DataMain_Production_Material::stProductionMaterial Heroes(int grade, int elements) {
    // Place 0 stays 0 because elements count from 1, and the leftmost of five digits is element 1.
    // 1010 gives {0, 0, 1, 0, 1, 0}: elements 2 and 4.
    return {grade,
            {0, elements / 10000 % 10, elements / 1000 % 10, elements / 100 % 10, elements / 10 % 10,
             elements % 10}};
}

void DataMain_Production_Material::groupData::Init_Editor_LoadRow() {
    const Row& row = excelData;
    listFixMaterial = {{row.material_fix_01_index, row.material_fix_01_count},
                       {row.material_fix_02_index, row.material_fix_02_count},
                       {row.material_fix_03_index, row.material_fix_03_count},
                       {row.material_fix_04_index, row.material_fix_04_count}};
    // The order is that of the columns: material_03 is always listMaterial[2], even when
    // material_02 is empty.
    listMaterial = {Heroes(row.material_01_index, row.material_01_elenemt),
                    Heroes(row.material_02_index, row.material_02_elenemt),
                    Heroes(row.material_03_index, row.material_03_elenemt),
                    Heroes(row.material_04_index, row.material_04_elenemt),
                    Heroes(row.material_05_index, row.material_05_elenemt),
                    Heroes(row.material_06_index, row.material_06_elenemt),
                    Heroes(row.material_07_index, row.material_07_elenemt),
                    Heroes(row.material_08_index, row.material_08_elenemt)};
}
