#pragma once
#include <string>

#include "engine/base/Record.h"
#include "engine/objects/Ref.h"

class PlayerBase;

/// Whom an effect is for. From 101 on it is for a whole team, and collected once for each battle: 201 to 205
/// limit it to the allies of one element, 211 to 215 to those of one class.
enum class SystemEffectTargetType {
    None = -1,
    Target,
    Attacker,
    AttackerTeam,
    Diff_Attacker,
    AttackerTeam_Random,
    AttackerTeam_HIGH_HP,
    AttackerTeam_Low_HP,
    OtherTeam_Random,
    OtherTeam_HIGH_HP,
    OtherTeam_LOW_HP,
    TargetTeam = 11,
    Pass_Attacker,
    AttackerTeam_OutAttacker,
    AttackerTeam_ZeroTurn_Random,
    AttackerTeam_LeaderSkill,
    OtherTeam_LeaderSkill,
    ALL_BOSS,
    OtherTeam_HIGH_ATT = 21,
    OtherTeam_HIGH_DEF,
    OtherTeam_HIGH_BUFF,
    ALL_HERO = 31,
    ALL_HERO_Random,
    AttackerTeam_HIGH_HP_OutAttacker,
    AttackerTeam_LOW_HP_OutAttacker,
    CommonAttackerTeam = 101,
    CommonAttackerTeamOutParent,
    CommonOtherTeam,
    CommonAttackerTeam_ALL = 200,
    CommonAttackerTeam_WATER,
    CommonAttackerTeam_FIRE,
    CommonAttackerTeam_TREE,
    CommonAttackerTeam_LIGHT,
    CommonAttackerTeam_DARK,
    CommonAttackerTeam_Guardian = 211,
    CommonAttackerTeam_Fighter,
    CommonAttackerTeam_Archer,
    CommonAttackerTeam_Wizard,
    CommonAttackerTeam_Priest,
};

/// When an effect is applied; most compare something with its two parameters.
enum class SystemEffectConditionType {
    None = 0,
    Pass,
    Critical_HIT = 11,
    Sueccss_Buff_Slot,
    My_Action_Turn_After,
    My_Action_Turn_Before,
    Live_Passive_Parent_Player,
    My_Action_Turn_Current,
    My_Action_Turn_Current_First,
    Fail_Buff_Slot,
    Fail_Critial_Hit,
    Target_HP_Above = 101,
    Target_HP_Below,
    Target_No_Dead,
    Target_Dead,
    Dead_Target,
    Target_Agility_Gauge,
    Target_Buff_Count_Above = 111,
    Target_Buff_Count_Below,
    Target_DeBuff_Count_Above,
    Target_DeBuff_Count_Below,
    Target_Specific_Buff,
    Dispel_Buff_Count,
    Before_Attack_Target_Buff_Count_Above,
    Before_Attack_Target_Buff_Count_Below,
    Before_Attack_Target_DeBuff_Count_Above,
    Before_Attack_Target_DeBuff_Count_Below,
    Equal_Element,
    Flyer_killer,
    Infantry_killer,
    class_killer,
    My_CurHp_Pecent_Above = 201,
    My_CurHp_Pecent_Below,
    My_Buff_Count_Above = 211,
    My_Buff_Count_Below,
    My_DeBuff_Count_Above,
    My_DeBuff_Count_Below,
    My_Specific_Buff,
    TurnEnd_Delete_My_Buff,
    Compare_CurHP_Pecent_High = 301,
    Compare_CurHP_Pecent_Low,
    Compare_Atk_High,
    Compare_Atk_Low,
    Compare_Def_High,
    Compare_Def_Low,
    Compare_Spd_High,
    Compare_Spd_Low,
    Compare_Resistance_High,
    Compare_Resistance_Low,
    Compare_Move_Excess,
    Compare_Move_Below,
    MY_TEAM_LIVE_COUNT_Above = 400,
    MY_TEAM_LIVE_COUNT_Below,
    OTHER_TEAM_LIVE_COUNT_Above,
    OTHER_TEAM_LIVE_COUNT_Below,
    My_Part_HP_Above = 501,
    My_Part_HP_Zero_After_Turn,
    My_Passive_Revive_Below,
    Target_Sleep_state,
    Revenge_Attack,
    Target_Boss,
    My_Common_Count_Above,
    My_Passive_Revive_Above,
    Used_Skill_Type = 601,
};

/// What an effect does, and to whom. Shared by the rows of tables: read only.
struct stSystemEffect : Record {
    std::string SystemEffectID;  // key of DataMain_SystemEffect
    SystemEffectTargetType eSystemEffectTarget = SystemEffectTargetType::Target;
    int SystemEffectTargetNumber = 1;
    int SystemEffectValue1 = 0, SystemEffectValue2 = 0, SystemEffectValue3 = 0;
};

/// An effect with its condition, as skills, talismans, rune sets and stages give it. The battle sets the
/// owner on copies of its own.
struct stCheckSystemEffect : Record {
    SystemEffectConditionType sub_act_condition_id = SystemEffectConditionType::None;
    int sub_act_param1 = 0, sub_act_param2 = 0;
    int sub_act_prob = 0;
    int sub_act_duration = 0;  // turns
    Ptr<stSystemEffect> sSystemEffect = New<stSystemEffect>();
    Ref<PlayerBase> sParentPlayer;  // the unit that has it
    bool bIsTowerBuff = false;
    int sub_act_target_mark = 0;
};

class RecordClass;

/// Makes an effect from the columns of a row that begin with "sub_act1" or the like. Finds the columns once.
class EffectColumns {
public:
    EffectColumns(const RecordClass& row, const std::string& prefix);

    /// Empty when the row names no effect there.
    Ptr<stCheckSystemEffect> Of(const Record& row) const;

    bool IsWhole() const;  // whether the row has all of its columns

private:
    int Number(const Record& row, int which) const;
    enum {
        CONDITION,
        PARAM1,
        PARAM2,
        PROB,
        DURATION,
        TARGET,
        TARGET_NUMBER,
        VALUE1,
        VALUE2,
        VALUE3,
        MARK,
        COUNT
    };
    int64_t m_effect = -1;  // offsets in the row; -1 where it has no such column
    int64_t m_numbers[COUNT];
};
