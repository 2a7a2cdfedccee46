#pragma once
#include "data/Table.h"

namespace StructResource {

struct stResData_Story : stResDataClone {
    int index = 0, link = 0, type = 0;
    std::string bg, bg_ingame, image;  // behind the speakers: outside of battles and in them
    int L_hero = 0, L_Script = 0;
    std::string L_face;
    int R_hero = 0, R_Script = 0;
    std::string R_face;
    int no_slide_on_off = 0;
};

}  // namespace StructResource

/// The lines of the story, each with who stands on the left and on the right.
class DataMain_Story : public ItemData__BaseRes<StructResource::stResData_Story, DataMain_Story, int> {};
