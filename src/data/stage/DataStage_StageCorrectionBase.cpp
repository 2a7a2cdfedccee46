/*
 * Binds the correction table, whose Index is both its own key and that of a stage.
 */
#include "data/stage/DataStage_StageCorrectionBase.h"

#include "data/TableClass.h"
#include "engine/base/Describe.h"

namespace StructResource {
DESCRIBE(stResData_Stagecorrection, Index, hp, attack, defense, boss_hp, boss_attack, boss_defense)
}

TABLE(DataStage_StageCorrectionBase).Key("Index").Refers("Index", "DataStage_StageBase");
