/*
 * Holds the weekly arena buffs, one row for each week. While a row loads, its two pairs of effect
 * and value become effect objects for the attacker and a text that describes them.
 */
#include "data/stage/arena/DataStage_Arena_Week_Buff.h"

#include "data/ResManagerMessage.h"
#include "data/TableClass.h"
#include "engine/base/Describe.h"

namespace StructResource {
DESCRIBE(stResData_Arena_Week_Buff, readRegion, week, buff_hero01_index, buff_hero02_index, buff_hero03_index,
         buff_system_efx01, buff_system_efx_value01, buff_system_efx02, buff_system_efx_value02)
}

TABLE(DataStage_Arena_Week_Buff)
    .Key("week")
    .FollowsLanguage()
    .List(&groupData::aBuffHeroIndex, "buff_hero{01-03}_index")
    .Refers("buff_hero{01-03}_index", "DataHero_HeroBase")
    .Refers("buff_system_efx{01-02}", "DataMain_SystemEffect")
    .RefersToTexts("buff_system_efx{01-02}");

// Appends to the row's effects and text without clearing them, so it counts on a freshly loaded
// row.
void DataStage_Arena_Week_Buff::groupData::Init_Editor_LoadRow() {
    constexpr int HERO_BUFF = 22714;
    const std::pair<std::string, int> effects[] = {
        {excelData.buff_system_efx01, excelData.buff_system_efx_value01},
        {excelData.buff_system_efx02, excelData.buff_system_efx_value02}};
    for (auto& [key, value] : effects) {
        auto effect = New<stSystemEffect>();
        effect->SystemEffectID = key;
        effect->SystemEffectValue1 = value;
        effect->eSystemEffectTarget = SystemEffectTargetType::Attacker;
        lSystemEffectValue.push_back(effect);
        // The break goes between the lines, so the text neither begins nor ends with one.
        if (!sHeroBuffDesc.empty()) sHeroBuffDesc += "\n";
        // The effect's id is also the key of its message: the inner call puts the value into that
        // text, the outer one sets the result into the shared frame.
        sHeroBuffDesc += ResManagerMessage::GetMsg(HERO_BUFF, {ResManagerMessage::GetMsg(key, {value})});
    }
}
