/*
 * Holds the raw columns of a skill, the enums that give meaning to their numbers, and the loaded
 * row that carries both the columns and the values derived from them. Loading casts several
 * columns straight to enums, so the enum values are part of the table's format and must not shift.
 * Effects come in two lists, one for the sub-acts and one for the pre-acts, each filled from
 * numbered groups of columns.
 */
#pragma once
#include "data/SystemEffect.h"
#include "data/Table.h"
#include "data/UnitAniType.h"

namespace StructResource {

// The table declaration finds many of these members by name or by pattern, such as sub_act{1-5},
// so a renamed member must be renamed there too.
struct stResData_SkillBase : stResDataClone {
    int id = 0;
    std::string skillname, skilldesc, skill_cutscene_text, icon;
    int skill_lv = 0, skill_maxlv = 0, nextskill = 0;  // the next level; the last level names itself
    int awakenskill = 0;  // how often the hero must be awakened before it can be raised
    // A leaderskill above 0 sets is_passive to 1 on loading.
    int leaderskill = 0, leaderskill_mode = 0, is_passive = 0, skill_type = 0;
    int apply_all = 0;   // above 0: finds targets in both teams
    int skill_cool = 0;  // turns
    int ai_skill_type = 0, ai_skill_type_param = 0, ai_skill_use_level = 0, ai_skill_target = 0;
    std::string animaiton_cutscene, background_cutscene;
    float cutscene_delay = 0;
    // Read as a SkillEffectNodeType.
    int cutscene_efx_node = 0;
    std::string cutscene_efx, cutscene_sound;
    // The animaiton number becomes a UnitAniType, and VFXID is a key of DataVFX_VFX.
    int camera_zoom = 0, animaiton = 0, VFXID = 0;
    int distance_type = 0, distance = 0;  // fields
    // Both codes are ids in DataHero_TargetRange.
    int range_type = 0, range_code = 0, range_code_second = 0;
    // With a pos_function above 0, loading raises a distance below 1 to 1.
    int pos_function = 0, pos_function_distance = 0;  // moves the target that many fields
    // A pre-act has no target, number of targets or duration, and two effect parameters where a
    // sub-act has three.
    int pre_act1_condition_id = 0, pre_act1_param1 = 0, pre_act1_param2 = 0, pre_act1_prob = 0;
    std::string pre_act1_system_efx;
    int pre_act1_system_efx_param1 = 0, pre_act1_system_efx_param2 = 0, pre_act1_target_mark = 0,
        pre_act2_condition_id = 0, pre_act2_param1 = 0, pre_act2_param2 = 0, pre_act2_prob = 0;
    std::string pre_act2_system_efx;
    int pre_act2_system_efx_param1 = 0, pre_act2_system_efx_param2 = 0, pre_act2_target_mark = 0;
    int main_damage_type = 0;  // above 0: ignores the defence
    // The ids of stats 1 and 2 are read as SkillDamageValueType, that of stat 3 as
    // SkillDamageSupportValueType.
    int skill_lv_up_dmg_mul = 0, main_act_stat1_id = 0, main_act_stat1_dmg_mul = 0, main_act_stat2_id = 0,
        main_act_stat2_dmg_mul = 0, main_act_stat3_id = 0, main_act_stat3_dmg_mul = 0;  // percent
    // Five sub-acts follow with the same set of columns. Each becomes an entry for
    // listSystemEffect through the Effects line of the table.
    int sub_act1_condition_id = 0, sub_act1_param1 = 0, sub_act1_param2 = 0, sub_act1_prob = 0;
    std::string sub_act1_system_efx;
    int sub_act1_target = 0, sub_act1_target_number = 0, sub_act1_duration = 0,
        sub_act1_system_efx_param1 = 0, sub_act1_system_efx_param2 = 0, sub_act1_system_efx_param3 = 0,
        sub_act1_target_mark = 0, sub_act2_condition_id = 0, sub_act2_param1 = 0, sub_act2_param2 = 0,
        sub_act2_prob = 0;
    std::string sub_act2_system_efx;
    int sub_act2_target = 0, sub_act2_target_number = 0, sub_act2_duration = 0,
        sub_act2_system_efx_param1 = 0, sub_act2_system_efx_param2 = 0, sub_act2_system_efx_param3 = 0,
        sub_act2_target_mark = 0, sub_act3_condition_id = 0, sub_act3_param1 = 0, sub_act3_param2 = 0,
        sub_act3_prob = 0;
    std::string sub_act3_system_efx;
    // From this act on, target_number stands before target, the other way round than in the first
    // two.
    int sub_act3_target_number = 0, sub_act3_target = 0, sub_act3_duration = 0,
        sub_act3_system_efx_param1 = 0, sub_act3_system_efx_param2 = 0, sub_act3_system_efx_param3 = 0,
        sub_act3_target_mark = 0, sub_act4_condition_id = 0, sub_act4_param1 = 0, sub_act4_param2 = 0,
        sub_act4_prob = 0;
    std::string sub_act4_system_efx;
    int sub_act4_target_number = 0, sub_act4_target = 0, sub_act4_duration = 0,
        sub_act4_system_efx_param1 = 0, sub_act4_system_efx_param2 = 0, sub_act4_system_efx_param3 = 0,
        sub_act4_target_mark = 0, sub_act5_condition_id = 0, sub_act5_param1 = 0, sub_act5_param2 = 0,
        sub_act5_prob = 0;
    std::string sub_act5_system_efx;
    int sub_act5_target_number = 0, sub_act5_target = 0, sub_act5_duration = 0,
        sub_act5_system_efx_param1 = 0, sub_act5_system_efx_param2 = 0, sub_act5_system_efx_param3 = 0,
        sub_act5_target_mark = 0;
    std::string skill_lv_up_spec_text;
};

}  // namespace StructResource

/// All skills, a row for each level. The ids of one skill differ in their last digit: 0 is the first level.
class DataHero_SkillBase
    : public ItemData__BaseRes<StructResource::stResData_SkillBase, DataHero_SkillBase, int> {
public:
    using SystemEffectTargetType = ::SystemEffectTargetType;
    using stSystemEffect = ::stSystemEffect;
    using stCheckSystemEffect = ::stCheckSystemEffect;
    // Cast from skill_type, so the order is fixed by the table.
    enum class SkillType { Attack, Buff, Debuff, Heal, Summon };
    // Not interchangeable with SkillType: Heal is 1 here and 3 there, Buff is 3 here and 1 there.
    enum class AICheckSkillType { Attack, Heal, Debuff, Buff, Skill_CoolTime, MyTeamHPAndAttackerDebuff };
    enum class SkillRangeType { Center_Target, Offset_Target };
    // Cast from pos_function. None must stay 0, because loading takes any number above it as a
    // movement with a distance.
    enum class SkillPosType { None, Knockback, Push, Pull, Pass, Dodge, Draw, StepBack };
    // The CHILD_ values repeat the first four in the same order, 4 higher: BODY is 1 and
    // CHILD_BODY is 5. CNT is the number of nodes, 8.
    enum class SkillEffectNodeType {
        FOOT,
        BODY,
        WEAPON,
        HEAD,
        CHILD_FOOT,
        CHILD_BODY,
        CHILD_WEAPON,
        CHILD_HEAD,
        CNT
    };
    // Starts at 1, so a 0 matches none of the names.
    enum class CheckSkillEffectConditionType { Main_Target = 1, SelectTarket, All_SelectHex };
    // The values have gaps: 0 to 2, 11 to 13, 15, 20 to 23 and 30. A name put in the middle of a
    // run moves the ones after it up to the next explicit number, and would change what existing
    // rows mean.
    enum class SkillDistance_Type {
        Equal_Range_Target,
        Below_Range_Target,
        All_OtherTeam_Target,
        NoRange_SelectTarget_1 = 11,
        NoRange_SelectTarget_2,
        NoRange_SelectTarget_3,
        Range_AttacketCenterTarget = 15,
        HexTarget_Move_First = 20,
        RandomMove_NoRange_SelectTarget_1,
        RandomMove_NoRange_SelectTarget_2,
        RandomMove_NoRange_SelectTarget_3,
        RandomMove_SelectTarget = 30,
    };
    /// The number of a unit from which the damage is worked out.
    enum class SkillDamageValueType {
        // The attacker's stats run from 1 to 5 and the defender's are the same plus 100:
        // ATTACKER_DEF is 2, DEFENDER_DEF is 102.
        NONE,
        ATTACKER_ATK,
        ATTACKER_DEF,
        ATTACKER_AGI,
        ATTACKER_LV,
        ATTACKER_MAX_HP,
        DEFENDER_ATK = 101,
        DEFENDER_DEF,
        DEFENDER_AGI,
        DEFENDER_LV,
        DEFENDER_MAX_HP,
    };
    /// What raises the damage further.
    enum class SkillDamageSupportValueType {
        // The same offset of 100 links attacker and defender for 1 to 6. The values 107 to 111 and
        // 1001 exist for the defender only.
        NONE,
        ATTACKER_CUR_HP_PERCENT,
        ATTACKER_REVERSE_CUR_HP_PERCENT,
        ATTACKER_BUFF_COUNT,
        ATTACKER_DEBUFF_COUNT,
        ATTACKER_TURN_SPEED_HIGH,
        ATTACKER_TURN_SPEED_LOW,
        DEFENDER_CUR_HP_PERCENT = 101,
        DEFENDER_REVERSE_CUR_HP_PERCENT,
        DEFENDER_BUFF_COUNT,
        DEFENDER_DEBUFF_COUNT,
        DEFENDER_TURN_SPEED_HIGH,
        DEFENDER_TURN_SPEED_LOW,
        DEFENDER_ZERO_BUFF,
        DEFENDER_BOSS_UNIT,
        DEFENDER_NORMAL_UNIT,
        DEFENDER_TURN_RATIO_HIGH,
        DEFENDER_TURN_RATIO_LOW,
        DEFENDER_STUN_STATE = 1001,
    };
    /// Which target the automatic play prefers.
    enum class AI_SKILL_TARGET_TYPE {
        // The value 0, and so what a column left at its default stands for.
        PRIORITY_POINT,
        CUR_HP_HIGH,
        CUR_HP_LOW,
        MAX_HP_HIGH,
        MAX_HP_LOW,
        ATK_HIGH,
        ATK_LOW,
        DEF_HIGH,
        DEF_LOW,
        TURN_SPEED_HIGH,
        TURN_SPEED_LOW,
        DEBUFF_COUNT_HIGH,
        DEBUFF_COUNT_LOW,
        BUFF_COUNT_HIGH,
        BUFF_COUNT_LOW,
        // Breaks the pairs of HIGH and LOW: before it, HIGH is odd, as in BUFF_COUNT_HIGH at 13;
        // after it, TURN_VALUE_HIGH is 16.
        CUR_REAL_HP_LOW_PASS_ATTACKER,
        TURN_VALUE_HIGH,
        TURN_VALUE_LOW,
    };

    // Adds the converted values to the raw columns, which stay available in excelData. Until the
    // hook has run, the enums hold 0, which is a real value such as Attack for some of them.
    struct groupData : TableRowOf<Row> {
        SkillType eSkillType{};
        SkillRangeType eSkillRangeType{};
        std::vector<Ptr<stCheckSystemEffect>> listSystemEffect;  // what it does besides the damage
        // Filled by appending in the hook, in the order pre_act1, pre_act2, and empty when neither
        // has an effect.
        std::vector<Ptr<stCheckSystemEffect>> listPreAct;        // what it lends its user for one blow
        SkillPosType eSkillPosType{};
        SkillEffectNodeType eSkillEffectCutsceneNodeType{};
        // From main_act_stat1_id and main_act_stat2_id; the next one comes from main_act_stat3_id.
        SkillDamageValueType eMainSkillDamageValueType{}, eSubSkillDamageValueType{};
        SkillDamageSupportValueType eSurppotSkillDamageValueType{};
        UnitAniType eAttackAniType{};

        void Init_Editor_LoadRow() override;
    };

    /// Whether an effect is for the allies of one element, or of one class.
    static bool CheckCommonAttakerTeamElement(SystemEffectTargetType target);
    static bool CheckCommonAttakerTeamClass(SystemEffectTargetType target);
};
