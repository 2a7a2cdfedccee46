/*
 * Checks the bags, shop purchases, reward popups and item choices from the player's side.
 * GoHomeWith replaces everything in the bags before the player comes home, so a test can expect
 * exact amounts from AmountOwned instead of differences. The tests then push buttons or open a
 * popup with arguments of their own, and compare the texts shown with what is owned. Popups left
 * open would receive the next push, so tests that go on to another case close them first.
 */
#include "data/item/ItemID.h"
#include "engine/objects/SceneText.h"
#include "engine/screen/controls/Toggle.h"
#include "framework/UtilEventManager.h"
#include "framework/settings/UserPrefs.h"
#include "framework/values/Callback.h"
#include "menus/items/SelectModeCard.h"
#include "menus/items/SpiritChoice.h"
#include "menus/shared/Prices.h"
#include "menus/shared/cells/SlotHeroCard.h"
#include "menus/shared/items/InvenItemList.h"
#include "menus/shared/items/SlotTowerRewardCard.h"
#include "net/requests/shop/Summons.h"
#include "sandbox/item/Grant.h"
#include "sandbox/item/Inventory.h"
#include "sandbox/item/Pay.h"
#include "sandbox/item/Runes.h"
#include "state/account/IndicatorType.h"
#include "state/hero/CurrentHero.h"
#include "state/hero/HeroData.h"
#include "state/hero/HeroStore.h"
#include "state/item/ItemStore.h"
#include "state/item/RewardShowData.h"
#include "state/shop/HeroDrawData.h"
#include "state/shop/ShopData.h"
#include "state/shop/ShopStore.h"
#include "tests/menus/LobbyTest.h"
#include "util/item/GetItemPopups.h"
#include "util/item/UseItem.h"

namespace {

using namespace _tagITEMID;

class Inventory : public LobbyTest {
protected:
    Inventory() { pace = 2.5f; }

    /// The advanced player, with nothing in the bags but these.
    void GoHomeWith(const std::vector<Prize>& items) {
        GoHome("advanced", [&](Account& player) {
            // Clearing has to come before granting, or the new items would be lost as well. Silver
            // and gems are stacks too, so the player starts with none unless the test lists them.
            Stacks(player).Clear();
            Grant(player, items);
        });
    }

    // Builds stacks of silver in the amounts 1 to count, only for display. Nothing is added to the
    // account.
    static Ptr<ListInventoryDatas> Rewards(int count) {
        auto rewards = New<ListInventoryDatas>();
        for (int i = 0; i < count; ++i) rewards->Datas.push_back(StackOf(SILVER, i + 1));
        return rewards;
    }
};

TEST_F(Inventory, APreciousRuneIsSoldAfterTwoQuestionsAndTheChoiceMovesOn) {
    GoHomeWith({{RuneItemID(6, 1, 1, 0)}, {RuneItemID(2, 1, 1, 0)}});
    Push("StorageButton");
    for (const char* button : {"BlueButton", "YesButton"}) Push(button);
    // The first Yes leads to a second question, so nothing may have been paid yet. The bags were
    // emptied, which makes 0 the exact starting amount.
    EXPECT_EQ(AmountOwned(SILVER), 0);
    Push("YesButton");
    EXPECT_EQ(AmountOwned(SILVER), 3600);
    EXPECT_EQ(Text("RuneCount"), "1 / 1,000");
    ExpectFreshLoginAgrees();
}

TEST_F(Inventory, TheRunesOnHeroesAreListedOnceAndTheChosenOneStays) {
    GoHome();
    PushAll({"StorageButton", "ViewButton", "HeroItem_001/Rune2"});
    // The handler stays registered after the test has ended. It therefore holds a shared pointer
    // to the counter, as a reference to a local variable would be left dangling.
    auto listedAnew = std::make_shared<int>(0);  // as the bus goes on
    // Added after the taps, so it counts only announcements that come without any further input.
    // One of them would mean that the list keeps rebuilding itself and may move the selection.
    UtilEventManager::checkHeroReached.Add([=](auto&&...) { ++*listedAnew; });
    Seconds(1);
    EXPECT_EQ(*listedAnew, 0);
    EXPECT_EQ(CurrentHero::GetSelectHeroHSN(), Get<SlotHeroCard>("HeroItem_001")->heroShowData->HSN);
}

TEST_F(Inventory, TheDotOfTheBagsGoesOnceTheyAreOpened) {
    GoHomeWith({});
    // Asks for the indicators to be worked out again and gives the screen a second to follow, so
    // the answer is never an old dot.
    auto isDotted = [this] {
        UtilEventManager::hitCheckIndicator(eIndicatorType::None);
        Seconds(1);
        return IsShown("InvenButton/Dot");
    };
    EXPECT_FALSE(isDotted());
    // The scroll is put straight into the client's store with a serial of its own, as if it had
    // just arrived. The account on the server does not have it.
    auto scroll = StackOf(900010, 1);
    scroll->ISN = 4242;
    scroll->FindBaseData();
    UserData::dInventoryDatas->AddData(scroll, true);
    EXPECT_TRUE(isDotted());
    Push("InvenButton");
    Back();
    EXPECT_FALSE(isDotted());
}

TEST_F(Inventory, TooFewPiecesMakeNothingAndTheLastOfAStackEmptiesThePanel) {
    GoHomeWith({{36406, 29}, {30540, 3}});
    PopUp("ZiVuriPopup_Inventory", 4);
    Push("SubTab_2");
    EXPECT_EQ(Text("ItemInfo/Amount"), "29/30");
    // With 29 of 30 pieces the button must answer with a notice, which the next push closes.
    Push("RedButton");
    Push("OpTypedPopup/OkButton");

    for (const char* button : {"OtherTab", "SubTab_3", "BlueButton", "MaxButton", "SellButton"}) Push(button);
    // Three of the item were sold at once: 3 x 5,000 = 15,000, starting from no silver.
    EXPECT_EQ(AmountOwned(SILVER), 15'000);
    EXPECT_TRUE(IsShown("NothingChosen") && !IsShown("BlueButton"));
}

TEST_F(Inventory, TheBagsOfTheHomeScreenPutPiecesTogetherOnceTheyAreEnough) {
    constexpr int SCRAPS = 30530, SCROLL = 900010;
    // Nine scraps are one too few and ten are just enough. Ten must come last, since the pushes
    // after the loop go on with that account.
    for (int scraps : {9, 10}) {
        GoHomeWith({{SCRAPS, scraps}});
        Push("InvenButton");
        EXPECT_EQ(IsShown("UseButton"), scraps == 10);
    }
    Push("UseButton");
    Push("CraftButton");
    EXPECT_EQ(AmountOwned(SCROLL), 1);
}

TEST_F(Inventory, ABoxIsNotOpenedWithoutAChoiceNorWithTheLastOne) {
    GoHomeWith({{30201, 2}});
    // The round with a choice comes first on purpose: the second would show whether the popup
    // still remembers it. Of two boxes one is opened, and the other stays because the second round
    // only gets a notice.
    for (bool chooses : {true, false}) {
        UtilFunction::UseFromInventory(UserData::dInventoryDatas->GetDataByItemID(30201));
        Seconds(1);
        if (chooses) Push("Content_000/CardPanel");
        Push("OkButton");
        EXPECT_EQ(IsShown("OpTypedPopup"), !chooses);
        SSSceneManager::CloseAllPopUp();
    }
    EXPECT_EQ(AmountOwned(30201), 1);
}

TEST_F(Inventory, RunesAndGemsOfChoiceAreChosenByTaps) {
    GoHomeWith({});
    for (int box : {30510, 30511, 30512, 30513, 30514}) {
        SCOPED_TRACE(box);
        OnServer([&](Account& player) { Grant(player, box, 1); });
        // The box was granted on the server, and the client learns of it by logging in again.
        LogInAgain();
        // The box itself is counted here. Opening takes that stack away and the prize adds at
        // least one, so the number may not fall: a lone box gives 1 - 1 + 1 = 1.
        int stacks = UserData::dInventoryDatas->Datas.Count();
        PopUp("ZiVuriPopup_Inventory", 5);
        for (const char* button : {"SubTab_2", "RedButton", "Toggle1"}) Push(button);
        // Not every box goes the same way: some ask for a gem in a further popup and some want a
        // confirmation, so both steps depend on what is open.
        if (IsOpen("ZiVuriPopup_RuneAmplifyConvertSelect")) Push("Gem_003/GemButton");
        Push("OkButton");
        if (IsShown("YesButton")) Push("YesButton");
        EXPECT_EQ(AmountOwned(box), 0);
        EXPECT_GE(UserData::dInventoryDatas->Datas.Count(), stacks);
        EXPECT_TRUE(SSSceneManager::GetTopSceneName().starts_with("ZiVuriPopup_Get"));
        SSSceneManager::CloseAllPopUp();
        Seconds(1);
    }
}

TEST_F(Inventory, NoBoxOfGemsIsOpenedWithoutRoomWhichIsOneTapAway) {
    GoHomeWith({{30512, 1}, {30514, 1}});
    // With a limit of 0 even an empty bag has no room, so no gems have to be granted to fill it.
    Tune("c_rune_gems_slot_max", 0);
    for (int box : {30512, 30514}) {
        PopUp("ZiVuriPopup_Inventory", 5);
        UtilFunction::UseFromInventory(UserData::dInventoryDatas->GetDataByItemID(box));
        Seconds(1);
        Push("YesButton");
        EXPECT_TRUE(IsShown("ConvertTab"));
        SSSceneManager::CloseAllPopUp();
        Seconds(1);
    }
}

TEST_F(Inventory, ThePurchaseStopsAtWhatThePlayerCanPay) {
    GoHomeWith({{GEM, 400}});
    auto scrolls = New<ShopData>();
    scrolls->ShopID = 50004;
    PopUp("ZiVuriPopup_ItemBuy", scrolls);
    for (const char* button : {"MaxButton", "PlusButton"}) Tap(button);
    Push("BuyButton");
    // Five scrolls for 350 gems make 70 each. A sixth would bring the cost to 420, more than the
    // 400 owned, so neither MaxButton nor the PlusButton after it may go beyond five.
    EXPECT_EQ(std::pair(AmountOwned(GEM), AmountOwned(900010)), std::pair(50, 5));
    SSSceneManager::CloseAllPopUp();

    PopUp("ZiVuriPopup_ItemBuy", scrolls);
    // The 50 gems left do not pay for even one scroll at 70, so the notice has to come at the
    // smallest amount.
    Push("BuyButton");
    EXPECT_EQ(Text("OpTypedPopup/Text"), "Not enough: Crystals.");
}

TEST_F(Inventory, WhoCannotPayIsLedToTheShopThatSellsTheMoney) {
    GoHomeWith({});
    auto isSelling = [this](const char* tab) { return Get<Toggle>(tab)->IsOn(); };
    auto scrolls = New<ShopData>();
    scrolls->ShopID = 50004;
    PopUp("ZiVuriPopup_ItemBuy", List{scrolls, true, "ZiVuriPopup_BuffEvent"});
    for (const char* button : {"BuyButton", "YesButton"}) Push(button, 2);
    EXPECT_TRUE(IsOpen("ZiVuriScreen_Shop") && isSelling("CrystalTab"));

    // The same lack is now met inside the shop itself: silver is sold for crystals, and the player
    // has none.
    Push("SilverTab", 2);
    for (const char* button : {"Offer_000/BuyButton", "ZiVuriPopup_ItemBuy/BuyButton", "YesButton"})
        Push(button, 2);
    EXPECT_TRUE(isSelling("CrystalTab"));
    EXPECT_EQ(SSSceneManager::GetPopUpCount(), 0);
    // One press must lead home. If the second detour had put another shop on top of the first, the
    // older one would appear here.
    Back();
    EXPECT_EQ(SSSceneManager::GetTopSceneName(), "ZiVuriScreen02");
}

TEST_F(Inventory, TheBackKeyTurnsThePagesOfRewardsAndLosesNoCompletion) {
    GoHome();
    int finished = 0;
    auto finish = CallbackOf<>([&] { ++finished; });
    SSSceneManager::PopUp("ZiVuriPopup_GetItems", List{Rewards(20), "Yours", finish});
    // This press comes while the rewards are still appearing and must be ignored.
    Seconds(0.8f);
    Back();
    Seconds(2);
    EXPECT_TRUE(IsShown("Lower/Reward_011")) << "Not while they appear.";
    Back();
    Seconds(2);
    // A page holds twelve rewards, four above and eight below. Of twenty, 20 - 12 = 8 are left for
    // the second page, so the ninth cell must be hidden.
    EXPECT_TRUE(IsShown("Upper/Reward_003") && IsShown("Lower/Reward_007") && !IsShown("Reward_008"));
    Back();
    EXPECT_FALSE(IsOpen("ZiVuriPopup_GetItems"));

    PopUp("ZiVuriPopup_GetRune",
          List{RewardToShow(StackOf(GEM, 1), nullptr, YOU_HAVE_RECEIVED), true, Value(), finish});
    Back();
    EXPECT_FALSE(IsOpen("ZiVuriPopup_GetRune"));
    SSSceneManager::PopUp(
        "ZiVuriPopup_GetRune",
        List{RewardToShow(StackOf(4242, 1), nullptr, YOU_HAVE_RECEIVED), true, Value(), finish});
    Seconds(2);
    EXPECT_FALSE(IsOpen("ZiVuriPopup_GetRune")) << "There is no such item.";
    // One call for each popup: the pages closed by hand, the gem closed by hand, and the unknown
    // item whose popup closed by itself. Whoever waits for the callback would be stuck if the last
    // one were left out.
    EXPECT_EQ(finished, 3);
    // Lines about the unknown item are expected here, so they are removed from the log.
    std::erase_if(log, [](auto& line) { return line.find("4242") != line.npos; });
}

TEST_F(Inventory, AHeroAmongTheRewardsIsPresentedUnasked) {
    GoHome();
    auto hero = HeroEntry(*UserData::dHeroDatas->GetBeginData(), 1);
    PopUp("ZiVuriPopup_GetItems", List{Rewards(2), "Yours", Value(), hero, true});
    // No button is pushed up to here: the reward popup has to bring up the hero by itself.
    Until([&] { return IsShown("ZiVuriPopup_GetHeroEffect/CloseButton"); });
    Push("ZiVuriPopup_GetHeroEffect/CloseButton");
    EXPECT_EQ(SSSceneManager::GetPopUpCount(), 0);
}

TEST_F(Inventory, ARareHeroWaitsForATouchAndACommonOneDoesNot) {
    GoHome();
    auto heroes = New<HeroDatas>();
    // Picks one hero of each grade: the count must be 0 while looking for three stars and 1 while
    // looking for five, so later matches are skipped. The account needs a hero of both grades.
    for (int stars : {3, 5})
        for (auto& [serial, hero] : UserData::dHeroDatas->Datas)
            if (hero->StarGrade == stars && heroes->Datas.Count() == (stars == 5))
                heroes->Datas.Set(serial, hero);
    SSSceneManager::AddScreen("ZiVuriScreen_GetHero", List{heroes, -1});
    Seconds(4);
    EXPECT_TRUE(IsShown("HeroName"));
    Push("NextButton");
    Seconds(4);
    EXPECT_FALSE(IsShown("HeroName"));
    Push("NextButton");
    Push("NextButton");
    EXPECT_TRUE(IsShown("Hero_001") && !IsShown("GachaButton")) << "A mix cannot be drawn again.";
}

TEST_F(Inventory, SpiritsThatChangePlacesAreAllSaved) {
    GoHome();
    auto& chosen = *UserData::sTempHeroDrawChoiceSpiritGachaData;
    chosen.SetNewHeroIDStr("1401~1402~1101~1103~1305");
    SpiritChoice choice(4, 4);
    EXPECT_EQ(choice.Current(), 4) << "The empty place, whichever was tapped.";
    // None of these may fill place 4. 1101 is among the chosen already, and the other two do not
    // fit there.
    for (int unfit : {1101, 1404, 1102}) choice.Put(unfit);
    EXPECT_FALSE(choice.IsComplete());
    // The order counts: 1201 goes into place 1 before 1101 is offered to place 4, which had
    // refused it. In the end 1402 has made way for 1404, and 1201 is new.
    for (auto [slot, hero] : {std::pair{1, 1201}, {4, 1101}, {0, 1404}}) {
        choice.MoveTo(slot);
        choice.Put(hero);
    }
    ASSERT_TRUE(choice.IsComplete());
    choice.Save();
    auto saved = chosen.GetHeroIDListAll();
    // Sorted because only the set of six matters here, not which place each one has.
    std::ranges::sort(saved);
    EXPECT_EQ(saved, (std::vector{1101, 1103, 1201, 1305, 1401, 1404}));
    EXPECT_EQ(UserPrefs::PreGetString(CHOSEN_SPIRITS_KEY), chosen.strHeroIDList);
}

TEST_F(Inventory, GemsAreFilteredAndTurnedWithTheEmptyCellsBehindAndTheFilterIsKept) {
    GoHomeWith({{3110101}, {3150101}, {3130201}, {3250101}});
    SceneTexts::Add("scenes/Gems", {"Gems.xml", R"(<scene name="Gems" controller="MenuScene">
        <use kit="InvenItemList" name="List" list="PASS" efxCashRune="1" RuneWorkType="Cash_rune_amplify" emptySlotCount="6" at="center">
          <use kit="RoundButton" name="OrderButton" at="bottom" click="OnClickOrderHandler"/>
        </use>
        <use kit="SelectModeCard" name="Mode" at="left" active="false"/>
        <use kit="SlotTowerRewardCard" name="Floor" at="top" size="400,76"/></scene>)"});
    // Rebuilds the list before reading it, so the answer follows the bags and the filter of the
    // moment.
    auto shown = [&] {
        Get<InvenItemList>("List")->MakeInvenList();
        std::vector<int> ids;
        for (auto& item : Get<InvenItemList>("List")->listHeroShow) ids.push_back(item->ItemID);
        return ids;
    };
    PopUp("Gems");
    // Four gems were granted but three are listed: the settings in the scene leave out 3250101.
    // The three rows are filled up to six cells, which is why InvenItem_005 exists and is empty.
    EXPECT_EQ(shown(), (std::vector{3150101, 3130201, 3110101}));
    Push("OrderButton");
    EXPECT_EQ(Get<SlotItemCard>("InvenItem_000")->itemShowData->ItemID, 3110101);
    EXPECT_TRUE(IsShown("InvenItem_005/Empty"));
    // Starts from the current filter and changes one field, so the order just turned by the button
    // is kept.
    auto filter = Get<InvenItemList>("List")->SelectFilter();
    filter.nClass = 1;
    Get<InvenItemList>("List")->SetFilter(filter);
    SSSceneManager::CloseAllPopUp();
    PopUp("Gems");
    // The popup was built anew, yet 3130201 is still filtered out and the smaller ID still comes
    // first, so both the filter and the order were stored.
    EXPECT_EQ(shown(), (std::vector{3110101, 3150101}));

    auto mode = Find("Gems")->FindIn<SelectModeCard>();
    // The card is inactive in the scene and gets its data before it is switched on, so it never
    // appears without any.
    mode->itemShowData = {2, true, {}};
    mode->GetObject().SetActive(true);
    Get<SlotTowerRewardCard>("Floor")->SetCardData("Floor 10", GEM, 50, true);
    Frames(2);
    EXPECT_EQ(Text("Mode/Name"), "Hard");
    EXPECT_TRUE(IsShown("Floor/Complete") && !IsShown("Floor/RewardButton"));
}

}  // namespace
