/*
 * Binds the heroes of computer opponents. The key is Hero_Select_ID, not HeroID, so one hero can
 * appear in several rows with different levels or skills.
 */
#include "data/stage/arena/DataStage_Arena_NPC_Base.h"

#include "data/TableClass.h"
#include "engine/base/Describe.h"

namespace StructResource {
DESCRIBE(stResData_Arena_NPC_Base, Hero_Select_ID, HeroID, HeroLv, Grade, Awaken, Skill1, Skill2, Skill3,
         Skill4, RuneData1, RuneData2, RuneData3, RuneData4, RuneData5, RuneData6)
}

TABLE(DataStage_Arena_NPC_Base)
    .Key("Hero_Select_ID")
    .Refers("HeroID", "DataHero_HeroBase")
    .Refers("Skill{1-4}", "DataHero_SkillBase");
