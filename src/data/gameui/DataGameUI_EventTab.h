#pragma once
#include "data/Table.h"

namespace StructResource {

struct stDataGameUI_EventTab : stResDataClone {
    int nEventType = 0;  // _tagEVENT_TYPE
    int order = 0;       // lower ones stand above
    std::string name;    // of the tab's object
    std::string title, icon;
    std::string indicator;  // the kind of its red dot, by its name in eIndicatorType; empty: CheckEvent_Page
    int isNew = 0, isHot = 0;
};

}  // namespace StructResource

/// The tabs of the event hub.
class DataGameUI_EventTab
    : public ItemData__BaseRes<StructResource::stDataGameUI_EventTab, DataGameUI_EventTab, int> {};
