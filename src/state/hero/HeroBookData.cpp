/*
 * Folds the heroes that come in into one entry for each kind, whose values can rise here but not
 * fall. A whole collection goes through the same update hero by hero.
 */
#include "state/hero/HeroBookData.h"

#include <algorithm>

#include "engine/base/Describe.h"
#include "state/hero/HeroData.h"

DESCRIBE(HeroBookData, HeroID, Awaken, HighGrade, HighLevel, SkillUpCount)
DESCRIBE(HeroBookDatas, Datas)

void HeroBookDatas::UpdateHeroBookData(const HeroData& hero) {
    auto entry = GetData(hero.HeroID);
    if (!entry) {
        // A HeroID below 1 names no kind, so it must not open an entry.
        if (hero.HeroID < 1) return;
        entry = New<HeroBookData>();
        entry->HeroID = hero.HeroID;
        entry->HighLevel = hero.Level;
        SetData(entry);
    }
    int skillUps = 0;
    // With skills 1013, 1021, 1030 and 0 the sum is 3 + 1 + 0 + 0 = 4.
    for (int skill : hero.SkillID) skillUps += skill % 10;  // the last digit counts a skill's levels
    // Each value rises by itself, so an entry may join several heroes: level 40 with 5 stars and
    // level 30 with 6 stars leave 40 and 6.
    entry->HighLevel = std::max(entry->HighLevel, hero.Level);
    entry->HighGrade = std::max(entry->HighGrade, hero.StarGrade);
    entry->SkillUpCount = std::max(entry->SkillUpCount, skillUps);
    entry->Awaken = std::max(entry->Awaken, hero.Awaken);
}

void HeroBookDatas::UpdateHeroBookDatas(const HeroDatas& heroes) {
    for (auto& [hsn, hero] : heroes.Datas) UpdateHeroBookData(*hero);
}
