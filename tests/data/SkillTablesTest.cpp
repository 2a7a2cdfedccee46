/*
 * Checks what skill, tower, effect and raid tables work out from their rows beyond the plain
 * columns. Numbered columns are gathered into lists, numbers become enum values, and texts are
 * filled with the numbers of their own row. The tests also fix which bad input is logged and which
 * is passed over quietly, so the log is compared as closely as the values.
 */
#include "data/hero/DataHero_SkillBase.h"
#include "data/hero/DataHero_TargetRange.h"
#include "data/hero/DataHero_Tower.h"
#include "data/main/DataMain_SystemEffect.h"
#include "data/message/MessageTable.h"
#include "data/raid/DataRaid_RaidBoss_Config.h"
#include "data/vfx/DataVFX_VFX.h"
#include "framework/settings/Region.h"
#include "tests/data/TablesTest.h"

namespace {

TEST_F(TablesTest, ASkillKnowsWhatItDoes) {
    auto& skills = Table<DataHero_SkillBase>(R"([
        {"id": 10, "skill_lv": 1, "skill_maxlv": 2, "nextskill": 11, "skill_type": 2, "main_act_stat3_id": 1001,
         "animaiton": 11, "pos_function": 2, "sub_act4_system_efx": "second", "sub_act4_target_mark": 3,
         "sub_act2_system_efx": "first", "sub_act1_prob": 50},
        {"id": 11, "skill_lv": 2, "skill_maxlv": 2, "nextskill": 11, "leaderskill": 1},
        {"id": 20, "skill_lv": 5, "skill_maxlv": 5, "nextskill": 21},
        {"id": 21, "skill_lv": 2, "skill_maxlv": 5, "nextskill": 21}])");
    auto skill = skills.GetResource(10);
    EXPECT_EQ(skill->eSkillType, DataHero_SkillBase::SkillType::Debuff);
    EXPECT_EQ(skill->eSurppotSkillDamageValueType,
              DataHero_SkillBase::SkillDamageSupportValueType::DEFENDER_STUN_STATE);
    EXPECT_EQ(skill->eAttackAniType, UnitAniType::SKILL1);
    // The row gives no distance; with pos_function set it becomes 1, and skill 11, which has none,
    // keeps 0.
    EXPECT_EQ(skill->excelData.pos_function_distance, 1);
    EXPECT_EQ(skill->excelData.is_passive, 0);
    // Unused slots are skipped and the list follows the slot numbers, not the order in the row.
    // Slot 2 comes first and slot 4 second, still with its own mark of 3.
    ASSERT_EQ(skill->listSystemEffect.size(), 2u);
    EXPECT_EQ(skill->listSystemEffect[0]->sSystemEffect->SystemEffectID, "first");
    EXPECT_EQ(skill->listSystemEffect[1]->sub_act_target_mark, 3);

    EXPECT_EQ(skills.GetResource(11)->excelData.is_passive, 1);
    EXPECT_EQ(skills.GetResource(11)->excelData.pos_function_distance, 0);
    // Both skills load although their levels don't fit. Skill 20 is at its highest level but names
    // another skill as next; skill 21 is below its highest level but names itself. Each gets a
    // message of its own, while skills 10 and 11 get none.
    EXPECT_TRUE(skills.GetResource(20) && skills.GetResource(21));
    EXPECT_EQ(Count("#1, Skill id=20"), 1);
    EXPECT_EQ(Count("#2, Skill id=21"), 1);
    EXPECT_EQ(m_log.size(), 2u);
}

TEST_F(TablesTest, ADescriptionShowsTheNumbersOfItsSkill) {
    Table<MessageData_StringTable>(
        R"([{"StringKey": "1", "English": "{0} {1} {3} {10} {17} {26} {45} {53} {54} {60} {64} {75} {9}"}])");
    // Each value is its place plus 100, so {17} must show 117. The tens go with the act: sub_act1
    // starts at 10, sub_act2 at 20 and sub_act4 at 40, but sub_act5 at 70, because pre_act1 and
    // pre_act2 use places in the 50s and 60s. Places without a value, here {54} and {9}, show 0.
    auto& skills = Table<DataHero_SkillBase>(R"([{"id": 1, "skilldesc": "1", "nextskill": 1,
        "pre_act1_system_efx_param1": 100, "pre_act1_system_efx_param2": 153, "pre_act2_param1": 160,
        "pre_act2_system_efx_param2": 164, "main_act_stat1_dmg_mul": 101, "main_act_stat3_dmg_mul": 103,
        "sub_act1_param1": 110, "sub_act1_target_number": 117, "sub_act2_system_efx_param3": 126,
        "sub_act4_system_efx_param2": 145, "sub_act5_system_efx_param2": 175}])");
    EXPECT_EQ(skills.GetResource(1)->excelData.skilldesc, "100 101 103 110 117 126 145 153 0 160 164 175 0");
}

TEST_F(TablesTest, ARangeIsAListOfFields) {
    auto& ranges =
        Table<DataHero_TargetRange>(R"([{"id": 7, "offset_x": -1, "offset_y": 2, "target_hex": "0|0|1|0|0|1"},
        {"id": 8, "target_hex": "1|2|3"}, {"id": 9}, {"id": 10, "target_hex": "1|x"},
        {"id": 50000, "target_hex": "0|0"}, {"id": 51001, "target_hex": "0|0"}])");
    using Offsets = std::vector<DataHero_TargetRange::stTargetOffset>;
    // The numbers are read in pairs, so six of them make three fields. An odd count gives an empty
    // list, and so does a part that isn't a number, which is also logged.
    EXPECT_EQ(ranges.GetResource(7, -1, 2)->listTargetOffset, (Offsets{{0, 0}, {1, 0}, {0, 1}}));
    EXPECT_TRUE(ranges.GetResource(8, 0, 0)->listTargetOffset.empty());
    EXPECT_TRUE(ranges.GetResource(9, 0, 0)->listTargetOffset.empty());
    EXPECT_TRUE(ranges.GetResource(10, 0, 0)->listTargetOffset.empty());
    EXPECT_EQ(Count("target_hex=1|x"), 1);
    auto around = ranges.GetResource(50000, 0, 0)->listTargetOffset;
    // The row's own text isn't used for 50000: the list is one short of the 21 x 21 fields from
    // -10 to 10, with the second number running fastest. Range 51001 shows that a higher number
    // doesn't bring this about by itself.
    EXPECT_EQ(around.size(), 440u);
    EXPECT_EQ(around[1], (DataHero_TargetRange::stTargetOffset{-10, -9}));
    EXPECT_EQ(ranges.GetResource(51001, 0, 0)->listTargetOffset, (Offsets{{0, 0}}));
    // The offsets are part of the key, so range 7 isn't found with the signs turned round. In the
    // message a minus sign comes on top of the three digits.
    EXPECT_FALSE(ranges.GetResource(7, 1, -2));
    EXPECT_EQ(Count("GetResource [007_001_-002]"), 1);
}

TEST_F(TablesTest, ATowerHasAValueForEachLevel) {
    auto& towers = Table<DataHero_Tower>(R"([{"skill_id": 1, "tower_skill_target": 101,
        "tower_skill_ability_lv0": 5, "tower_upgrade_cost_lv10": 900}])");
    auto tower = towers.GetResource(1);
    EXPECT_EQ(tower->eSystemEffectTarget, SystemEffectTargetType::CommonAttackerTeam);
    // Levels 0 to 10 make eleven values, and the level is the index; levels the row leaves out
    // still have their place.
    ASSERT_EQ(tower->lSystemEffectValue.size(), 11u);
    EXPECT_EQ(tower->lSystemEffectValue[0], 5);
    EXPECT_EQ(tower->lLevelupCostValue.at(10), 900);
}

TEST_F(TablesTest, EffectsAreFoundByKeyAndNumber) {
    Table<MessageData_StringTable>(R"([{"StringKey": "5", "English": "Shield"}])");
    auto& effects = Table<DataMain_SystemEffect>(R"([
        {"system_effect": "a", "index": 37, "buff_efx_type": 2, "buff_efx_desc": "0", "buff_efx_desc_ingame": "5"},
        {"system_effect": "b", "index": 37, "buff_base_index": 5}])");
    EXPECT_FALSE(effects.GetResource(""));
    EXPECT_EQ(effects.GetResourceIndex(""), 0);
    EXPECT_TRUE(m_log.empty());
    EXPECT_EQ(effects.GetResource("a")->nEffectIndex, 37);
    // buff_base_index replaces the index in nEffectIndex when it is given. Lookups by number still
    // use the index column: 37 finds "a", the first of two rows, and 5 finds nothing.
    EXPECT_EQ(effects.GetResource("b")->nEffectIndex, 5);
    // A text key of "0" means no text and isn't looked up as one.
    EXPECT_EQ(effects.GetResource("a")->excelData.buff_efx_desc, "");
    EXPECT_EQ(effects.GetResource("a")->excelData.buff_efx_desc_ingame, "Shield");
    EXPECT_EQ(effects.GetResource(37)->excelData.system_effect, "a");
    EXPECT_FALSE(effects.GetResource(5));
    EXPECT_EQ(effects.GetResourceIndex("b"), 37);
    EXPECT_EQ(m_log.size(), 0u);
    // An unknown key is logged, unlike the empty key above, though both give 0.
    EXPECT_EQ(effects.GetResourceIndex("c"), 0);
    EXPECT_EQ(Count("DataMain_SystemEffect GetResource [c] Count[2]"), 1);
}

TEST_F(TablesTest, BlowsLandWhenTheirRowSays) {
    auto& effects = Table<DataVFX_VFX>(R"([{"VFX_id": 1, "VFX_tg_delay": "0.1,0.35", "VFX_my_voice": "korean",
        "VFX_my_voice_jp": "nobody has this"}, {"VFX_id": 2, "VFX_tg_delay": "0.1,soon"}])");
    EXPECT_EQ(effects.GetResource(1)->lVFX_Tg_delay, (std::vector<float>{0.1f, 0.35f}));
    EXPECT_TRUE(effects.GetResource(1)->lVFX_Tg_motion_delay.empty());
    // A delay that can't be read becomes 0 and keeps its place, so the blows after it don't move
    // forward.
    EXPECT_EQ(effects.GetResource(2)->lVFX_Tg_delay, (std::vector<float>{0.1f, 0}));
    EXPECT_EQ(Count("no such delay: soon"), 1);
    // Even in this region the row's VFX_my_voice_jp is passed over and VFX_my_voice is given. An
    // unknown effect gives an empty name.
    UtilFunction::Set_Region_Server("jp");
    EXPECT_EQ(effects.GetVFXMyVoice(1), "korean");
    EXPECT_EQ(effects.GetVFXMyVoice(9), "");
}

TEST_F(TablesTest, ARaidHasANumberForEachStage) {
    auto& config = Table<DataRaid_RaidBoss_Config>(
        R"([{"raidboss_indexkey": "a", "raidboss_config_1": 1, "raidboss_config_5": 5.5}])");
    // Stages count from 0 but the columns from 1, so stage 4 reads raidboss_config_5. A stage
    // outside the columns quietly gives 0, while an unknown boss gives 0 with a message.
    EXPECT_EQ(config.GetResource("a", 0), 1);
    EXPECT_EQ(config.GetResource("a", 4), 5.5);
    EXPECT_EQ(config.GetResource("a", 5), 0);
    EXPECT_EQ(config.GetResource("a", -1), 0);
    EXPECT_TRUE(m_log.empty());
    EXPECT_EQ(config.GetResource("b", 0), 0);
    EXPECT_EQ(m_log.size(), 1u);
}

}  // namespace
