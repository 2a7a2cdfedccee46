/*
 * Tests a hero against the four masks of a filter, and keeps the filter as JSON text among the
 * local values. Load and Save both go through StoredHeroFilter, which joins the plain filter to
 * the Record that the JSON functions work on.
 */
#include "menus/shared/heroes/HeroListFilter.h"

#include "engine/base/Describe.h"
#include "engine/base/Log.h"
#include "engine/base/RecordJson.h"
#include "framework/settings/StoredValues.h"
#include "state/hero/HeroData.h"

struct StoredHeroFilter : Record, HeroListFilter {};
DESCRIBE(StoredHeroFilter, nAttr, nStar, nClass, nOriginalStar, orderSort, orderIndex)

bool HeroListFilter::Admits(const HeroData& hero) const {
    constexpr int WITHOUT = 6;  // stands for no element, and for no class
    auto passes = [](int mask, int value) {
        // Mask 5 (binary 101) admits 1 and 3: for 3, 5 >> 2 gives 1, whose lowest bit is set.
        // Values outside 1 to 31 fail a set mask, which keeps the shift within the width of an
        // int.
        return mask < 1 || (value >= 1 && value < 32 && (mask >> (value - 1) & 1));
    };
    if (!passes(nStar, hero.StarGrade)) return false;
    // Without base data only the stars can be tested, so the other masks do not exclude the hero.
    if (!hero.heroBaseData) return true;
    auto& row = hero.heroBaseData->excelData;
    return passes(nAttr, row.elenemt ? row.elenemt : WITHOUT) &&
           passes(nClass, row.classtype ? row.classtype : WITHOUT) && passes(nOriginalStar, row.stargrade);
}

HeroListFilter HeroListFilter::Load(const std::string& key) {
    std::string text = UtilFunction::LoadLocalValue(key);
    StoredHeroFilter stored;
    if (text.empty() || FromJson(stored, text)) return stored;
    Log::Warning("*** Error LoadJsonFilter(), strload=" + text);
    // A new default is returned, so nothing that a failed read had already put into `stored` gets
    // through.
    return {};
}

void HeroListFilter::Save(const std::string& key) const {
    StoredHeroFilter stored;
    static_cast<HeroListFilter&>(stored) = *this;
    UtilFunction::SaveLocalValue(key, ToJson(stored));
}
