#pragma once
#include "data/Table.h"

namespace StructResource {

struct stResData_Production_Material : stResDataClone {
    std::string readRegion;
    int material_index = 0, production_price = 0, material_fix_01_index = 0, material_fix_01_count = 0,
        material_fix_02_index = 0, material_fix_02_count = 0, material_fix_03_index = 0,
        material_fix_03_count = 0, material_fix_04_index = 0, material_fix_04_count = 0, material_type = 0,
        material_01_index = 0, material_01_elenemt = 0, material_02_index = 0, material_02_elenemt = 0,
        material_03_index = 0, material_03_elenemt = 0, material_04_index = 0, material_04_elenemt = 0,
        material_05_index = 0, material_05_elenemt = 0, material_06_index = 0, material_06_elenemt = 0,
        material_07_index = 0, material_07_elenemt = 0, material_08_index = 0, material_08_elenemt = 0;
};

}  // namespace StructResource

/// What a production of the workshop uses up: items, and heroes from some star grade on.
class DataMain_Production_Material : public ItemData__BaseRes<StructResource::stResData_Production_Material,
                                                              DataMain_Production_Material, int> {
public:
    struct stProductionFixMaterial {
        int MaterialIndex = 0, MaterialAmount = 0;  // 0: nothing
    };
    struct stProductionMaterial {
        int MaterialIndex = 0;                     // the star grade that a hero needs; 0: no hero
        std::array<int, 6> aMaterialElement = {};  // above 0 for each element that fits, by its number
    };
    struct groupData : TableRowOf<Row> {
        std::vector<stProductionFixMaterial> listFixMaterial;  // always four
        std::vector<stProductionMaterial> listMaterial;        // always eight

        void Init_Editor_LoadRow() override;
    };
};
