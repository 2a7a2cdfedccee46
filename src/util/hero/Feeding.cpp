/*
 * Looks up what a hero gives or costs in tables keyed by level, stars or kind; the two prices that
 * are read from a grade's row are 0 when that row is missing.
 */
#include "util/hero/Feeding.h"

#include "data/RowOf.h"
#include "data/hero/DataHero_SkillBase.h"
#include "data/main/heroes/DataMain_Grade.h"
#include "data/main/heroes/DataMain_HeroGainExp.h"
#include "state/hero/Fairy.h"
#include "state/hero/HeroData.h"

int ExpOfFeeding(const HeroData& material) {
    // An EXP fairy carries its worth in the first parameter of its first skill, so its level and
    // stars don't matter.
    if (auto kind = RowOf<DataHero_HeroBase>(material.HeroID); FairyOf(kind) == Fairy::EXP)
        return RowOf<DataHero_SkillBase>(kind->excelData.skill1)->excelData.sub_act1_system_efx_param1;
    return DataMain_HeroGainExp::Instance()->getHeroGainExpInfobyLevelGrade(material.Level,
                                                                            material.StarGrade);
}

int SilverOfFeeding(const HeroData& material) {
    return DataMain_HeroGainExp::Instance()->getHeroGainExpInfobyLevelCostGrade(material.Level,
                                                                                material.StarGrade);
}

int SilverOfSkillLevel(int heroID) {
    auto kind = RowOf<DataHero_HeroBase>(heroID);
    // The price follows the stars in the kind's own row, not those the hero has now.
    auto grade = kind ? RowOf<DataMain_Grade>(kind->excelData.stargrade) : nullptr;
    return grade ? grade->excelData.Skillup_Price : 0;
}

int SilverOfPromotion(int stars) {
    auto grade = RowOf<DataMain_Grade>(stars);
    return grade ? grade->excelData.Price_Hero_Promotion : 0;
}

int LevelForEvent(const HeroData& hero) {
    if (hero.StarGrade == 6) return 60;
    // A 5-star hero at level 12 counts as 50, while one at level 53 keeps 53.
    bool isBehind = (hero.StarGrade == 5 && hero.Level < 50) || (hero.StarGrade == 4 && hero.Level < 40);
    return isBehind ? 50 : hero.Level;
}
