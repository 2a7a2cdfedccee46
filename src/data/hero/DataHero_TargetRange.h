#pragma once
#include "data/Table.h"

namespace StructResource {

struct stResData_TargetRange : stResDataClone {
    int id = 0, offset_x = 0, offset_y = 0;
    std::string target_hex, desc;
};

}  // namespace StructResource

/// The fields that a skill reaches, by its range and the direction in which it strikes.
class DataHero_TargetRange
    : public ItemData__BaseRes<StructResource::stResData_TargetRange, DataHero_TargetRange, int, int, int> {
public:
    struct stTargetOffset {
        int drawOffsetX = 0, drawOffsetY = 0;  // columns and rows from the middle
        bool operator==(const stTargetOffset&) const = default;
    };
    struct groupData : TableRowOf<Row> {
        std::vector<stTargetOffset> listTargetOffset;

        void Init_Editor_LoadRow() override;
    };
};
