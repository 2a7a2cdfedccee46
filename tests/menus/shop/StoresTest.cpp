#include "data/item/ItemID.h"
#include "menus/shared/Prices.h"
#include "state/shop/ShopStore.h"
#include "state/shop/SilverStoreData.h"
#include "tests/menus/LobbyTest.h"

namespace {

class Stores : public LobbyTest {
protected:
    void Visit(std::initializer_list<std::string_view> taps) {
        for (auto path : taps) {
            Tap(path);
            Seconds(2);
        }
    }
};

TEST_F(Stores, TheTraderSellsAPlaceForItsPrice) {
    GoHome("advanced");
    Visit({"SilverStoreButton", "Slot_000"});
    int left = AmountOwned(_tagITEMID::SILVER) - UserData::lSilverStoreDatas->Datas.at(0)->nPrice;
    Visit({"BuyButton"});
    EXPECT_EQ(AmountOwned(_tagITEMID::SILVER), left);
    EXPECT_EQ(UserData::lSilverStoreDatas->Datas.at(0)->nAmount, 0);
    ExpectFreshLoginAgrees();
}

TEST_F(Stores, TheCrystalStoreSellsTheGoodsOfItsEvent) {
    GoHome("advanced");
    int crystals = AmountOwned(_tagITEMID::GEM);
    Visit({"CrystalStoreButton", "Slot_000", "BuyButton"});
    EXPECT_EQ(AmountOwned(_tagITEMID::GEM), crystals - 90);
    ExpectFreshLoginAgrees();
}

}  // namespace
