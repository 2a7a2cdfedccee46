#pragma once
#include "data/Table.h"

namespace StructResource {

struct stResData_Private : stResDataClone {
    int id = 0, speech0 = 0, speech1 = 0, speech2 = 0;
    std::string speech0_face, speech1_face, speech2_face;
};

}  // namespace StructResource

/// What heroes say when they are touched, and how they look then. Speeches stand without gaps.
class DataMain_Private : public ItemData__BaseRes<StructResource::stResData_Private, DataMain_Private, int> {
public:
    struct groupData : TableRowOf<Row> {
        std::vector<std::string> listSpeech;

        void Init_Editor_LoadRow() override;
    };
};
