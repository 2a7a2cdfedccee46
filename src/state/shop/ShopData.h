#pragma once
#include <optional>

#include "data/item/shop/DataItem_shop.h"
#include "state/Datas.h"

/// A product that the shop offers to the player.
struct ShopData : Record {
    int ShopID = 0;
    int ExpireTime = 0;  // GMT seconds, of one that a game event has put on sale
    Ptr<const DataItem_shop::groupData> sShopBase;

    void FindBaseData() override;
};
struct ShopDatas : Record {
    std::vector<Ptr<ShopData>> Datas;

    void OnDecoded() override { MakeLimitedPeriod(); }
    void MakeLimitedPeriod();  // adds what game events put on sale now

    // Of several with that id, the last.
    Ptr<ShopData> GetData(int ShopID) const { return LastWith(Datas, &ShopData::ShopID, ShopID); }
    void RemoveData(int ShopID) { std::erase(Datas, GetData(ShopID)); }
};

/// How often the player has bought a product in its present period. Times are GMT seconds.
struct ShopBuyData : Record {
    int nShopID = 0;
    int nBuyAmount = 0;
    int nResetTime = 0;   // end of the period
    int nExpireTime = 0;  // end of the offer
};
/// The end of a period that begins now; none for a product whose count never begins anew.
std::optional<int> NextResetOfProduct(const DataItem_shop::Row& product);

struct ShopBuyDatas : Record {
    OrderedMap<int, Ptr<ShopBuyData>> Datas;

    /// Begins the count anew when its period is over. Empty also for a product that the table does not have.
    Ptr<ShopBuyData> GetData(int key);
    /// The end of the period that the player has bought it in; 0 when the present one began without.
    int PaidUntil(int key) const;
    Ptr<ShopBuyData> GetDataByCrystalStore(int key) const;  // those have no periods
    void SetData(const Ptr<ShopBuyData>& sData);            // not one without a product
};
