#pragma once
#include "data/Table.h"

namespace StructResource {

struct stResData_Arena_NPC_Base : stResDataClone {
    int Hero_Select_ID = 0, HeroID = 0, HeroLv = 0, Grade = 0, Awaken = 0, Skill1 = 0, Skill2 = 0, Skill3 = 0,
        Skill4 = 0;
    std::string RuneData1, RuneData2, RuneData3, RuneData4, RuneData5, RuneData6;
};

}  // namespace StructResource

/// The heroes of the arena's computer opponents. The server fills their decks with them.
class DataStage_Arena_NPC_Base
    : public ItemData__BaseRes<StructResource::stResData_Arena_NPC_Base, DataStage_Arena_NPC_Base, int> {};
