/*
 * Plays the shop's shelves and the event pages that sell things, mostly by taps and at times by
 * direct requests, to see what is offered, refused, sold out and offered again. The fixture opens
 * a shelf or an event, buys through the popups and can ask the server whether it sells an offer.
 * Tests prepare the account on the server, or change the client's stores, and then read the cards
 * on the screen. Limits and expiry are tested by moving the clock, in some cases with the shop
 * left open and in others with a new login.
 */
#include <set>

#include "data/RowOf.h"
#include "data/item/ItemID.h"
#include "engine/base/TimeSpans.h"
#include "engine/screen/controls/Toggle.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/time/ServerTime.h"
#include "menus/shared/Cells.h"
#include "menus/shared/Prices.h"
#include "menus/shop/SlotShopCard.h"
#include "menus/shop/pages/ConnectedChain.h"
#include "net/requests/account/DailyData.h"
#include "net/requests/event/Shortcuts.h"
#include "net/requests/quest/QuestRewards.h"
#include "net/requests/shop/ShopRequests.h"
#include "net/requests/shop/Summons.h"
#include "sandbox/account/Character.h"
#include "sandbox/arena/Standing.h"
#include "sandbox/hero/Heroes.h"
#include "sandbox/item/Grant.h"
#include "sandbox/item/Inventory.h"
#include "sandbox/item/Pay.h"
#include "sandbox/shop/Shop.h"
#include "sandbox/stage/RaidTeams.h"
#include "sandbox/world/EventCalendar.h"
#include "state/account/ScreenChoices.h"
#include "state/hero/HeroStore.h"
#include "state/shop/AwakenOffers.h"
#include "state/shop/ShopData.h"
#include "state/shop/ShopStore.h"
#include "state/stage/BossRaidData.h"
#include "tests/menus/LobbyTest.h"
#include "util/event/EventCalendar.h"
#include "util/shop/Purchases.h"

namespace {

constexpr int SHOP_DAY = 24 * 3600;

class Shops : public LobbyTest {
protected:
    void OpenShop(_tagSHOPTYPE type) {
        NetworkManager::Open_ShopList(type);
        Seconds(2);
    }
    // The tab is chosen before the button is pushed, so that the events open on that page.
    void OpenEvent(_tagEVENT_TYPE type) {
        ScreenChoices::m_SelectEventTabMenu = static_cast<int>(type);
        PushAll({"EventButton"});
    }
    /// Through the popup that asks, and that which thanks.
    void Buy(std::string_view button, std::string_view popup = "ZiVuriPopup_ItemBuy") {
        PushAll({button, std::string(popup) + "/BuyButton"});
        Dismiss();
    }
    void Dismiss() {
        Back();
        Seconds(2);
    }
    // The question is asked by really buying one, so a true answer also spends the price and uses
    // up the limit. It goes past the shelf, which shows whether the server itself refuses. Popups
    // are closed after either answer, so calls can follow each other.
    bool IsSold(int shopID) {
        NetworkManager::SendPacket_ItemBuy(shopID, 1);
        bool isSold = AwaitReply();
        Seconds(1);
        SSSceneManager::CloseAllPopUp();
        Seconds(1);
        return isSold;
    }
};

TEST_F(Shops, AnotherShelfIsOneTapAwayWhereverTheShopStands) {
    GoHome();
    OpenShop(_tagSHOPTYPE::SILVER);
    Push("TopPanel/Items/Crystal");
    EXPECT_TRUE(Get<Toggle>("Tabs/CrystalTab")->IsOn());
    // Another screen now covers the shop, and opening the shop must bring it back on top with the
    // shelf asked for, not the one last seen.
    SSSceneManager::AddScreen("ZiVuriScreen_Friend");
    Seconds(2);
    OpenShop(_tagSHOPTYPE::SILVER);
    EXPECT_EQ(SSSceneManager::GetTopSceneName(), "ZiVuriScreen_Shop");
    EXPECT_FALSE(Get<Toggle>("Tabs/CrystalTab")->IsOn());
}

TEST_F(Shops, EachShelfWithGoodsIsReachedByTaps) {
    using enum _tagSHOPTYPE;
    // Sold by the tailor, on pages of events, and in the lobby of the guild's raid.
    const std::set<_tagSHOPTYPE> elsewhere = {NONE, COSTUME, LIMITEDSALE, SECRETSHOP, GUILDRAID};
    // Starts with the type of each offer on sale that the shop should show. Cards seen on the way
    // strike out their types, and what is left at the end has no way to it.
    std::set<_tagSHOPTYPE> unseen;
    for (auto& offer : OffersWhere([](auto& product) { return product.onsale > 0; }))
        if (auto type = _tagSHOPTYPE{offer->sShopBase->excelData.Type};
            type < CNT && !elsewhere.contains(type))
            unseen.insert(type);
    // Reads the types from the cards and not from the tab, so a shelf of mixed goods strikes out
    // several. The first eight places are looked at without scrolling.
    auto look = [&] {
        constexpr int ENOUGH = 8;
        for (int place = 0; place < ENOUGH; ++place)
            if (std::string card = Cells::Name("Offer", place); IsShown(card))
                unseen.erase(_tagSHOPTYPE{Get<SlotShopCard>(card)->Offer()->sShopBase->excelData.Type});
    };
    GoHome("ordinary");
    Push("ShopButton");
    for (const char* tab : {"GeneralTab", "PackageTab", "HonorTab", "SilverTab", "CrystalTab", "GuildTab",
                            "FriendTab", "AncientTab", "LabyrinthTab", "BossRaidTab"}) {
        Push(tab);
        ClosePopups();
        look();
        // Not each tab has further shelves, so a missing one is no failure.
        for (const char* shelf : {"SecondShelf", "ThirdShelf"}) {
            if (!IsShown(shelf)) continue;
            Push(shelf);
            ClosePopups();
            look();
        }
    }
    PushAll({"HomeButton", "LiveArenaButton", "ShopButton"});
    look();
    // This kind of failure does not end the test, so one run names all the shelves that cannot be
    // reached.
    for (auto type : unseen) ADD_FAILURE() << "no way to the shelf " << static_cast<int>(type);
}

TEST_F(Shops, ADailyOfferSellsOutAndIsBackTheNextDay) {
    GoHome();
    int crystals = AmountOwned(_tagITEMID::GEM);
    OpenShop(_tagSHOPTYPE::GEM);
    Buy("Offer_000/BuyButton");
    EXPECT_EQ(AmountOwned(_tagITEMID::GEM), crystals + 5);
    EXPECT_EQ(Text("Offer_000/Limit"), "Today: 0 of 1 left");
    EXPECT_EQ(Text("Offer_000/BuyButton/Amount"), "Sold out");
    Dismiss();
    ExpectFreshLoginAgrees();
    // A full day crosses the daily reset at whatever hour the test runs.
    PassTime(SHOP_DAY);
    LogInAgain();
    Seconds(2);
    SSSceneManager::CloseAllPopUp();
    OpenShop(_tagSHOPTYPE::GEM);
    EXPECT_EQ(Text("Offer_000/Limit"), "Today: 1 of 1 left");
}

TEST_F(Shops, WhatAHigherLevelOpensIsOnTheShelfAtTheNextVisit) {
    constexpr int FROM_LEVEL_TEN = 50206;
    GoHome("new");
    OpenShop(_tagSHOPTYPE::HONORPOINT);
    EXPECT_FALSE(UserData::lShopDatas->GetData(FROM_LEVEL_TEN));
    Back();
    // The experience changes on the server without a new login, so it is the second opening of the
    // shelf that must fetch the offer.
    OnServer([](Account& player) { Character(player).PlayerExp = 1'000'000; });
    OpenShop(_tagSHOPTYPE::HONORPOINT);
    EXPECT_TRUE(UserData::lShopDatas->GetData(FROM_LEVEL_TEN));
}

TEST_F(Shops, AnOfferThatRunsOutLeavesTheOpenShelf) {
    GoHome();
    OpenShop(_tagSHOPTYPE::SHOP);
    // Reads the card anew at each call, so the second call sees whichever offer has moved into the
    // first place.
    auto first = [this] { return Get<SlotShopCard>("ZiVuriScreen_Shop/Offer_000")->Offer()->ShopID; };
    int id = first();
    // With 90 seconds left, the first minute leaves about 30, shown as less than a minute, and the
    // second goes about 30 past the end.
    UserData::lShopDatas->GetData(id)->ExpireTime = UtilFunction::GetNowGmTimeSecond() + 90;
    PassTime(60);
    Frames(3);
    EXPECT_TRUE(Text("Offer_000/Limit").ends_with("< 1 min")) << Text("Offer_000/Limit");
    PassTime(60);
    Frames(3);
    EXPECT_NE(first(), id);
}

TEST_F(Shops, WhatWasSoldOutIsBackInAShopThatIsOpenAsTheWeekTurns) {
    using enum _tagSHOPTYPE;
    const std::string SCREEN = "ZiVuriScreen_Shop";
    GoHome();
    for (auto& [scene, shelf] : {std::pair(std::string("ZiVuriPopup_Guild_Shop"), GUILDSHOP),
                                 {"ZiVuriPopup_RealTimeArena_Shop", REALTIMEARENASHOP},
                                 {SCREEN, HONORPOINT},
                                 {SCREEN, PACKAGE}}) {
        SCOPED_TRACE(scene + std::to_string(static_cast<int>(shelf)));
        auto open = [&] {
            scene == SCREEN ? OpenShop(shelf) : PopUp(scene);
            Seconds(2);
        };
        open();
        // A record of 1000 purchases is put into the client's store in place of real ones, which
        // is enough to show the offer as sold out. It keeps the reset time, to which the clock is
        // moved below.
        auto bought = New<ShopBuyData>();
        bought->nShopID = Get<SlotShopCard>(scene + "/Offer_000")->Offer()->ShopID;
        bought->nBuyAmount = 1000;
        bought->nResetTime = UtilFunction::GetDailyInitTime();
        UserData::dShopBuyDatas->SetData(bought);
        // The shop is closed and opened again so that its cards are made with the new record.
        SSSceneManager::CloseAllPopUp();
        Seconds(1);
        open();
        EXPECT_EQ(Text(scene + "/Offer_000/BuyButton/Amount"), "Sold out");
        // Moves the clock by just what is left until the reset, while the shop stays open: the
        // card must renew itself.
        PassTime(bought->nResetTime - UtilFunction::GetNowGmTimeSecond());
        Seconds(3);
        EXPECT_NE(Text(scene + "/Offer_000/BuyButton/Amount"), "Sold out");
        SSSceneManager::CloseAllPopUp();
        Seconds(1);
    }
}

TEST_F(Shops, WhatAFeastsTokensBuyStandsFirstForThoseWhoHaveSome) {
    for (int tokens : {0, 1}) {
        GoHome("ordinary", [=](Account& player) {
            if (tokens > 0) Grant(player, FESTIVAL_TOKEN, tokens);
        });
        // Makes sure the account has no tokens of its own, or the round without tokens would test
        // nothing.
        ASSERT_EQ(AmountOwned(FESTIVAL_TOKEN), tokens);
        OpenShop(_tagSHOPTYPE::SHOP);
        int money = Get<SlotShopCard>("Offer_000")->Offer()->sShopBase->excelData.money_type;
        EXPECT_EQ(money, tokens > 0 ? FESTIVAL_TOKEN : _tagITEMID::GEM);
    }
}

TEST_F(Shops, WhoBuysSeveralFairiesIsOfferedRoomForAllOfThem) {
    constexpr int FAIRY = 728101, MOST = 3;
    GoHome("advanced", [](Account& player) {
        // Leaves room for one hero fewer than will be bought: with 50 heroes the limit is 50 + 3 -
        // 1 = 52, so only two of the three fit.
        Character(player).HeroInventorySlotLimitCount = Heroes(player).Count() + MOST - 1;
        Grant(player, _tagITEMID::FRIENDPOINT, 10'000);
    });
    int heroes = UserData::dHeroDatas->Datas.Count();
    OpenShop(_tagSHOPTYPE::FRIEND);
    int place = 0;
    while (Get<SlotShopCard>(Cells::Name("Offer", place))->Offer()->ShopID != FAIRY) ++place;
    // The first try to buy the largest amount leads to the question about room. After the yes, the
    // purchase is pushed once more and must bring all three.
    PushAll({Cells::Name("Offer", place) + "/BuyButton", "MaxButton", "ZiVuriPopup_ItemBuy/BuyButton",
             "YesButton"});
    PushAll({"ZiVuriPopup_ItemBuy/BuyButton"});
    EXPECT_EQ(UserData::dHeroDatas->Datas.Count(), heroes + MOST);
    ExpectFreshLoginAgrees();
}

TEST_F(Shops, RaidTicketsForWhichNoHeroIsLeftAreSoldAfterAQuestion) {
    constexpr int RAID_TICKETS = 50003;
    for (bool haveFought : {false, true}) {
        GoHome("advanced", [=](Account& player) {
            // Both rounds have the same entries; they differ only in whether each hero has already
            // fought.
            Character(player).EnterBossRaid = 5;
            std::vector<Ptr<HeroData>> heroes;
            for (auto& [serial, hero] : Heroes(player)) heroes.push_back(hero);
            if (haveFought) UseHeroesOnce(player.Part<BossRaidDeckUseDatas>(), heroes);
        });
        PopUp("ZiVuriPopup_ItemBuy", List{OfferOf(RAID_TICKETS), true});
        Push("ZiVuriPopup_ItemBuy/BuyButton");
        // With heroes left, the three tickets come at once. With none left, nothing is bought
        // until the question is answered.
        EXPECT_EQ(AmountOwned(_tagITEMID::BOSSRAID_TICKET), haveFought ? 0 : 3);
        EXPECT_EQ(IsShown("YesButton"), haveFought);
    }
    // The last round has left its question open, and the new day must close it together with the
    // popup beneath it. This is why the round with the used heroes comes second.
    PassTime(A_DAY);
    NetworkManager::SendPacket_DailyDataUpdate();
    Seconds(2);
    EXPECT_FALSE(IsOpen("OpTypedPopup") || IsOpen("ZiVuriPopup_ItemBuy")) << "yesterday's question";
}

TEST_F(Shops, WhatIsSoldOnceLeavesTheShelfButNotTheLabyrinths) {
    GoHome("advanced", [](Account& player) { Grant(player, _tagITEMID::BOSSRAID_POINT, 4000); });
    OpenShop(_tagSHOPTYPE::BOSSRAID_LIMITEDSALE);
    Buy("Offer_000/BuyButton");
    // Another offer has moved up into the first place. The labyrinth's offer below keeps its place
    // and is marked as sold out.
    EXPECT_EQ(Text("Offer_000/Name"), "Slayer's Armoury");
    PushAll({"LabyrinthTab", "SecondShelf"});
    Buy("Offer_000/BuyButton");
    EXPECT_EQ(Text("Offer_000/BuyButton/Amount"), "Sold out");
}

TEST_F(Shops, ALimitedSalePutsWhatIsSoldOutLastWhenItOpensAgain) {
    GoHome();
    OpenShop(_tagSHOPTYPE::BOSSRAID_LIMITEDSALE);
    PushAll({"Offer_001/DetailButton", "ZiVuriPopup_ItemLimitedSale/Offer_000/BuyButton", "OkButton"});
    Dismiss();
    EXPECT_EQ(Text("Purse/Amount"), "500");
    // The card stays where it was bought while the popup is open. Only the next opening moves it
    // from the first to the third and last place.
    EXPECT_TRUE(IsShown("Offer_000/SoldOut"));
    PushAll({"CloseButton", "Offer_001/DetailButton"});
    EXPECT_FALSE(IsShown("Offer_000/SoldOut"));
    EXPECT_TRUE(IsShown("Offer_002/SoldOut"));
    EXPECT_FALSE(IsShown("Offer_003"));
    ExpectFreshLoginAgrees();
}

TEST_F(Shops, ACostumeForThoseOfARankIsKeptFromTheOthers) {
    constexpr int LAST_OF_BRONZE = 1099, PRICE = 900;
    for (bool isSilver : {false, true}) {
        // The flag counts as 0 or 1, so the points are 1099 in the first round and 1100 in the
        // second. In the same way the price below is 900 times 0 or 1.
        GoHome("advanced",
               [&](Account& player) { ArenaStanding(player).nArenaPoint = LAST_OF_BRONZE + isSilver; });
        int coins = AmountOwned(_tagITEMID::COSTUME_COIN);
        OpenShop(_tagSHOPTYPE::COSTUME);
        // Scrolls the list so that the eighth costume can be tapped.
        Drag("Offer_003", {0, 300});
        Seconds(2);
        PushAll({"Offer_007/BuyButton", "ZiVuriPopup_ItemBuyCostume/BuyButton"});
        EXPECT_EQ(AmountOwned(_tagITEMID::COSTUME_COIN), coins - PRICE * isSilver);
        // After a refusal the popup stays open, and after a purchase it is gone.
        EXPECT_EQ(IsShown("ZiVuriPopup_ItemBuyCostume"), !isSilver);
    }
}

TEST_F(Shops, AShortcutOpensItsPackageOnceAndTheFirstAfterThat) {
    GoHome();
    ScreenChoices::m_SelectPackageTabMenu = static_cast<int>(_tagEVENT_TYPE::EVENT_LIMITED_SALE);
    OpenShop(_tagSHOPTYPE::PACKAGE);
    EXPECT_EQ(Text("Content/Title"), "Limited Sale");
    // The choice made above served one opening only; coming back to the tab shows the first page.
    PushAll({"SilverTab", "PackageTab"});
    EXPECT_EQ(Text("Content/Title"), "Packages");
}

TEST_F(Shops, AnAwakeningPackageIsSoldOnceAndTheNextGreatHeroBringsTheSecond) {
    constexpr int FIRE = 2, FIRST = 36, SECOND = 41, FIRE_SUMMON = 16, FIRE_SCROLL = 900014;
    GoHome("advanced", [](Account& player) { Grant(player, FIRE_SCROLL, 100); });
    // The second package must be refused before a hero has brought it, even to a direct request.
    EXPECT_FALSE(IsSold(SECOND));
    OpenShop(_tagSHOPTYPE::PACKAGE);
    PushAll({"FireTab"});
    Buy("BuyButton", "ZiVuriPopup_ItemBuyPackage");
    PushAll({"NoButton"});  // it is not opened now
    EXPECT_FALSE(IsShown("BigSale"));
    EXPECT_FALSE(IsSold(FIRST));

    // Summons are drawn by chance, so they are repeated until the package on offer changes, 60
    // times at most. The check after the loop fails if luck has not come by then.
    for (int tries = 0; tries < 60 && NetworkManager::GetAwakenPackageShopID(FIRE) == FIRST; ++tries) {
        NetworkManager::SendPacket_HeroGacha(FIRE_SUMMON, 1, false, 0, false);
        ASSERT_TRUE(AwaitReply());
        Seconds(1);
        SSSceneManager::CheckSceneClose("ZiVuriScreen_GetHero");
        Seconds(1);
    }
    EXPECT_EQ(NetworkManager::GetAwakenPackageShopID(FIRE), SECOND);
    ExpectFreshLoginAgrees();
    // Eight days later the offer has lapsed, though the second package was never bought.
    PassTime(8 * SHOP_DAY);
    LogInAgain();
    EXPECT_FALSE(NetworkManager::isEventCondition(_tagEVENT_TYPE::EVENT_AWAKEN_FIRE_PACKAGE));
    EXPECT_FALSE(IsSold(SECOND));
}

TEST_F(Shops, AnEventSellsOnlyWhileItRunsAndAnewInItsNextRound) {
    constexpr int SCROLL_FOR_HEARTS = 728201, SCROLL_FOR_BLOSSOMS = 728211, HEARTS = 728011;
    GoHome("advanced", [](Account& player) {
        // The other event is stopped so that its scroll must be refused further down, while the
        // hearts' event still sells.
        StopEvent(player, _tagGMEVENT_TYPE::EVENTPAGE_WHITEDAY);
        Grant(player, HEARTS, 1200);
    });
    OpenEvent(_tagEVENT_TYPE::EVENT_VALENTINEDAY);
    Buy("Offer_000/BuyButton");
    EXPECT_EQ(Text("Purse/Amount"), "1,240");
    EXPECT_TRUE(IsShown("Offer_000/Sold"));
    EXPECT_FALSE(IsSold(SCROLL_FOR_HEARTS));
    EXPECT_FALSE(IsSold(SCROLL_FOR_BLOSSOMS));
    ExpectFreshLoginAgrees();
    // After 28 days the event runs again, and the scroll refused above as already bought is sold
    // once more.
    PassTime(28 * SHOP_DAY);
    LogInAgain();
    EXPECT_TRUE(IsSold(SCROLL_FOR_HEARTS));
}

TEST_F(Shops, TheSecretShopRewardsTheThirdPurchaseAndAGiftIsBoughtWithoutAQuestion) {
    GoHome();
    OpenEvent(_tagEVENT_TYPE::EVENT_SECRETSHOP);
    Buy("Offer_000/BuyButton");
    // One purchase brings the count to three, so this account starts with two.
    EXPECT_EQ(Text("Purchases/Count"), "Purchases: 3");
    // Read after the purchase, so that the difference of 30 is the reward alone.
    int crystals = AmountOwned(_tagITEMID::GEM);
    PushAll({"Reward_000/ReceiveButton"});
    EXPECT_EQ(AmountOwned(_tagITEMID::GEM), crystals + 30);
    Seconds(3);
    Dismiss();
    Dismiss();
    OpenEvent(_tagEVENT_TYPE::EVENT_SANTAGIFT);
    // One push must be enough here, with no popup to confirm.
    PushAll({"GreatGift/BuyButton"});
    EXPECT_EQ(AmountOwned(728016), 340);
    ExpectFreshLoginAgrees();
}

TEST_F(Shops, TheConnectedShopOpensSlotBySlotAlongEitherWay) {
    constexpr int FIRST_SLOT = 81401;
    // Takes 566 points, which leaves 74 of 640. The prize of slot 6 then costs 54 and leaves the
    // 20 checked at the end.
    GoHome("advanced", [](Account& player) { Pay(player, CONNECTED_SHOP_POINTS, 640 - 74); });
    auto chain = ConnectedChain();
    ASSERT_EQ(chain.size(), 79u);
    EXPECT_EQ(FocusOfChain(chain), 2);
    EXPECT_EQ(chain[6].state, ConnectedLine::CLEAR);  // one of the two before it is taken
    EXPECT_EQ(chain[7].state, ConnectedLine::NOTRECHEAD);
    EXPECT_EQ(chain[9].preTotalAmount, 54 + 24 + 56);  // by the cheaper way

    // The ID follows the slot's index, so this asks for slot 7, which is not reached yet, and the
    // server must refuse it.
    NetworkManager::SendPacket_QuestReward(FIRST_SLOT + 7);
    EXPECT_FALSE(AwaitReply());
    Seconds(1);
    Dismiss();
    OpenEvent(_tagEVENT_TYPE::EVENT_CONNECTED_SHOP);
    PushAll({"Slot_006/Prize"});
    Seconds(2);
    Dismiss();
    EXPECT_EQ(AmountOwned(CONNECTED_SHOP_POINTS), 20);
    // Taking slot 6 has opened the way to slot 7, so its state changes from not reached to not
    // affordable with the 20 points left.
    EXPECT_EQ(ConnectedChain()[7].state, ConnectedLine::NOTENOUGH);
    ExpectFreshLoginAgrees();
}

}  // namespace
