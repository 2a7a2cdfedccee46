#pragma once
#include "data/Table.h"

namespace StructResource {

struct stDataQuest_HelpBE : stResDataClone {
    int Help_index = 0;
    int Help_tab_no = 0;  // 0: for all battles, 1: for those of one mode
    int Mode_index = 0;
    int Help_start_index = 0;  // the page that it opens
    std::string Help_start_title;
};

}  // namespace StructResource

/// What the help of a battle lists.
class DataQuest_HelpBE : public ItemData__BaseRes<StructResource::stDataQuest_HelpBE, DataQuest_HelpBE, int> {
};
