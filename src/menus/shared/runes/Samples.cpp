/*
 * Opens the rune popup, centred by the third value, on a deep copy, so the altered values never
 * reach the stored hero.
 */
#include "framework/scenes/SSSceneManager.h"
#include "menus/shared/Sample.h"
#include "state/hero/HeroData.h"
#include "state/hero/HeroStore.h"

SAMPLE(RuneOfAnotherPlayer) {
    Ptr<RuneData> rune = UserData::dHeroDatas->GetBeginData()->dRuneDatas->GetData(2)->DeepCopy();
    rune->dRuneOptionDatas->GetData(1)->AmplifyValue = 3;
    rune->RuneConvertSlot = 2;
    SSSceneManager::PopUp("ZiVuriPopup_Rune_SlotDetail", List{Value(), rune, true});
}
