#pragma once
#include "data/Table.h"
#include "data/hero/DataHero_SkillBase.h"

namespace StructResource {

struct stResData_VFX : stResDataClone {
    int VFX_id = 0, VFX_type = 0;
    std::string VFX_my;
    int VFX_my_node = 0;
    int VFX_second_attack = 0;  // not 0: the attacker's effect plays again for the second blow
    float VFX_my_delay = 0;
    std::string VFX_bullet, VFX_tg;
    int VFX_tg_type = 0, VFX_hex_rotation = 0, VFX_tg_node = 0;
    std::string VFX_tg_delay;  // of each hit, with commas between
    float VFX_tg_delay_distance = 0;
    std::string VFX_tg_motion_delay;
    float VFX_tg_text_delay = 0, VFX_turnend_delay = 0;
    int VFX_my_angle_x = 0, VFX_my_angle_y = 0, VFX_my_angle_z = 0, VFX_tg_angle_x = 0, VFX_tg_angle_y = 0,
        VFX_tg_angle_z = 0;
    std::string VFX_my_sound_cast, VFX_my_sound, VFX_my_voice, VFX_my_voice_jp, VFX_tg_sound;
    float VFX_tg_sound_delay = 0;
};

}  // namespace StructResource

/// How a skill looks and sounds, and when its blows land. Times are seconds.
class DataVFX_VFX : public ItemData__BaseRes<StructResource::stResData_VFX, DataVFX_VFX, int> {
public:
    enum class SkillVFXType { NearAttack, Arrow_Attack, Magic_Attack };
    enum class SkillEffectTargetType { Main_Target = 1, SelectTarket, All_SelectHex, Center_Hex = 10 };
    using SkillEffectNodeType = DataHero_SkillBase::SkillEffectNodeType;

    struct groupData : TableRowOf<Row> {
        std::vector<float> lVFX_Tg_delay, lVFX_Tg_motion_delay;
        SkillVFXType eSkillAttackType{};
        SkillEffectNodeType eSkillEffectMyNodeType{}, eSkillEffectTargetNodeType{};
        SkillEffectTargetType eSkillEffectTargetType{};

        void Init_Editor_LoadRow() override;
    };

    /// What the attacker says, in the recording of the player's region; empty when it says nothing.
    std::string GetVFXMyVoice(int nKeyNo);
};
