/*
 * Tests the trader's silver store, the crystal store and the list of buffs. Prices and goods are
 * read from the client's stores or from the cards before a purchase, since the purchase changes
 * them, and then compared with the purse. Moving the clock shows that an open store closes when
 * its time is up and that goods and boosters can be bought again. The last test fills the schedule
 * of events itself to fix the order in which they are listed.
 */
#include "data/item/ItemID.h"
#include "engine/base/Format.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/time/ServerTime.h"
#include "menus/shared/Prices.h"
#include "menus/shop/BuffList.h"
#include "sandbox/item/Grant.h"
#include "sandbox/item/Inventory.h"
#include "sandbox/world/EventCalendar.h"
#include "state/event/EventStore.h"
#include "state/item/InventoryData.h"
#include "state/item/ItemStore.h"
#include "state/shop/ShopStore.h"
#include "state/shop/SilverStoreData.h"
#include "tests/menus/LobbyTest.h"

namespace {

constexpr int STORE_HOUR = 3600, STORE_DAY = 24 * STORE_HOUR;

class Stores : public LobbyTest {};

TEST_F(Stores, TheTraderSellsAPlaceOnceOpensTheNextAndClosesWhenHerTimeIsUp) {
    GoHome();
    PushAll({"SilverStoreButton", "Slot_000/CardPanel"});
    // Held by reference, so that the readings below see the goods as purchases and the refresh
    // change them.
    auto& store = *UserData::lSilverStoreDatas;
    int left = AmountOwned(_tagITEMID::SILVER) - store.Datas.at(0)->nPrice;
    // A place further on is tapped after the purchase. Only the next locked place, the fifth, may
    // ask whether to open it.
    PushAll({"BuyButton", "Slot_005/CardPanel"});
    EXPECT_EQ(AmountOwned(_tagITEMID::SILVER), left);
    EXPECT_EQ(store.Datas.at(0)->nAmount, 0);
    EXPECT_FALSE(IsShown("YesButton"));  // it is not the next
    PushAll({"Slot_004/CardPanel", "YesButton", "OkButton"});
    EXPECT_EQ(AmountOwned(_tagITEMID::SILVER), left - 50'000);
    EXPECT_FALSE(IsShown("Slot_004/Lock"));

    int crystals = AmountOwned(_tagITEMID::GEM);
    PushAll({"RefreshButton", "YesButton"});
    EXPECT_EQ(AmountOwned(_tagITEMID::GEM), crystals - 5);
    // The refresh must fill the place which was bought empty above.
    EXPECT_GT(store.Datas.at(0)->nAmount, 0);
    PassTime(4 * STORE_HOUR);
    Seconds(2);
    EXPECT_FALSE(SSSceneManager::IsSceneActive("ZiVuriPopup_SilverStore"));
    PushAll({"SilverStoreButton"});
    EXPECT_TRUE(IsShown("Slot_000/Price"));
    ExpectFreshLoginAgrees();
}

TEST_F(Stores, APlaceIsPaidOnceOverACutLine) {
    GoHome();
    PushAll({"SilverStoreButton"});
    int silver = AmountOwned(_tagITEMID::SILVER);
    for (int place : {0, 1}) {
        Push(Format("Slot_{0:D3}/CardPanel", place));
        // The price is subtracted once for each place, so paying again after the line is restored
        // would leave less silver than expected.
        silver -= UserData::lSilverStoreDatas->Datas.at(place)->nPrice;
        // The flag is true for the first place and false for the second, so the line is cut in
        // both of the helper's ways.
        CutDuring([&] { Push("BuyButton"); }, place == 0);
        Until([&] { return UserData::lSilverStoreDatas->Datas.at(place)->nAmount == 0; }, 30);
        Seconds(2);
    }
    EXPECT_EQ(AmountOwned(_tagITEMID::SILVER), silver);
    ExpectFreshLoginAgrees();
}

TEST_F(Stores, ARuneIsSoldAsItWasShown) {
    // Opens more places before the login, to give the search below more goods among which to find
    // a rune.
    GoHome("advanced", [](Account& player) { player.Part<SilverStoreDatas>().OpenSlot = 8; });
    PushAll({"SilverStoreButton"});
    auto& goods = UserData::lSilverStoreDatas->Datas;
    auto place = std::ranges::find_if(goods, [](auto& one) { return one->sRuneData->ItemID > 0; });
    ASSERT_NE(place, goods.end());
    Ptr<RuneData> shown = (*place)->sRuneData;
    // Runes are compared by item, main option and the value of the option under key 1. The player
    // may already own one like it, so the test counts them and expects one more.
    auto countAlike = [&] {
        return std::ranges::count_if(UserData::dInventoryDatas->Datas, [&](auto& entry) {
            RuneData& rune = *entry.second->sRuneData;
            return rune.ItemID == shown->ItemID && rune.RuneMainOptionID == shown->RuneMainOptionID &&
                   rune.dRuneOptionDatas->GetData(1)->Param == shown->dRuneOptionDatas->GetData(1)->Param;
        });
    };
    auto before = countAlike();
    // With no room for runes the purchase must stop at a question. After the refusal there is room
    // again, and the second try must bring the very rune that was shown.
    Tune("c_rune_slot_max", 0);
    PushAll({Format("Slot_{0:D3}/CardPanel", static_cast<int>(place - goods.begin())), "BuyButton"});
    PushAll({"OpTypedPopup/NoButton"});  // it offers to make room
    Tune("c_rune_slot_max", 1000);
    PushAll({"BuyButton"});
    EXPECT_EQ(countAlike(), before + 1);
    ExpectFreshLoginAgrees();
}

TEST_F(Stores, TheCrystalStoreSellsEachOfItsGoodsOnceInARound) {
    GoHome();
    int crystals = AmountOwned(_tagITEMID::GEM);
    PushAll({"CrystalStoreButton", "Slot_001/CardPanel"});
    // The price is taken from the card before the purchase and must be the same when the goods
    // return.
    int price = std::stoi(Text("Slot_001/Price/Amount"));
    PushAll({"BuyButton"});
    EXPECT_EQ(AmountOwned(_tagITEMID::GEM), crystals - price);
    EXPECT_TRUE(IsShown("Slot_001/Sold"));
    ExpectFreshLoginAgrees();

    PassTime(28 * STORE_DAY);  // the same goods again
    Seconds(2);
    EXPECT_FALSE(SSSceneManager::IsSceneActive("ZiVuriPopup_CrystalStore"));
    LogInAgain();
    SSSceneManager::PopUp("ZiVuriPopup_CrystalStore");
    Seconds(2);
    EXPECT_EQ(Text("Slot_001/Price/Amount"), std::to_string(price));
    EXPECT_FALSE(IsShown("Slot_001/Sold"));
}

TEST_F(Stores, ABoughtBoosterShowsItsTimeInPlaceOfItsButton) {
    GoHome("advanced", [](Account& player) { Grant(player, 903900); });
    PushAll({"BuffButton"});
    EXPECT_EQ(Text("Buff_001/Name"), "Runesmith's Tongs");
    PushAll({"Buff_000/BuyButton", "ZiVuriPopup_ItemBuy/BuyButton"});
    Back();
    Seconds(2);
    EXPECT_FALSE(IsShown("Buff_000/BuyButton"));
    // One minute more than a day, so a booster of one day has surely ended and its button must be
    // back in the open list.
    PassTime(STORE_DAY + 60);
    Seconds(1);
    EXPECT_TRUE(IsShown("Buff_000/BuyButton"));
}

TEST_F(Stores, BuffsThatRunComeByTheirEndAndAnnouncedOnesAfterThem) {
    using enum _tagGMEVENT_TYPE;
    LogIn();
    int now = UtilFunction::GetNowGmTimeSecond();
    auto& schedule = UserData::lGMEventDatas->Datas;
    // Emptied first, so that the list can hold only the events added here.
    schedule.clear();
    // Hours count from now, and a negative one lies in the past. Odd indexes become one type of
    // event and even ones the other.
    auto add = [&](int index, int startHour, int endHour) {
        GMEventData& event = *schedule.emplace_back(New<GMEventData>());
        event.nType = static_cast<int>(index % 2 ? HERO_EXP : SILVER_REWARD);
        event.nIndex = index;
        event.nStartDate = now + startHour * STORE_HOUR;
        event.nEndDate = now + endHour * STORE_HOUR;
        event.FindBaseData();
    };
    add(1, 20, 30);
    add(2, -9, 90);
    add(3, 2, 99);
    add(4, -1, 5);
    add(5, 25, 40);  // not announced yet
    add(6, -9, -1);
    std::vector<int> listed;
    for (auto& buff : ListBuffs())
        if (buff.source == ListedBuff::EVENT) listed.push_back(buff.record->nIndex);
    // Events 4 and 2 are running and end in 5 and 90 hours. Events 3 and 1 start in 2 and 20 hours
    // and are ordered by that start, as by their ends, 99 and 30, they would stand the other way
    // round. Event 6 ended an hour ago.
    EXPECT_EQ(listed, (std::vector{4, 2, 3, 1}));
}

}  // namespace
