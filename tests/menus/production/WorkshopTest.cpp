/*
 * Tests the workshop, where runes, gems, heroes and other materials are turned into something
 * better. A test prepares the server's account, opens the screen, picks a category, recipe or set,
 * fills the places by hand or with the auto button, and lets Produce carry it through. What is
 * left is then read from the client's stores. Loose runes and gems are removed first where a test
 * counts them, so that only the granted ones can be used. The last test sends its packets without
 * the screen, to see that the server refuses wrong materials by itself.
 */
#include "data/ResManagerMessage.h"
#include "data/item/ItemID.h"
#include "data/item/runes/DataItem_Item_Choice_MainOp.h"
#include "engine/base/Format.h"
#include "engine/screen/controls/Button.h"
#include "framework/scenes/SSSceneManager.h"
#include "menus/shared/Prices.h"
#include "menus/shared/cells/SlotItemCard.h"
#include "net/requests/shop/Production.h"
#include "sandbox/hero/Heroes.h"
#include "sandbox/item/Grant.h"
#include "sandbox/item/Pay.h"
#include "sandbox/item/Runes.h"
#include "sandbox/world/Now.h"
#include "state/Defaults.h"
#include "state/hero/HeroStore.h"
#include "state/item/ItemStore.h"
#include "state/shop/ProductionData.h"
#include "state/shop/ShopStore.h"
#include "tests/menus/adventure/AdventureTest.h"

namespace {

constexpr int OLD_OAK = 30102, SEAL = 600007, ROYAL_SUMMONS = 30507;

class Workshop : public AdventureTest {
protected:
    // The preparation is handed on to GoHome, so the screen opens on an account that already holds
    // what the test needs.
    void Open(const OnAccount& prepare = {}) {
        GoHome("advanced", prepare);
        Push("ProductionButton");
    }
    void ChooseFirstSet() {
        for (const char* button : {"SetButton", "Toggle0", "OkButton"}) Push(button);
    }
    /// Until the screen is on top again.
    void Produce() {
        // Takes the order through to the end. It may raise any number of questions, all answered
        // with yes, before the OK button leads to the popup with the result.
        Push("ProductionButton");
        while (IsOpen("OpTypedPopup")) Push("YesButton");
        Push("OkButton");
        EXPECT_TRUE(IsOpen("ZiVuriPopup_GetRune"));
        // One press of Back may not be enough, so it is repeated while popups remain. The limit of
        // four keeps a popup that will not close from holding the test forever.
        for (int i = 0; i < 4 && SSSceneManager::GetPopUpCount() > 0; ++i) {
            Back();
            Seconds(2);
        }
    }
    bool CanProduce() { return Get<Button>("ProductionButton")->IsInteractable(); }

    static void DropLooseRunesAndGems(Account& player) {
        // Serials are gathered first and removed afterwards, because removing from the container
        // while walking through it could upset the walk. Runes and gems are known by a set index
        // above 0.
        std::vector<int> serials;
        for (auto& [serial, stack] : Stacks(player))
            if (NeedRow<DataItem_Item>(stack->ItemID).setIndex > 0) serials.push_back(serial);
        for (int serial : serials) Stacks(player).Remove(serial);
    }
    static std::vector<Ptr<InventoryData>> RunesAndGems() {
        std::vector<Ptr<InventoryData>> held;
        // The client's counterpart, by the same set index. Stacks with nothing left and stacks
        // without a row are passed over, so the size of the result can be used as a count.
        for (auto& [serial, stack] : UserData::dInventoryDatas->Datas)
            if (stack->Amount > 0 && stack->itemBaseData && stack->itemBaseData->excelData.setIndex > 0)
                held.push_back(stack);
        return held;
    }
};

TEST_F(Workshop, ThreeRunesMakeABetterOneAndWhatIsLockedOrTooSmallIsSpared) {
    Open([](Account& player) {
        DropLooseRunesAndGems(player);
        // Three runes of three stars are fit to be used. The one of two stars is too small and the
        // last one, which gets its lock through the serial that Grant returns, must not be taken.
        for (int set : {1, 2, 3}) Grant(player, RuneItemID(3, 1, set, 0));
        Grant(player, RuneItemID(2, 1, 1, 4));
        Stacks(player)[Grant(player, RuneItemID(3, 2, 1, 0)).Item()->ISN]->sRuneData->RuneLock = 1;
    });
    int silver = AmountOwned(_tagITEMID::SILVER), oak = AmountOwned(OLD_OAK);
    ChooseFirstSet();
    // The first tap shows what the rune is, the second places it and the third takes it away
    // again.
    Push("InvenItem_000");
    EXPECT_TRUE(IsShown("RuneInfo") && !IsShown("Place_0/Placed"));
    Push("InvenItem_000");
    EXPECT_TRUE(IsShown("Place_0/Placed") && IsShown("InvenItem_000/Check"));
    Push("InvenItem_000");
    EXPECT_FALSE(IsShown("Place_0/Placed") || CanProduce());
    Push("AutoButton");
    Produce();

    auto held = RunesAndGems();
    // Five were granted, three are used up and one is made, which leaves three. The test stops
    // here otherwise, since the greatest of an empty list cannot be taken.
    ASSERT_EQ(held.size(), 3u);
    // The new rune is found by the highest serial, as it was added last.
    auto made = std::ranges::max(held, {}, &InventoryData::ISN);
    EXPECT_EQ(made->itemBaseData->excelData.setIndex, 1);
    EXPECT_GE(made->itemBaseData->excelData.star, 5);
    EXPECT_EQ(made->sRuneData->RuneRarity, 2);
    EXPECT_EQ(AmountOwned(_tagITEMID::SILVER), silver - 20000);
    EXPECT_EQ(AmountOwned(OLD_OAK), oak - 5);
    EXPECT_FALSE(IsShown("Place_0/Placed") || CanProduce());
    ExpectFreshLoginAgrees();
}

TEST_F(Workshop, FillTakesTheLeastHoweverTheListIsOrdered) {
    Open([](Account& player) {
        DropLooseRunesAndGems(player);
        Grant(player, RuneItemID(6, 1, 1, 4), 3);
        Grant(player, RuneItemID(4, 1, 1, 0));
        Grant(player, RuneItemID(3, 1, 1, 0), 2);
        // The while does the work of an if as well: stacks with another ID are left at once, and
        // the four-star rune is raised until it reaches level 6. It must still be given up before
        // the six-star runes that nobody has raised.
        for (auto& [serial, stack] : Stacks(player))
            while (stack->ItemID == RuneItemID(4, 1, 1, 0) && stack->sRuneData->RuneLevel < 6)
                RaiseRune(Dice(player), *stack->sRuneData);
    });
    ChooseFirstSet();
    // With the best on top, a fill that simply went down the list would take the six-star runes.
    // All three of them must be left at the end, so the fill has to take the two of three stars
    // and the one of four.
    Push("RuneList/OrderButton");  // the best first
    EXPECT_EQ(Get<SlotItemCard>("InvenItem_000")->itemShowData->ItemID, RuneItemID(6, 1, 1, 4));
    Push("AutoButton");
    Produce();
    EXPECT_EQ(std::ranges::count(RunesAndGems(), RuneItemID(6, 1, 1, 4), &InventoryData::ItemID), 3);
}

TEST_F(Workshop, ARuneIsMadeToOrderOnceAMonth) {
    // The workshop is opened anew for each slot, because the order can be given only once a month
    // and the second round needs it unused.
    for (int slot : {1, 2}) {
        SCOPED_TRACE(slot);
        Open([](Account& player) {
            DropLooseRunesAndGems(player);
            Grant(player, RuneItemID(5, 0, 1, 2), 8);
        });
        Push("Recipe_003");
        ChooseFirstSet();
        Push(Format("ZiVuriPopup_SelectRuneSlot/Slot{0}", slot));
        for (const char* button :
             {"ZiVuriPopup_SelectRuneSlot/OkButton", "Toggle1", "OkButton", "AutoButton"})
            Push(button);
        Produce();
        auto held = RunesAndGems();
        // All eight granted runes go into the order, so the one that is made is the only one left.
        ASSERT_EQ(held.size(), 1u);
        EXPECT_EQ(held[0]->ItemID, RuneItemID(6, slot, 1, 4));
        // Where a slot has only one main option, the player chooses the one before the rune's name.
        auto mainOptions = DataItem_Item_Choice_MainOp::Instance()->GetResources(slot);
        // Used both as a yes or no and as an index. Toggle1 picks the second entry of the
        // question, so with several main options entry 1 is expected, and with a single one entry
        // 0.
        bool choosesMain = mainOptions.size() > 1;
        EXPECT_EQ(held[0]->sRuneData->RuneMainOptionID,
                  mainOptions.at(choosesMain)->excelData.upgrade_op_id + 6);
        // Without a choice of main option, the same toggle picks the option before the name. That
        // one is then set, and otherwise it is empty.
        EXPECT_EQ(held[0]->sRuneData->sRuneSubOptionData->OptionID > 0, !choosesMain);
    }
    EXPECT_TRUE(IsShown("SoldOut"));
    EXPECT_EQ(Text("Recipe_003/Period"), "Left this month: 0/1");
    ExpectFreshLoginAgrees();

    // No month has more than 31 days, so this leads into a new one from any date.
    constexpr int64_t A_MONTH = 31 * 86400;
    PassTime(A_MONTH);
    LogInAgain();
    // Every record has to be back at zero, apart from the one that is exempt by its index.
    for (auto& [index, period] : UserData::dProductionRecordDatas->Datas)
        EXPECT_TRUE(index == _tagDEFAULT::PRODUCTION_LATENT_ITEM || period->nAmount == 0) << index;
}

TEST_F(Workshop, OneStackOfGemsFillsSeveralPlaces) {
    constexpr int COMMON_GEM = 3110101;
    Open([](Account& player) {
        DropLooseRunesAndGems(player);
        Grant(player, COMMON_GEM, 4);
    });
    Push("Category_001");
    ChooseFirstSet();
    Push("AutoButton");
    // The stack is a single card, and the number behind the minus tells how many of its gems lie
    // in places.
    EXPECT_NE(Text("InvenItem_000/Count").find("-3"), std::string::npos);
    Push("Place_1/Placed");
    EXPECT_NE(Text("InvenItem_000/Count").find("-2"), std::string::npos);
    // The first tap shows the gem and the second puts it into the place just emptied, so three are
    // used again and one of four remains.
    Push("InvenItem_000");
    Push("InvenItem_000");
    Produce();
    EXPECT_EQ(AmountOwned(COMMON_GEM), 1);
    auto made = std::ranges::max(RunesAndGems(), {}, &InventoryData::ItemID);
    // Dropping the last two digits leaves the kind and grade: 3120101 / 100 is 31201, while the
    // common gem left over would give 31101.
    EXPECT_EQ(made->ItemID / 100, 31201);
    EXPECT_GT(made->itemBaseData->excelData.system_efx_param1, 0);
    ExpectFreshLoginAgrees();
}

TEST_F(Workshop, FillGivesNoGemThatIsAsGoodAsTheOneThatIsMade) {
    constexpr int COMMON = 3110101, FINE = 3120101, RARE = 3130101, MATERIALS_MISSING = 20651;
    Open([](Account& player) {
        DropLooseRunesAndGems(player);
        // Three places need filling, but only the common gem is of less worth than what is made.
        // The fill therefore stops after one place and says that materials are missing.
        Grant(player, {{COMMON, 1}, {FINE, 1}, {RARE, 2}});
    });
    Push("Category_001");
    ChooseFirstSet();
    Push("AutoButton");
    EXPECT_EQ(Toast(), ResManagerMessage::GetMsg(MATERIALS_MISSING));
    EXPECT_TRUE(IsShown("Place_0/Placed"));
    EXPECT_FALSE(IsShown("Place_1/Placed"));

    // The card of the rare gems is looked up by item, since the order of the list is not assumed.
    // Its two gems and the common one already placed make up the three.
    for (int entry = 0; entry < 3; ++entry)
        if (std::string card = "InvenItem_00" + std::to_string(entry);
            Get<SlotItemCard>(card)->itemShowData->ItemID == RARE)
            for (int tap = 0; tap < 4; ++tap) Push(card);
    Produce();
    EXPECT_EQ(AmountOwned(RARE), 0) << "who wants to may give them";
}

TEST_F(Workshop, HeroesOfFiveElementsBringASummonsAndThoseWhoAreNeededStay) {
    Open([](Account& player) {
        // Whoever is at home gets locked and whoever is away on a request stays unlocked, so both
        // reasons for sparing a hero are present. Only the five granted next, 1106 to 1506 in
        // steps of 100, are free to go.
        for (auto& [serial, hero] : Heroes(player)) hero->Lock = !hero->RequestMissionStatus;
        for (int element = 1; element <= 5; ++element) GrantHero(player, 1006 + element * 100);
    });
    int heroes = UserData::dHeroDatas->Datas.Count(), summons = AmountOwned(ROYAL_SUMMONS);
    Push("Category_003");
    Push("AutoButton");
    // A tap on a placed hero removes him, and with one place empty nothing can be made.
    Push("Place_2/Hero");
    EXPECT_FALSE(CanProduce());
    Push("AutoButton");
    Hold("HeroItem_000", 1);
    // Checked before each press of the lock: the party is complete at first, and no longer so once
    // its member is locked. The second press unlocks him, and the auto button after closing puts
    // him back.
    for (int tap = 0; tap < 2; ++tap) {
        EXPECT_EQ(CanProduce(), tap == 0);
        Push("ZiVuriPopup_HeroInfo_Detail01/LockButton");
    }
    Push("CloseButton");
    Push("AutoButton");
    Produce();
    EXPECT_EQ(UserData::dHeroDatas->Datas.Count(), heroes - 5);
    EXPECT_EQ(AmountOwned(ROYAL_SUMMONS), summons + 1);
    // With the five gone nobody suitable is left, so the place still shows what it wants.
    Push("AutoButton");
    EXPECT_TRUE(IsShown("Place_0/Wanted"));
    ExpectFreshLoginAgrees();
}

TEST_F(Workshop, SealsAreMadeAnewOnlyWhenThePlayerSaysSo) {
    Open();
    int seals = AmountOwned(SEAL);
    EXPECT_TRUE(IsShown("Category_002/Dot"));
    Push("Category_002");
    Push("YesButton");
    EXPECT_FALSE(IsShown("Category_002/Dot"));
    Produce();
    // The second seal is made by hand, because Produce would close the very popup that is looked
    // at here. Together the two account for the gain of two.
    for (const char* button : {"ProductionButton", "OkButton"}) Push(button);
    EXPECT_TRUE(IsShown("Holdings/Sizes/Small"));
    EXPECT_FALSE(IsShown("Holdings/Sizes/Middle"));  // materials have three sizes, a seal has one
    Push("ZiVuriPopup_GetRune/CloseButton");
    EXPECT_EQ(AmountOwned(SEAL), seals + 2);

    PassTime(A_WEEK);
    for (Seconds(2); SSSceneManager::GetPopUpCount() > 0; ClosePopups()) continue;  // the new day greets
    // The question comes on entering the category, so the test leaves and enters again each time.
    // With no, the offer stays sold out; with yes, both pieces are on offer again.
    Push("Category_000");
    Push("Category_002");
    Push("NoButton");
    EXPECT_TRUE(IsShown("SoldOut"));
    Push("Category_000");
    Push("Category_002");
    Push("YesButton");
    EXPECT_EQ(Text("Recipe_000/Period"), "Left this week: 2/2");
}

TEST_F(Workshop, AMissingMaterialLeadsToTheShop) {
    // Pays away all the oak but three, two short of the five that the recipe takes.
    Open([](Account& player) { Pay(player, OLD_OAK, AmountOf(player, OLD_OAK) - 3); });
    ChooseFirstSet();
    EXPECT_EQ(Text("Fixed_0/Owned"), "<color=#FF0000>3</color>/5");
    Push("AutoButton");
    Push("ProductionButton");
    EXPECT_TRUE(IsTold(22781));
    Push("YesButton");
    EXPECT_TRUE(IsOpen("ZiVuriScreen_Shop"));
}

TEST_F(Workshop, TheServerChecksWhatItIsGiven) {
    // Filled inside the preparation and read by the table below, so the table can be built only
    // after the login.
    std::vector<int> runes;
    LogIn("advanced", [&](Account& player) {
        for (int stars : {3, 3, 3, 2}) runes.push_back(Grant(player, RuneItemID(stars, 1, 1, 0)).Item()->ISN);
    });
    // The packet with recipe 11000, set 1, slot 0 and three different three-star runes is the
    // pattern from which most cases depart in one point. Places not named are zero.
    const struct {
        const char* why;
        int recipe, set, slot;
        std::array<int, 8> materials;
    } WRONG[] = {
        {"too few", 11000, 1, 0, {runes[0], runes[1]}},
        {"one twice", 11000, 1, 0, {runes[0], runes[1], runes[1]}},
        {"too small", 11000, 1, 0, {runes[0], runes[1], runes[3]}},
        {"no set", 11000, 0, 0, {runes[0], runes[1], runes[2]}},
        {"a set that is another star", 11000, 1001, 0, {runes[0], runes[1], runes[2]}},
        {"a slot that is not offered", 11000, 1, 2, {runes[0], runes[1], runes[2]}},
        {"silver for gems", 21000, 1, 0, {_tagITEMID::SILVER, _tagITEMID::SILVER, _tagITEMID::SILVER}},
        {"the defender", 43000, 0, 0, {UserData::dHeroDatas->GetBeginData()->HSN}},
    };
    for (auto& one : WRONG) {
        auto materials = New<ProductionMaterialData>();
        materials->aMaterial = one.materials;
        NetworkManager::SendPacket_ItemProduction(one.recipe, materials, one.set, one.slot, 0);
        EXPECT_FALSE(AwaitReply()) << one.why;
        // Clears what the refusal may have opened before the next packet goes out.
        SSSceneManager::CloseAllPopUp();
        Seconds(1.5f);
    }
    ExpectFreshLoginAgrees();
}

}  // namespace
