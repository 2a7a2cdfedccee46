/*
 * Loads the skills and turns each raw row into what the battle can use. The table declaration
 * collects the five sub-acts as effects; the row's hook then fills in the description, checks the
 * chain of levels, converts numbers to enums, gathers the pre-acts and adjusts a few columns. The
 * hook overwrites the description and appends to a list, so it must run just once on a row. Two
 * static checks sort effect targets by element and by class.
 */
#include "data/hero/DataHero_SkillBase.h"

#include "data/DescriptionValues.h"
#include "data/TableClass.h"
#include "engine/base/Describe.h"
#include "engine/base/Format.h"
#include "framework/Logging.h"

namespace StructResource {
// Names the same members as the struct, in the same order; a column added there belongs here too.
DESCRIBE(stResData_SkillBase, id, skillname, skilldesc, skill_cutscene_text, icon, skill_lv, skill_maxlv,
         nextskill, awakenskill, leaderskill, leaderskill_mode, is_passive, skill_type, apply_all, skill_cool,
         ai_skill_type, ai_skill_type_param, ai_skill_use_level, ai_skill_target, animaiton_cutscene,
         background_cutscene, cutscene_delay, cutscene_efx_node, cutscene_efx, cutscene_sound, camera_zoom,
         animaiton, VFXID, distance_type, distance, range_type, range_code, range_code_second, pos_function,
         pos_function_distance, pre_act1_condition_id, pre_act1_param1, pre_act1_param2, pre_act1_prob,
         pre_act1_system_efx, pre_act1_system_efx_param1, pre_act1_system_efx_param2, pre_act1_target_mark,
         pre_act2_condition_id, pre_act2_param1, pre_act2_param2, pre_act2_prob, pre_act2_system_efx,
         pre_act2_system_efx_param1, pre_act2_system_efx_param2, pre_act2_target_mark, main_damage_type,
         skill_lv_up_dmg_mul, main_act_stat1_id, main_act_stat1_dmg_mul, main_act_stat2_id,
         main_act_stat2_dmg_mul, main_act_stat3_id, main_act_stat3_dmg_mul, sub_act1_condition_id,
         sub_act1_param1, sub_act1_param2, sub_act1_prob, sub_act1_system_efx, sub_act1_target,
         sub_act1_target_number, sub_act1_duration, sub_act1_system_efx_param1, sub_act1_system_efx_param2,
         sub_act1_system_efx_param3, sub_act1_target_mark, sub_act2_condition_id, sub_act2_param1,
         sub_act2_param2, sub_act2_prob, sub_act2_system_efx, sub_act2_target, sub_act2_target_number,
         sub_act2_duration, sub_act2_system_efx_param1, sub_act2_system_efx_param2,
         sub_act2_system_efx_param3, sub_act2_target_mark, sub_act3_condition_id, sub_act3_param1,
         sub_act3_param2, sub_act3_prob, sub_act3_system_efx, sub_act3_target_number, sub_act3_target,
         sub_act3_duration, sub_act3_system_efx_param1, sub_act3_system_efx_param2,
         sub_act3_system_efx_param3, sub_act3_target_mark, sub_act4_condition_id, sub_act4_param1,
         sub_act4_param2, sub_act4_prob, sub_act4_system_efx, sub_act4_target_number, sub_act4_target,
         sub_act4_duration, sub_act4_system_efx_param1, sub_act4_system_efx_param2,
         sub_act4_system_efx_param3, sub_act4_target_mark, sub_act5_condition_id, sub_act5_param1,
         sub_act5_param2, sub_act5_prob, sub_act5_system_efx, sub_act5_target_number, sub_act5_target,
         sub_act5_duration, sub_act5_system_efx_param1, sub_act5_system_efx_param2,
         sub_act5_system_efx_param3, sub_act5_target_mark, skill_lv_up_spec_text)
}

// The Effects line covers the sub-acts only. The pre-acts have fewer columns and are gathered in
// Init_Editor_LoadRow.
TABLE(DataHero_SkillBase)
    .Key("id")
    .KeysFromOne()
    .Texts("skillname, skill_cutscene_text, skill_lv_up_spec_text")
    .RefersToTexts("skilldesc")
    .Effects(&groupData::listSystemEffect, "sub_act{1-5}")
    .Refers("pre_act{1-2}_system_efx", "DataMain_SystemEffect")
    .Refers("nextskill", "DataHero_SkillBase")
    .Refers("range_code, range_code_second", "DataHero_TargetRange")
    .Refers("VFXID", "DataVFX_VFX")
    .Pictures("icon")
    .Templates("background_cutscene")
    .Sounds("cutscene_sound");

using Row = StructResource::stResData_SkillBase;

// Pairs a starting number with the values that a description can show from there on. The numbers
// don't follow from the act: sub_act5 starts at 70 because 50 and 60 belong to the pre-acts. The
// first parameter of pre_act1 stands in the group at 0, while that of pre_act2 is in its own group
// at 60. Existing texts depend on these numbers and on the order within a group, so new values
// belong at the end of a group.
static const DescriptionPlaces<Row> DESCRIPTION = {
    {0,
     {&Row::pre_act1_system_efx_param1, &Row::main_act_stat1_dmg_mul, &Row::main_act_stat2_dmg_mul,
      &Row::main_act_stat3_dmg_mul}},
    {10, SUB_ACT(1, &Row::sub_act1_target_number)},
    {20, SUB_ACT(2, &Row::sub_act2_target_number)},
    {30, SUB_ACT(3, &Row::sub_act3_target_number)},
    {40, SUB_ACT(4, &Row::sub_act4_target_number)},
    {50,
     {&Row::pre_act1_param1, &Row::pre_act1_param2, &Row::pre_act1_prob, &Row::pre_act1_system_efx_param2}},
    {60,
     {&Row::pre_act2_param1, &Row::pre_act2_param2, &Row::pre_act2_prob, &Row::pre_act2_system_efx_param1,
      &Row::pre_act2_system_efx_param2}},
    {70, SUB_ACT(5, &Row::sub_act5_target_number)},
};

void DataHero_SkillBase::groupData::Init_Editor_LoadRow() {
    // The finished text replaces the column it was made from, so a second run would take the
    // result as its source.
    excelData.skilldesc = DescriptionText(excelData.skilldesc, excelData, DESCRIPTION);

    bool isLast = excelData.skill_lv == excelData.skill_maxlv;
    // The last level must name itself and an earlier one must not. Number 1 in the message is a
    // last level that names another skill; number 2 is an earlier level that names itself, such as
    // level 3 of 5 with its own id. The row is kept in both cases.
    if (isLast != (excelData.nextskill == excelData.id))
        UtilFunction::LogWarning(Format(
            "*** Error DataHero_SkillBase #{0}, Skill id={1}, skill_lv={2}, skill_maxlv={3}, nextskill={4}",
            isLast ? 1 : 2, excelData.id, excelData.skill_lv, excelData.skill_maxlv, excelData.nextskill));

    eSkillType = static_cast<SkillType>(excelData.skill_type);
    eSkillRangeType = static_cast<SkillRangeType>(excelData.range_type);
    eSkillPosType = static_cast<SkillPosType>(excelData.pos_function);
    eSkillEffectCutsceneNodeType = static_cast<SkillEffectNodeType>(excelData.cutscene_efx_node);
    // The first two stats share one enum, but the third has its own: 101 is DEFENDER_ATK in the
    // first two and DEFENDER_CUR_HP_PERCENT in the third.
    eMainSkillDamageValueType = static_cast<SkillDamageValueType>(excelData.main_act_stat1_id);
    eSubSkillDamageValueType = static_cast<SkillDamageValueType>(excelData.main_act_stat2_id);
    eSurppotSkillDamageValueType = static_cast<SkillDamageSupportValueType>(excelData.main_act_stat3_id);
    eAttackAniType = static_cast<UnitAniType>(excelData.animaiton);

    // Built once, when the first row is loaded, and shared by all later rows. It holds the class
    // and the column prefix; the values come from the row passed to Of.
    static const EffectColumns PRE_ACTS[] = {{excelData.Class(), "pre_act1"},
                                             {excelData.Class(), "pre_act2"}};
    for (auto& columns : PRE_ACTS)
        if (auto effect = columns.Of(excelData)) listPreAct.push_back(effect);

    // A skill that moves someone does so by at least one field: 0 becomes 1, and 3 stays 3.
    if (excelData.pos_function > 0)
        excelData.pos_function_distance = std::max(excelData.pos_function_distance, 1);
    // A leader skill counts as passive, whatever its own column says.
    if (excelData.leaderskill > 0) excelData.is_passive = 1;
}

bool DataHero_SkillBase::CheckCommonAttakerTeamElement(SystemEffectTargetType target) {
    // Both ends are included. The test relies on the element targets standing together in the
    // enum, from WATER to DARK.
    return target >= SystemEffectTargetType::CommonAttackerTeam_WATER &&
           target <= SystemEffectTargetType::CommonAttackerTeam_DARK;
}

bool DataHero_SkillBase::CheckCommonAttakerTeamClass(SystemEffectTargetType target) {
    // Works like the element test, so the class targets from Guardian to Priest must stay together
    // as well.
    return target >= SystemEffectTargetType::CommonAttackerTeam_Guardian &&
           target <= SystemEffectTargetType::CommonAttackerTeam_Priest;
}
