#pragma once
#include "data/Table.h"

namespace StructResource {

struct stResData_PlayerLv : stResDataClone {
    int Level = 0, Exp = 0;  // in all, to reach this level
    int MaxAP = 0, TrainerSlot = 0, TrainerAP = 0, TrainerEXP = 0, OpenSlot = 0;
};

}  // namespace StructResource

/// The player's levels and what they open. Levels have no gaps, begin at 0 experience, and end with one that
/// nobody reaches.
class DataMain_PlayerLv
    : public ItemData__BaseRes<StructResource::stResData_PlayerLv, DataMain_PlayerLv, int> {
public:
    /// The player's level; empty, with a line in the log, beyond the last one.
    Ptr<const groupData> GetResourceByPlayerExp(int nPlayerExp);
    int GetPlayerExpLevel(int nPlayerExp);
    /// The level that opens so many places to train heroes; 0 when none does.
    int GetHeroTrainningOpenSlotLevel(int nSlotNum);
};
