#pragma once
#include "data/Table.h"

namespace StructResource {

struct stResData_EventBuff : stResDataClone {
    int Index = 0, Title = 0, Title_desc = 0;
    std::string Icon;
};

}  // namespace StructResource

/// What an event gives to everybody while it lasts, by the kind of event.
class DataMain_EventBuff
    : public ItemData__BaseRes<StructResource::stResData_EventBuff, DataMain_EventBuff, int> {};
