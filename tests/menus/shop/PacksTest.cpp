/*
 * Buys packages and exchanges tokens by taps, then checks that the goods arrive and that the
 * places which lead to them show the right state. The fixture first makes an account whose cleared
 * stages, experience and goods fit the test. Each test then goes from the lobby to an offer, which
 * the fixture finds by its name, and compares the client's stores with amounts taken earlier.
 * Since those amounts are read between the steps, the order of taps and readings matters.
 */
#include "data/item/ShopType.h"
#include "data/stage/DataStage_StageBase.h"
#include "framework/time/ServerTime.h"
#include "menus/shared/CardList.h"
#include "menus/shared/Cells.h"
#include "menus/shared/Prices.h"
#include "net/requests/event/Shortcuts.h"
#include "sandbox/account/Character.h"
#include "sandbox/item/Grant.h"
#include "sandbox/quest/Quests.h"
#include "sandbox/stage/Dungeons.h"
#include "sandbox/stage/Progress.h"
#include "state/hero/HeroData.h"
#include "state/hero/HeroStore.h"
#include "state/quest/QuestStore.h"
#include "state/stage/TowerStageData.h"
#include "tests/menus/adventure/AdventureTest.h"
#include "util/event/Packs.h"
#include "util/shop/Purchases.h"

namespace {

/// What an ordinary player has paid for or won is good for something, and taps lead there.
class Spending : public AdventureTest {
protected:
    Spending() { pace = 2.5f; }

    /// A player of the first weeks.
    void GoHomeAfter(int lastStage, const std::vector<Prize>& goods, const OnAccount& prepare = {}) {
        // The extra preparation runs last, so it can change what the stages, the experience or the
        // goods have set.
        GoHome("new", [&](Account& player) {
            // The upper bound is included: with 100407 the rows from 100101 to 100407 are cleared,
            // and rows outside that range are left alone.
            for (auto& row : DataStage_StageBase::Instance()->GetResEnumerator())
                if (int stage = row.excelData.Index; stage > 100100 && stage <= lastStage)
                    ClearStage(player, stage);
            Character(player).PlayerExp = 1'000'000;
            Grant(player, goods);
            if (prepare) prepare(player);
        });
    }

    void TakeAll() { PushAll({"ReceiveAllButton", "ZiVuriPopup_GetItems/CloseButton"}); }

    /// Through the popup that asks, and that which thanks.
    void Buy(const std::string& name) {
        auto list = Find("Offers")->FindIn<CardList>();
        // An offer is sought by name because its place may change. Each place is scrolled to and
        // given two frames before its card is read; a hidden card or another name is passed over.
        // After place 59 the failure ends only this method, so the calling test still runs on.
        for (int place = 0; place < 60; ++place) {
            list->ScrollTo(place);
            Frames(2);
            std::string offer = Cells::Name("Offer", place);
            if (!IsShown(offer) || Text(offer + "/Name") != name) continue;
            Push(offer + "/BuyButton");
            Push("ZiVuriPopup_ItemBuy/BuyButton");
            return Push("ZiVuriPopup_ItemBuySuccess/CloseButton");
        }
        FAIL() << "Nobody sells " << name;
    }
};

TEST_F(Spending, ThePackOfTheSouthPaysOutAtOnceAndBesideItsStages) {
    GoHomeAfter(100407, {{_tagITEMID::GEM, 2000}});
    PushAll({"ShopButton", "PackageTab"});
    Buy("Pack of the Southern Realm");
    // Counted after the purchase and before the reward, so the rise by one belongs to the reward
    // just taken.
    int before = UserData::dOnceQuestDatas->Datas.Count();
    PushAll({"Quest_000/ReceiveButton", "ZiVuriPopup_GetRune/CloseButton"});
    EXPECT_EQ(UserData::dOnceQuestDatas->Datas.Count(), before + 1);
    PushAll({"ZiVuriPopup_EventNotice/CloseButton", "HomeButton"});

    OpenWorldMap();
    TapWhenReady("Area_1");
    Seconds(2);
    EXPECT_TRUE(IsShown("PackButton/Notice")) << "three more areas are cleared";
    Push("PackButton");
    // The reward taken in the shop must be shown as taken here too, where the same pack is reached
    // from the map.
    EXPECT_TRUE(IsShown("Quest_000/Taken"));
    EXPECT_TRUE(IsShown("Quest_004") && !IsShown("Quest_004/ReceiveButton")) << "its stage is not won";
    ExpectFreshLoginAgrees();
}

TEST_F(Spending, ClicksOnBuyOnlyShowWhatIsInAPackage) {
    GoHomeAfter(100407, {{_tagITEMID::GEM, 10'000}});
    PushAll({"ShopButton", "PackageTab"});
    int crystals = AmountOwned(_tagITEMID::GEM), shown = 0;
    auto list = Find("Offers")->FindIn<CardList>();
    for (int place = 0; place < 12; ++place) {
        list->ScrollTo(place);
        Seconds(1);
        std::string button = Cells::Name("Offer", place) + "/BuyButton";
        if (!IsShown(button)) continue;
        Tap(button);
        ClickOn(2);
        // The comparison adds 1 for a place whose tap left a popup open and 0 otherwise. The
        // popups are closed before the next place, or one of them would be counted twice.
        shown += SSSceneManager::GetPopUpCount() > 0;
        SSSceneManager::CloseAllPopUp();
        Seconds(1);
    }
    // Without this bound the test would also pass if no button had been found at all.
    EXPECT_GT(shown, 3);
    EXPECT_EQ(AmountOwned(_tagITEMID::GEM), crystals);
}

TEST_F(Spending, TheTowerLeadsToItsPack) {
    constexpr int ENOUGH_FOR_THREE_STEPS = 30;
    GoHomeAfter(100506, {{_tagITEMID::GEM, 2000}}, [](Account& player) {
        OnceCounter(player, _tagQUESTCATEGORY::TOWER_CLEAR_POINT).Count = ENOUGH_FOR_THREE_STEPS;
        OnceCounter(player, _tagQUESTCATEGORY::TOWER_CLEAR_POINT).ResetDate =
            UtilFunction::GetMonthlyInitTime();
    });
    OpenWorldMap();
    // Each place is found on the screen that the one before it opens, so the order is fixed.
    for (const char* place : {"Tower", "NormalTower", "PackButton"}) {
        TapWhenReady(place);
        AwaitReply();
        Seconds(2);
    }
    EXPECT_EQ(Text("Event/Title"), "Tower Pack");
    // Taken before the purchase, so the notice must vanish now; the second round, after the
    // purchase, takes what the pack adds.
    TakeAll();
    ClosePopups();
    EXPECT_FALSE(IsShown("PackButton/Notice"));
    NetworkManager::Open_ShopList(_tagSHOPTYPE::PACKAGE);
    Seconds(2);
    Buy("Tower Pack");
    TakeAll();
    EXPECT_GT(AmountOwned(_tagITEMID::GEM), 1200) << "the paid rewards";
}

TEST_F(Spending, TheTailorsCoinsAreSoldWhereHisPlusLeads) {
    GoHomeAfter(100407, {{_tagITEMID::GEM, 500}});
    PushAll({"CostumeShopButton", "TopPanel/Items/CostumeCoin"});
    EXPECT_EQ(Text("Content/Title"), "Costume Coins");
    Buy("Costume Coins");
    // This is the whole amount and not a difference, so the account must hold no such coins
    // beforehand.
    EXPECT_EQ(AmountOwned(_tagITEMID::COSTUME_COIN), 300);
}

TEST_F(Spending, AFeastsTokensAreExchangedWhileItLasts) {
    constexpr int LETTER = 30506;
    GoHomeAfter(100606, {{FESTIVAL_TOKEN, 300}});
    OpenWorldMap();
    TapWhenReady("SpecialButton");
    TapWhenReady("SpecialTab");
    Seconds(2);
    // The feast's dungeon has no fixed place, so up to four cards are tried until one shows the
    // stall.
    for (int dungeon = 0; dungeon < 4 && !IsShown("StallButton"); ++dungeon)
        if (std::string card = Cells::Name("Dungeon", dungeon); IsShown(card)) Push(card);
    Push("StallButton");
    Buy("Letter to an Old Friend");
    int heroes = UserData::dHeroDatas->Datas.Count();
    PushAll({"UseButton"});
    EXPECT_EQ(UserData::dHeroDatas->Datas.Count(), heroes + 1);
    // One sum covers both: all 300 tokens are spent and the letter is used up, as neither amount
    // goes below zero.
    EXPECT_EQ(AmountOwned(FESTIVAL_TOKEN) + AmountOwned(LETTER), 0);
    ExpectFreshLoginAgrees();
}

}  // namespace
