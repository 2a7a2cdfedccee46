/*
 * Prepares the effects of skills for use: each row gets its texts, typed enums and group number
 * when it loads. The lookup by key goes to the base class, while the one by number walks the rows
 * until the index fits.
 */
#include "data/main/DataMain_SystemEffect.h"

#include "data/ResManagerMessage.h"
#include "data/TableClass.h"
#include "engine/base/Describe.h"

namespace StructResource {
DESCRIBE(stResData_SystemEffect, system_effect, index, param_type, buff_base_index, buff_efx_desc,
         buff_efx_desc_ingame, buff_efx_type, buff_repeat, buff_efx_image_show, buff_efx_image, buff_sfx,
         buff_vfx, buff_vfx_location, buff_vfx_show_type, buff_string_show_type, system_effect_report,
         hero_guide_type, hero_buff_search_type)
}

TABLE(DataMain_SystemEffect)
    .Key("system_effect")
    .RefersToTexts("buff_efx_desc, buff_efx_desc_ingame")
    .FollowsLanguage()
    .Pictures("buff_efx_image")
    .Templates("buff_vfx");

void DataMain_SystemEffect::groupData::Init_Editor_LoadRow() {
    // The texts replace their keys in the row itself, so this must run only once per row. A key of
    // "0" marks an effect without a text.
    for (auto* text : {&excelData.buff_efx_desc, &excelData.buff_efx_desc_ingame})
        *text = *text == "0" ? "" : ResManagerMessage::GetMsg(*text);
    // The table holds these enums as plain numbers, so the order of their values must stay: a
    // buff_efx_type of 2 is DEBUFF.
    eBuffType = static_cast<SystemEffectBuffType>(excelData.buff_efx_type);
    eNodeType = static_cast<SystemEffectNodeType>(excelData.buff_vfx_location);
    eShowType = static_cast<SystemEffectAnimationShowType>(excelData.buff_vfx_show_type);
    eBuffIconShowType = static_cast<SystemEffectBuffIconShowType>(excelData.buff_efx_image_show);
    eEffectOverlapType = static_cast<SystemEffectOverlapType>(excelData.buff_repeat);
    // With a buff_base_index of 30, the effect with index 31 joins group 30; with 0 it stands
    // alone as 31.
    nEffectIndex = excelData.buff_base_index > 0 ? excelData.buff_base_index : excelData.index;
}

Ptr<const DataMain_SystemEffect::groupData> DataMain_SystemEffect::GetResource(std::string_view sKey) {
    // The base class must be named here, since a plain call would pick this same method again
    // without end.
    return sKey.empty() ? nullptr : ItemData__BaseRes::GetResource(sKey);
}

Ptr<const DataMain_SystemEffect::groupData> DataMain_SystemEffect::GetResource(int nIndex) {
    for (auto& row : GetResEnumerator())
        if (row.excelData.index == nIndex) return &row;
    return nullptr;
}

int DataMain_SystemEffect::GetResourceIndex(std::string_view sKey) {
    auto row = GetResource(sKey);
    return row ? row->excelData.index : 0;
}
