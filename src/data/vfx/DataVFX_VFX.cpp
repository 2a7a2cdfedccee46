/*
 * Holds the effects, sounds and timing of skills, keyed by VFX_id. As a row loads, its
 * comma-separated delays become numbers and its plain type and node numbers become enums, so that
 * users of the row need not parse them. The voice is chosen later, on each call, since it depends
 * on the region and on the sounds at hand.
 */
#include "data/vfx/DataVFX_VFX.h"

#include "data/TableClass.h"
#include "engine/base/Describe.h"
#include "engine/base/Format.h"
#include "engine/base/Numbers.h"
#include "engine/base/Split.h"
#include "engine/sound/Sounds.h"
#include "framework/Logging.h"
#include "framework/settings/Region.h"

namespace StructResource {
DESCRIBE(stResData_VFX, VFX_id, VFX_type, VFX_my, VFX_my_node, VFX_second_attack, VFX_my_delay, VFX_bullet,
         VFX_tg, VFX_tg_type, VFX_hex_rotation, VFX_tg_node, VFX_tg_delay, VFX_tg_delay_distance,
         VFX_tg_motion_delay, VFX_tg_text_delay, VFX_turnend_delay, VFX_my_angle_x, VFX_my_angle_y,
         VFX_my_angle_z, VFX_tg_angle_x, VFX_tg_angle_y, VFX_tg_angle_z, VFX_my_sound_cast, VFX_my_sound,
         VFX_my_voice, VFX_my_voice_jp, VFX_tg_sound, VFX_tg_sound_delay)
}

TABLE(DataVFX_VFX)
    .Key("VFX_id")
    .Templates("VFX_my, VFX_bullet, VFX_tg")
    .Sounds("VFX_my_sound_cast, VFX_my_sound, VFX_my_voice, VFX_my_voice_jp, VFX_tg_sound");

// The id serves the error message alone.
static std::vector<float> Delays(int id, std::string_view text) {
    std::vector<float> delays;
    for (auto part : Split(text, ',')) {
        auto delay = ParseFloat(part);
        if (!delay)
            UtilFunction::LogError(Format("*** Error DataVFX_VFX id={0}, no such delay: {1}", id, part));
        // A part that is no number still takes its place as 0, so the later delays stay with their
        // hits: "0.2,x,0.5" gives 0.2, 0 and 0.5.
        delays.push_back(delay.value_or(0));
    }
    return delays;
}

void DataVFX_VFX::groupData::Init_Editor_LoadRow() {
    lVFX_Tg_delay = Delays(excelData.VFX_id, excelData.VFX_tg_delay);
    lVFX_Tg_motion_delay = Delays(excelData.VFX_id, excelData.VFX_tg_motion_delay);
    // The casts check nothing: a number without an enumerator is kept as it is, so a switch over
    // these values needs to bear unknown ones.
    eSkillAttackType = static_cast<SkillVFXType>(excelData.VFX_type);
    eSkillEffectMyNodeType = static_cast<SkillEffectNodeType>(excelData.VFX_my_node);
    eSkillEffectTargetNodeType = static_cast<SkillEffectNodeType>(excelData.VFX_tg_node);
    eSkillEffectTargetType = static_cast<SkillEffectTargetType>(excelData.VFX_tg_type);
}

std::string DataVFX_VFX::GetVFXMyVoice(int nKeyNo) {
    auto row = GetResource(nKeyNo);
    if (!row) return {};
    // The Korean recording also stands in elsewhere when the Japanese sound does not exist.
    bool isKorean = UtilFunction::Region_Server() == "kr" || !Sounds::Has(row->excelData.VFX_my_voice_jp);
    return isKorean ? row->excelData.VFX_my_voice : row->excelData.VFX_my_voice_jp;
}
