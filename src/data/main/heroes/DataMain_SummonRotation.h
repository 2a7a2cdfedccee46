#pragma once
#include "data/Table.h"

namespace StructResource {

struct stResData_SummonRotation : stResDataClone {
    int ID = 0, Order = 0, Type = 0;
};

}  // namespace StructResource

/// Summons whose offer changes by the clock: the kinds of draws that take turns, in their order from 0.
class DataMain_SummonRotation
    : public ItemData__BaseRes<StructResource::stResData_SummonRotation, DataMain_SummonRotation, int, int> {
public:
    using ItemData__BaseRes::GetResource;
    Ptr<const groupData> GetResource(int nID);  // what the summon offers now

    int GetOrderNumber(int nID);  // its place in the order
    int GetOrderCount(int nID);
    static int GetRemainTime();  // seconds until all summons change
};
