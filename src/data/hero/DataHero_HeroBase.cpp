/*
 * Loads the units and prepares each row for use: plain numbers become enums, and the places where
 * a hero is obtained are cut down to those in use. The table declaration gathers the numbered
 * columns into lists, which the row's hook then trims, so the lists must be filled first. A last
 * pass over all the rows counts the heroes of the book.
 */
#include "data/hero/DataHero_HeroBase.h"

#include "data/TableClass.h"
#include "engine/base/Describe.h"
#include "engine/base/Format.h"
#include "framework/Logging.h"

namespace StructResource {
DESCRIBE(stResData_HeroBase, id, type, stargrade, classtype, elenemt, priority_target_level, name, story, hp,
         attack, defense, movetype, hexMoveRange, Speed, critical_rate, critical_damage, accuracy, resistance,
         skill1, skill2, skill3, skill4, phase_index, awaken, awaken_id, latent_ability, heroPrefab,
         AwakenPrefab, heroscale, hpbar_pos, move_speed, heroIcon, heroSpine, Heroillust, dead_sound,
         move_sound, History, book, location_id1, location_param1, location_id2, location_param2,
         location_id3, location_param3, location_id4, location_param4, location_id5, location_param5,
         location_id6, location_param6, ui_3dx)
}

TABLE(DataHero_HeroBase)
    .Key("id")
    .KeysFromOne()
    .Texts("name, story")
    .List(&groupData::listSkill, "skill{1-4}")
    .List(&groupData::listLocation_id, "location_id{1-6}")
    .List(&groupData::listLocation_param, "location_param{1-6}")
    .Refers("skill{1-4}", "DataHero_SkillBase")
    .Refers("phase_index", "DataHero_Phase")
    .Templates("heroPrefab, AwakenPrefab, heroSpine")
    .Pictures("heroIcon, Heroillust")
    .Sounds("dead_sound, move_sound");

void DataHero_HeroBase::groupData::Init_Editor_LoadRow() {
    heroType = static_cast<eHeroType>(excelData.type);
    heroElementType = static_cast<eHeroElement>(excelData.elenemt);
    heroClassType = static_cast<eHeroClassType>(excelData.classtype);
    heroMoveType = static_cast<eHeroMoveType>(excelData.movetype);
    // Only type 0 is reported here; the row stays in the table all the same.
    if (heroType == eHeroType::None)
        UtilFunction::LogError(Format("*** Error Init_Editor_LoadRow DataHero_HeroBase ID={0} eHeroType={1}",
                                      excelData.id, excelData.type));

    // The list ends at the first id below 1, even if more follow: 5, 7, 0, 9, 0, 0 leaves 5, 7.
    auto last = std::find_if(listLocation_id.begin(), listLocation_id.end(), [](int id) { return id < 1; });
    listLocation_id.erase(last, listLocation_id.end());
    // Cut to the same length, so that an index still pairs a place with its parameter.
    listLocation_param.resize(listLocation_id.size());
}

void DataHero_HeroBase::OnLoaded() {
    // Starts again from 0, so that a second load doesn't add to the first count.
    m_nCollectionHeroCount = 0;
    for (auto& hero : GetResEnumerator()) m_nCollectionHeroCount += hero.excelData.book > 0;
}
