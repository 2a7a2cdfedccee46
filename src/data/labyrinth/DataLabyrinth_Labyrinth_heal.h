#pragma once
#include "data/Table.h"

namespace StructResource {

struct stDataLabyrinth_Labyrinth_heal : stResDataClone {
    int index = 0;
    int personnel_number = 0;  // heroes
    int value = 0;             // percent of their health
    std::string recovery_desc;
};

}  // namespace StructResource

/// What the boards of the labyrinth offer to wounded and fallen heroes.
class DataLabyrinth_Labyrinth_heal : public ItemData__BaseRes<StructResource::stDataLabyrinth_Labyrinth_heal,
                                                              DataLabyrinth_Labyrinth_heal, int> {
public:
    struct groupData : TableRowOf<Row> {
        void Init_Editor_LoadRow() override;
    };
};
