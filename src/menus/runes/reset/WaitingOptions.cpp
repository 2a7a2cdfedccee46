/*
 * Finds the rune that rolled options belong to, and opens the choice only while that rune can
 * still be found.
 */
#include "menus/runes/reset/WaitingOptions.h"

#include "state/hero/HeroData.h"
#include "state/hero/HeroStore.h"
#include "state/item/InventoryData.h"
#include "state/item/ItemStore.h"
#include "state/item/RuneUpgradeData.h"
#include "util/hero/HeroChecks.h"

Ptr<RuneData> RuneThatOptionsWaitFor(const RuneOptionResetData& rolled) {
    // A serial below 1 means that no options are waiting, so there is nothing to look up.
    int serial = rolled.sRuneData->ISN;
    return serial < 1 ? nullptr : UtilFunction::FindSlotRuneData(serial, rolled.nHSN);
}

void ShowWaitingOptions(SSCallBackDelegate onClosed) {
    Ptr<RuneOptionResetData> waiting = UserData::sRuneOptionResetData;
    if (RuneThatOptionsWaitFor(*waiting))
        SSSceneManager::PopUp("ZiVuriPopup_RuneOptionReset", List{waiting}, {}, std::move(onClosed));
}
