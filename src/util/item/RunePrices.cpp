#include "util/item/RunePrices.h"

#include "data/RowOf.h"
#include "data/main/DataMain_Grade.h"
#include "engine/base/Numbers.h"
#include "framework/time/ServerTime.h"
#include "state/event/EventStore.h"
#include "state/event/GMEventData.h"
#include "state/hero/HeroData.h"
#include "state/item/InventoryData.h"
#include "state/item/ItemStore.h"

int RuneRemovalPrice(const RuneData& rune, std::optional<int> percent, bool isFree) {
    auto item = FindRowOf<DataItem_Item>(rune.ItemID);
    auto grade = item ? FindRowOf<DataMain_Grade>(item->excelData.star) : nullptr;
    if (!grade || isFree) return 0;
    int price = grade->excelData.removePrice;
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
    for (auto& [slot, rune] : hero.dRuneDatas->Datas) price += RuneRemovalPrice(*rune);
    return price;
}
