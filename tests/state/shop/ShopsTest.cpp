/*
 * Checks when purchase, production and summon counts start again, and what the shops offer. A
 * count is reset on reading: GetData or GetDrawCount compares the stored reset time with the
 * clock, so the tests decode a record, move the clock and read again. The tables decide the length
 * of a period, and scheduled events add products to the offers.
 */
#include "state/shop/AncientShopData.h"
#include "state/shop/HeroDrawData.h"
#include "state/shop/ProductionData.h"
#include "state/shop/ShopData.h"
#include "tests/state/BelongingsTest.h"

namespace {

TEST_F(BelongingsTest, ACountOfPurchasesBeginsAnewWithItsPeriod) {
    Table(
        "DataItem_shop",
        R"([{"ID": 1, "periodlimit_day": 1}, {"ID": 2, "periodlimit_day": 7}, {"ID": 3, "periodlimit_day": 14},
        {"ID": 4, "periodlimit_day": 2, "periodlimit_type": 1}, {"ID": 5, "periodlimit_day": 1, "time_limit": 9},
        {"ID": 7}])");
    // Each case gives the product, then the count and reset time expected ten seconds after the
    // stored reset. Days and weeks run on from MONDAY, but periodlimit_type 1 counts its two days
    // from the moment of reading. Products 3 and 5 keep their count.
    const std::array<int, 3> cases[] = {
        {1, 0, MONDAY + DAY},          {2, 0, MONDAY + WEEK}, {3, 3, MONDAY},
        {4, 0, MONDAY + 10 + 2 * DAY}, {5, 3, MONDAY},        {7, 0, 0},  // of an event that is over
    };
    for (auto [product, amount, reset] : cases) {
        auto bought = Decoded<ShopBuyDatas>(Fields(1, product, product, 3, MONDAY, 0));
        // The previous case left the clock ten seconds ahead, which would reset this record before
        // its first check.
        SetNow(MONDAY);
        EXPECT_EQ(bought->GetData(product)->nBuyAmount, 3);
        SetNow(MONDAY + 10);
        EXPECT_EQ(bought->GetData(product)->nBuyAmount, amount) << product;
        EXPECT_EQ(bought->GetData(product)->nResetTime, reset) << product;
    }
    // Product 6 has no row in the table, so its record cannot be read back.
    EXPECT_FALSE(Decoded<ShopBuyDatas>(Fields(1, 6, 6, 3, 0, 0))->GetData(6));
    EXPECT_EQ(Decoded<ShopBuyDatas>(Fields(1, 7, 7, 3, 0, 0))->GetData(7)->nBuyAmount, 3)
        << "once and for all";
}

TEST_F(BelongingsTest, ProductionsAndSummonsBeginAnewToo) {
    Table(
        "DataMain_Production_List",
        R"([{"production_index": 1, "periodlimit_day": 1}, {"production_index": 46000, "periodlimit_day": 1}])");
    auto made = Decoded<ProductionRecordDatas>(Fields(2, 1, 1, 5, MONDAY, 46000, 46000, 5, MONDAY));
    auto drawn = Decoded<HeroDrawResetDatas>(Fields(1, 1, 1, 5, MONDAY));
    EXPECT_EQ(drawn->GetDrawCount(1), 5);
    SetNow(MONDAY + 1);
    EXPECT_EQ(made->GetData(1)->nAmount, 0);
    // Production 46000 keeps its count although its row has the same daily limit as production 1.
    EXPECT_EQ(made->GetData(46000)->nAmount, 5);
    EXPECT_EQ(drawn->GetDrawCount(1), 0);
    EXPECT_EQ(drawn->GetData(1)->nResetTime, MONDAY + 28 * DAY);
}

TEST_F(BelongingsTest, EventsPutOnSaleWhatIsNotOnSale) {
    Table("DataItem_shop", R"([{"ID": 1, "onsale": 1}, {"ID": 2}])");
    // Product 1 is on sale anyway, product 2 is scheduled twice but offered once, and product 3
    // has no row, so one offer remains. It appears even though the server sent none.
    for (int product : {1, 2, 2, 3}) Schedule(53, {product});
    ShopDatas offers;
    InPacket none(Fields(0));
    offers.DecodeData(none);
    ASSERT_EQ(offers.Datas.size(), 1u);
    EXPECT_EQ(offers.GetData(2)->ExpireTime, MONDAY + 365 * DAY);
}

TEST_F(BelongingsTest, AnAncientShopSendsThePriceBeforeItsCurrency) {
    auto shop = Decoded<AncientShopDatas>(Fields(3, 1, MONDAY, 1, 4, POTION, 2, 500, SILVER, RuneData()));
    EXPECT_EQ(shop->GetData(4)->nPrice, 500);
    EXPECT_EQ(shop->GetData(4)->nResouceItemID, SILVER);
}

TEST_F(BelongingsTest, AChosenSpiritTakesThePlaceOfAnother) {
    HeroDrawChoiceSpiritGachaData choice;
    choice.SetNewHeroIDStr("1~abc~1~999~2~3");
    // The text that is no number, the repeated 1 and the 999 are dropped.
    EXPECT_EQ(choice.GetHeroIDListAll(), (std::vector{1, 2, 3}));
    EXPECT_EQ(choice.GetHeroIDListByLD(true, 1), std::vector{SQUIRE});
    EXPECT_FALSE(choice.AddAndDeleteHeroID(1, 2));
    EXPECT_TRUE(choice.AddAndDeleteHeroID(4, 2));
    // The new hero takes the position of the old one, so the order of the others holds. Hero 1 was
    // refused above because it was chosen already.
    EXPECT_EQ(choice.strHeroIDList, "1~4~3");
}

}  // namespace
