/*
 * Works out what it costs to upgrade a rune, to reset its options or to take it off. The star
 * count from the item's row selects the price in all three. Removal has a plain calculation that
 * gets the event and the pass handed in, and an overload that looks both up for the player.
 */
#include "util/item/RunePrices.h"

#include "data/RowOf.h"
#include "data/item/runes/DataItem_Item_Upgrade_Cost.h"
#include "data/main/heroes/DataMain_Grade.h"
#include "engine/base/Format.h"
#include "engine/base/Numbers.h"
#include "framework/time/ServerTime.h"
#include "net/Tuning.h"
#include "state/event/EventStore.h"
#include "state/event/GMEventData.h"
#include "state/hero/HeroData.h"
#include "state/item/InventoryData.h"
#include "state/item/ItemStore.h"

static int StarsOfRune(const RuneData& rune) {
    auto item = FindRowOf<DataItem_Item>(rune.ItemID);
    return item ? item->excelData.star : 0;
}

int RuneUpgradePrice(const RuneData& rune) {
    if (rune.RuneLevel >= RuneData::MAX_LEVEL) return 0;
    // Rows are kept by the level to be reached: a rune at level 3 pays the price in row 4.
    auto costs = FindRowOf<DataItem_Item_Upgrade_Cost>(rune.RuneLevel + 1);
    // Without stars the -1 turns into a huge unsigned number, so the size test below also catches
    // that case.
    auto place = static_cast<size_t>(StarsOfRune(rune) - 1);
    return costs && place < costs->listCost.size() ? costs->listCost[place] : 0;
}

RuneResetPrice::RuneResetPrice(const RuneData& rune) {
    constexpr int MOST_STARS = 6;
    int stars = StarsOfRune(rune);
    // Leaves both prices at 0, and no setting is asked for that has no such star count.
    if (stars < 1 || stars > MOST_STARS) return;
    silver = Tuning(Format("c_rune_subopt_reset_cost{0}", stars));
    powder = Tuning(Format("c_rune_subopt_reset_powder{0}", stars));
}

int RuneRemovalPrice(const RuneData& rune, std::optional<int> percent, bool isFree) {
    auto grade = FindRowOf<DataMain_Grade>(StarsOfRune(rune));
    if (!grade || isFree) return 0;
    int price = grade->excelData.removePrice;
    // A price of 10000 with 50 percent gives 5000. No value means the full price, which is
    // different from 0 percent.
    return percent ? ToInt(static_cast<float>(price) * (static_cast<float>(*percent) / 100)) : price;
}

std::optional<int> RuneRemovalEventPercent() {
    auto event = UserData::lGMEventDatas->GetData(_tagGMEVENT_TYPE::RUNE_UNEQUIP_PRICE);
    return event ? std::optional(event->nValue1) : std::nullopt;
}

int RuneRemovalPrice(const RuneData& rune) {
    auto pass = UserData::dInventoryDatas->GetDataByItemID(FREE_RUNE_REMOVAL_ITEM);
    bool isFree = pass && pass->itemBaseData && pass->ExpireTime > UtilFunction::GetNowGmTimeSecond();
    return RuneRemovalPrice(rune, RuneRemovalEventPercent(), isFree);
}

int HeroRuneRefundPrice(const HeroData& hero) {
    int price = 0;
    // Each rune is priced alone, so the percentage is applied before adding up.
    for (auto& [slot, rune] : hero.dRuneDatas->Datas) price += RuneRemovalPrice(*rune);
    return price;
}
