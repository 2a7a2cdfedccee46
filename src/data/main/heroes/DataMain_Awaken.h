#pragma once
#include "data/Table.h"

namespace StructResource {

struct stResData_Awaken : stResDataClone {
    int awakenid = 0, material_1 = 0, material_1_count = 0, material_2 = 0, material_2_count = 0,
        material_3 = 0, material_3_count = 0, material_4 = 0, material_4_count = 0, awaken_silver = 0;
};

}  // namespace StructResource

/// What it takes to awaken a hero.
class DataMain_Awaken : public ItemData__BaseRes<StructResource::stResData_Awaken, DataMain_Awaken, int> {
public:
    struct stAwakenMat {
        int material = 0, material_count = 0;
        bool operator==(const stAwakenMat&) const = default;
    };
    struct groupData : TableRowOf<Row> {
        std::vector<stAwakenMat> listMat;  // without those that are not needed

        void Init_Editor_LoadRow() override;
    };
};
