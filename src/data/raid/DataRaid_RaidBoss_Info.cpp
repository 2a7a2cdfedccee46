/*
 * Registers the raid's bosses with one row for each pattern of a slot in a stage. The key joins
 * these three, so stage 5, slot 2, pattern 1 is "5_2_1"; raidboss_info_index is no part of it and
 * cannot serve for a lookup.
 */
#include "data/raid/DataRaid_RaidBoss_Info.h"

#include "data/TableClass.h"
#include "engine/base/Describe.h"

namespace StructResource {
DESCRIBE(stDataRaid_RaidBoss_Info, raidboss_info_index, raidboss_info_stage, raidboss_info_slot,
         raidboss_info_heroid, raidboss_info_hero_lv, raidboss_info_pattern, raidboss_info_pattern_name,
         raidboss_info_pattern_desc, raidboss_info_pattern_skill1, raidboss_info_pattern_skill2,
         raidboss_info_pattern_skill3, raidboss_info_pattern_skill4)
}

TABLE(DataRaid_RaidBoss_Info)
    .Key("raidboss_info_stage, raidboss_info_slot, raidboss_info_pattern", "{0}_{1}_{2}")
    .Refers("raidboss_info_stage", "DataStage_StageBase")
    .Refers("raidboss_info_heroid", "DataHero_HeroBase")
    .Refers("raidboss_info_pattern_skill{1-4}", "DataHero_SkillBase")
    .RefersToTexts("raidboss_info_pattern_name, raidboss_info_pattern_desc");
