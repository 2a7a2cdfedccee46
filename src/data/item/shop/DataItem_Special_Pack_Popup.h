#pragma once
#include "data/Table.h"

namespace StructResource {

struct stDataItem_Special_Pack_Popup : stResDataClone {
    std::string readRegion;
    int popup_id = 0;
    int popup_code_no = 0;    // the event whose offer it is
    int popup_show_type = 0;  // 1: home, 2: world map, 99: both
};

}  // namespace StructResource

/// The offers that the home screen and the world map show after login.
class DataItem_Special_Pack_Popup : public ItemData__BaseRes<StructResource::stDataItem_Special_Pack_Popup,
                                                             DataItem_Special_Pack_Popup, int> {};
