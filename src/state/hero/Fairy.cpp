/*
 * Sorts a hero into a kind of fairy by the `sub_act1_system_efx` text of its first skill; a
 * missing hero row, a missing skill row or another text gives NONE.
 */
#include "state/hero/Fairy.h"

#include "data/RowOf.h"
#include "data/hero/DataHero_SkillBase.h"

Fairy FairyOf(const Ptr<const DataHero_HeroBase::groupData>& hero) {
    auto skill = hero ? RowOf<DataHero_SkillBase>(hero->excelData.skill1) : nullptr;
    if (!skill) return Fairy::NONE;
    const std::string& effect = skill->excelData.sub_act1_system_efx;
    return effect == "fairy_evolve"  ? Fairy::EVOLVE
           : effect == "fairy_skill" ? Fairy::SKILL
           : effect == "fairy_exp"   ? Fairy::EXP
                                     : Fairy::NONE;
}

Fairy FairyOf(int nHeroID) {
    return FairyOf(RowOf<DataHero_HeroBase>(nHeroID));
}
