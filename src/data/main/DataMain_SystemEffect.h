#pragma once
#include "data/SystemEffect.h"
#include "data/Table.h"

namespace StructResource {

struct stResData_SystemEffect : stResDataClone {
    std::string system_effect;
    int index = 0, param_type = 0;
    int buff_base_index = 0;                          // effects with the same one replace each other
    std::string buff_efx_desc, buff_efx_desc_ingame;  // the second one is short
    int buff_efx_type = 0, buff_repeat = 0, buff_efx_image_show = 0;
    std::string buff_efx_image, buff_sfx, buff_vfx;
    int buff_vfx_location = 0, buff_vfx_show_type = 0, buff_string_show_type = 0;
    int system_effect_report = 0;  // counts in the reports of battles
    int hero_guide_type = 0,
        hero_buff_search_type = 0;  // the lists of effects by which heroes can be searched
};

}  // namespace StructResource

/// What skills and powers do to a unit: buffs, debuffs, states. The rules of battles know them by their keys.
class DataMain_SystemEffect : public ItemData__BaseRes<StructResource::stResData_SystemEffect,
                                                       DataMain_SystemEffect, std::string_view> {
public:
    using SystemEffectConditionType = ::SystemEffectConditionType;
    enum class SystemEffectBuffType { NONE, BUFF, DEBUFF, ALL = 99 };
    enum class SystemEffectNodeType { FOOT, BODY, WEAPON, CNT };
    enum class SystemEffectAnimationShowType { NONE, ADD, ADD_AND_APPLY };
    enum class SystemEffectBuffIconShowType { NO_SHOW, SHOW };
    enum class SystemEffectOverlapType { NO_OVERLAP, OVERLAP };
    enum class SystemEffectAddCommonCountCondition {
        None,
        Damaged,
        OtherTeam_Speed_GagueUp_All,
        OtherTeam_Speed_GagueUp_Only,
        Condition_None = 99,
    };

    struct groupData : TableRowOf<Row> {
        SystemEffectBuffType eBuffType{};
        SystemEffectNodeType eNodeType{};
        SystemEffectAnimationShowType eShowType{};
        SystemEffectBuffIconShowType eBuffIconShowType{};
        SystemEffectOverlapType eEffectOverlapType{};
        int nEffectIndex = 0;  // of its group, or its own when it has none

        void Init_Editor_LoadRow() override;
    };

    Ptr<const groupData> GetResource(std::string_view sKey);  // an empty key stands for "none"
    Ptr<const groupData> GetResource(int nIndex);             // by its number; empty when there is none
    int GetResourceIndex(std::string_view sKey);              // 0 when there is none
};
