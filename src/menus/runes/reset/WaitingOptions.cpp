#include "menus/runes/reset/WaitingOptions.h"

#include "state/hero/HeroData.h"
#include "state/hero/HeroStore.h"
#include "state/item/InventoryData.h"
#include "state/item/ItemStore.h"
#include "state/item/RuneUpgradeData.h"

Ptr<RuneData> RuneThatOptionsWaitFor(const RuneOptionResetData& rolled) {
    int serial = rolled.sRuneData->ISN;
    if (serial < 1) return {};
    if (rolled.nHSN < 1) {
        auto stack = UserData::dInventoryDatas->GetData(serial);
        return stack ? stack->sRuneData : nullptr;
    }
    auto hero = UserData::dHeroDatas->GetData(rolled.nHSN);
    return hero ? FirstWith(hero->dRuneDatas->Datas, &RuneData::ISN, serial) : nullptr;
}
