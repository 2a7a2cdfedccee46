/*
 * Keeps the chosen hero's serial in memory and in the user's settings. The first Get works it out
 * and holds on to it; Set changes both places.
 */
#include "state/hero/SelectedHero.h"

#include "framework/settings/UserPrefs.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/hero/HeroData.h"
#include "state/hero/HeroStore.h"

namespace SelectedHero {

constexpr char SETTING[] = "ZiVuriScreen02_SelectHeroHSN";
static UserValue<int> s_SelectHeroHSN(-1);  // -1: not read yet

static int First() {
    int hsn = UserPrefs::PreGetInt(SETTING);
    const auto& heroes = UserData::dHeroDatas->Datas;
    // Nothing to check against and no first entry to take, so the remembered serial goes back as
    // it is.
    if (heroes.Count() == 0) return hsn;
    if (UserData::sCharacterData->DefenderHero > 0) hsn = UserData::sCharacterData->DefenderHero;
    // A remembered hero may be gone by now.
    return heroes.Has(hsn) ? hsn : heroes.begin()->first;
}

int Get() {
    if (s_SelectHeroHSN < 0) s_SelectHeroHSN = First();
    return s_SelectHeroHSN;
}

void Set(int hsn) {
    // Spares a write to the settings when nothing changes.
    if (hsn == s_SelectHeroHSN) return;
    s_SelectHeroHSN = hsn;
    UserPrefs::PreSetInt(SETTING, hsn);
}

}  // namespace SelectedHero
