/*
 * Chooses icon, portrait and model for a hero, preferring the costume it wears and falling back on
 * its kind. All three ask ShownCostume first, so they agree on whether a costume is seen. A HeroID
 * without a table row yields an empty result.
 */
#include "data/ResManager.h"
#include "data/RowOf.h"
#include "data/hero/DataHero_Costume.h"
#include "state/hero/HeroCostumeData.h"
#include "state/hero/HeroData.h"
#include "state/hero/HeroStore.h"

/// The costume that the hero wears, if it may be shown now.
static Ptr<const DataHero_Costume::groupData> ShownCostume(const HeroData& hero) {
    // No costume and the awakened look have no costume row to find; GetHeroPrefab handles the
    // awakened look itself.
    if (hero.HeroCostume <= HeroData::AWAKENED_LOOK) return {};
    auto costume = RowOf<DataHero_Costume>(hero.HeroCostume);
    // Only the player's own hero is checked against owned costumes, since that list says nothing
    // about other players.
    bool isLent = costume && costume->excelData.costume_period_limit > 0 && hero.IsMine();
    if (!isLent) return costume;
    // This lookup already drops an expired costume; the test below also asks that a lent one has
    // an end at all.
    auto owned = UserData::dMyHeroCostumeListDatas->GetDatabyCostumeID(hero.HeroID, hero.HeroCostume);
    return owned && owned->ExpireTime > 0 ? costume : nullptr;
}

// The two member pointers name the column to read in each table, so icon and portrait share one
// set of rules.
static std::string NameOfLook(const HeroData& hero, std::string DataHero_Costume::Row::* ofCostume,
                              std::string DataHero_HeroBase::Row::* ofHero) {
    auto kind = RowOf<DataHero_HeroBase>(hero.HeroID);
    if (!kind) return {};
    auto costume = ShownCostume(hero);
    // A costume may leave this column empty, and then the hero's own entry is used.
    return costume && !(costume->excelData.*ofCostume).empty() ? costume->excelData.*ofCostume
                                                               : kind->excelData.*ofHero;
}

std::string HeroData::GetHeroIcon() const {
    return NameOfLook(*this, &DataHero_Costume::Row::heroIcon, &DataHero_HeroBase::Row::heroIcon);
}

std::string HeroData::GetHeroSpine() const {
    return NameOfLook(*this, &DataHero_Costume::Row::heroSpine, &DataHero_HeroBase::Row::heroSpine);
}

Ref<Object> HeroData::GetHeroPrefab() const {
    auto kind = RowOf<DataHero_HeroBase>(HeroID);
    if (!kind) return {};
    Ref<Object> model;
    if (auto costume = ShownCostume(*this))
        model = ResManager::GetResPrefab(costume->excelData.heroPrefab);
    else if (Awaken > 0 && HeroCostume == AWAKENED_LOOK)
        model = ResManager::GetResPrefab(kind->excelData.AwakenPrefab);
    // Also catches a costume or awakened model that could not be loaded.
    return model ? model : ResManager::GetResPrefab(kind->excelData.heroPrefab);
}
