#pragma once
#include "data/Table.h"

namespace StructResource {

struct stResData_Stagecorrection : stResDataClone {
    int Index = 0, hp = 0, attack = 0, defense = 0, boss_hp = 0, boss_attack = 0, boss_defense = 0;
};

}  // namespace StructResource

/// Numbers that all enemies of a stage have in place of their own; in a war against a boss its leaders have
/// the boss's.
class DataStage_StageCorrectionBase : public ItemData__BaseRes<StructResource::stResData_Stagecorrection,
                                                               DataStage_StageCorrectionBase, int> {};
