/*
 * Puts together what the shop offers and how often the player has bought it. Events add products
 * to the offers after decoding, each with the event's end. Purchase counts are renewed on reading:
 * ShopBuyDatas::GetData sees that a period is over, asks NextResetOfProduct for the next end and
 * clears the count in the stored record. PaidUntil and GetDataByCrystalStore read the map directly
 * and change nothing.
 */
#include "state/shop/ShopData.h"

#include "data/RowOf.h"
#include "data/item/ShopType.h"
#include "data/item/shop/DataItem_CrystalLimitedShop.h"
#include "data/item/shop/DataItem_Time_Limit_Shop.h"
#include "engine/base/Describe.h"
#include "engine/base/TimeSpans.h"
#include "framework/time/ServerTime.h"
#include "state/event/EventStore.h"
#include "state/event/GMEventData.h"
#include "state/shop/LimitPeriod.h"

DESCRIBE(ShopData, ShopID, LOCAL, ExpireTime, sShopBase)
DESCRIBE(ShopDatas, Datas)
DESCRIBE(ShopBuyData, nShopID, nBuyAmount, nResetTime, nExpireTime)
DESCRIBE(ShopBuyDatas, Datas)

void ShopData::FindBaseData() {
    sShopBase = RowOf<DataItem_shop>(ShopID);
}

void ShopDatas::MakeLimitedPeriod() {
    auto events = UserData::lGMEventDatas->GetDatas(_tagGMEVENT_TYPE::SHOP_LIMITED_PERIOD);
    for (auto& event : events->Datas) {
        auto product = RowOf<DataItem_shop>(event->nValue1);
        // Only products that are not on regular sale need an event to bring them in.
        if (!product || product->excelData.onsale != 0) continue;
        auto offer = GetData(product->excelData.ID);
        // An offer that is already listed only gets the new end, so running this again adds no
        // doubles.
        if (!offer) {
            offer = Datas.emplace_back(New<ShopData>());
            offer->ShopID = product->excelData.ID;
            offer->sShopBase = product;
        }
        offer->ExpireTime = event->nEndDate;
    }
}

std::optional<int> NextResetOfProduct(const DataItem_shop::Row& product) {
    auto type = static_cast<_tagSHOP_PERIODLIMIT_TYPE>(product.periodlimit_type);
    // Counts from this moment: 30 here means thirty full days, while a normal period of 30 ends
    // with the month.
    if (type == _tagSHOP_PERIODLIMIT_TYPE::PERIOD_OFFSET)
        return UtilFunction::GetNowGmTimeSecond() + product.periodlimit_day * A_DAY;
    if (type != _tagSHOP_PERIODLIMIT_TYPE::PERIOD_NORMAL) return {};
    // From 1 up, time_limit names a season, and its dates take the place of the day count.
    if (product.time_limit < 1) return NextResetOfPeriod(product.periodlimit_day);

    auto season = DataItem_Time_Limit_Shop::Instance()->GetResourceByShopID(product.time_limit);
    if (!season) return {};
    return UtilFunction::GetTimeLimitShopEndTime(season->excelData.date_from, season->excelData.date_until);
}

Ptr<ShopBuyData> ShopBuyDatas::GetData(int key) {
    auto bought = DataAt(Datas, key);
    auto product = bought ? RowOf<DataItem_shop>(bought->nShopID) : nullptr;
    if (!product) return {};
    if (UtilFunction::GetNowGmTimeSecond() <= bought->nResetTime) return bought;
    auto reset = NextResetOfProduct(product->excelData);
    // What an event sells is counted until its end.
    bool wasOfEvent = product->excelData.periodlimit_day == 0 && bought->nResetTime > 0;
    // Without a next period the count stays, unless an event's end has passed. An end of 1000 read
    // at 1001 becomes 0 with a count of 0; from then on wasOfEvent is false and later purchases
    // add up.
    if (!reset && !wasOfEvent) return bought;
    bought->nResetTime = reset.value_or(0);
    bought->nBuyAmount = 0;
    return bought;
}

int ShopBuyDatas::PaidUntil(int key) const {
    // GetData would begin a new period and so lose the end that is asked for.
    auto bought = DataAt(Datas, key);
    return bought && bought->nBuyAmount > 0 ? bought->nResetTime : 0;
}

Ptr<ShopBuyData> ShopBuyDatas::GetDataByCrystalStore(int key) const {
    auto bought = DataAt(Datas, key);
    // GetData would not do here, since it looks for the id in the ordinary shop's table.
    return bought && RowOf<DataItem_CrystalLimitedShop>(bought->nShopID) ? bought : nullptr;
}

void ShopBuyDatas::SetData(const Ptr<ShopBuyData>& sData) {
    if (sData->nShopID != 0) Datas.Set(sData->nShopID, sData);
}
