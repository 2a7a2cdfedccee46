/*
 * Plays the item side of the summon screen with one chosen set, and checks the order of payment,
 * the contents of a ten, the pace of the reveal and the shown rates. OpenWithSet stores the choice
 * and opens the tab, then SummonWith buys and clears the screen, so the tests can read balances
 * between two summons. The reveal is tapped through by hand in one test, and the rates are checked
 * from the tables alone.
 */
#include "data/RowOf.h"
#include "data/item/ItemID.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/settings/UserPrefs.h"
#include "menus/shared/Prices.h"
#include "menus/summon/rates/ItemRates.h"
#include "net/requests/shop/Summons.h"
#include "sandbox/item/Grant.h"
#include "sandbox/item/Inventory.h"
#include "sandbox/item/Pay.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/item/InventoryData.h"
#include "state/item/ItemStore.h"
#include "tests/menus/summon/SummonTest.h"

namespace {

constexpr int GUARD_SET = 2;

class ItemSummon : public SummonTest {
protected:
    void OpenWithSet() {
        // The choice must be stored before the screen opens, so that the screen finds it there.
        UserPrefs::PreSetInt("ItemGacha_Choice_RuneType", GUARD_SET);
        OpenSummon(0, 1);
    }
    void SummonWith(std::string_view button) {
        PushAll({button, "YesButton", "SkipButton"});
        // Popups can follow one another, so it waits and closes until none is left. The first wait
        // comes before the count, as nothing may have opened yet.
        for (Seconds(4); SSSceneManager::GetPopUpCount() > 0; Seconds(4)) Tap("CloseButton");
    }
};

TEST_F(ItemSummon, TheFreeOneGoesBeforeATicketAndThatBeforeCrystals) {
    using namespace _tagITEMID;
    // Pays away all tickets but one: of 5 owned, 4 go. With just one, each way of paying gets its
    // turn in three summons.
    GoHome("advanced",
           [](Account& player) { Pay(player, ITEM_GACHA_TICKET, AmountOf(player, ITEM_GACHA_TICKET) - 1); });
    int crystals = AmountOwned(GEM);
    OpenWithSet();
    struct Left {
        int tickets, crystals;
    };
    // What must be left after each summon: the free one takes nothing, the second the last ticket,
    // the third 50 crystals.
    for (Left left : {Left{1, crystals}, Left{0, crystals}, Left{0, crystals - 50}}) {
        SummonWith("OneButton");
        EXPECT_EQ(AmountOwned(ITEM_GACHA_TICKET), left.tickets);
        EXPECT_EQ(AmountOwned(GEM), left.crystals);
    }
    NetworkManager::SendPacket_ItemGacha(NetworkManager::ITEM_GACHA_DRAW_ID, 1, 0, GUARD_SET, 1);
    EXPECT_FALSE(AwaitReply());
    ExpectFreshLoginAgrees();
}

TEST_F(ItemSummon, TenBringTheChosenSetTheSurePrizeAndTheMileageReward) {
    GoHome();
    auto ofSets = [](bool isChosen) {
        int count = 0;
        for (auto& [serial, stack] : UserData::dInventoryDatas->Datas)
            if (int set = RowOf<DataItem_Item>(stack->ItemID)->excelData.setIndex;
                set > 0 && (set == GUARD_SET) == isChosen)
                count += stack->Amount;
        return count;
    };
    int chosen = ofSets(true), others = ofSets(false), tickets = AmountOwned(_tagITEMID::ITEM_GACHA_TICKET);
    OpenWithSet();
    ASSERT_TRUE(IsShown("CeilingButton"));
    SummonWith("ManyButton");
    SummonWith("ManyButton");
    EXPECT_GT(ofSets(true), chosen);
    // Nothing of another set may come in either ten, while the number of tickets is a net one, of
    // all that was spent and won.
    EXPECT_EQ(ofSets(false), others);
    EXPECT_EQ(AmountOwned(_tagITEMID::ITEM_GACHA_TICKET), tickets + 1);
    EXPECT_EQ(Text("Mileage/Left"), "Summons to the next reward: 17");
    EXPECT_FALSE(IsShown("CeilingButton"));
    ExpectFreshLoginAgrees();
}

TEST_F(ItemSummon, ATapIsIgnoredThenFinishesTheRevealThenGoesOn) {
    GoHome();
    OpenWithSet();
    PushAll({"ManyButton"});
    Tap("YesButton");
    Until([&] { return IsShown("Omen"); });
    Until([&] { return IsShown("Prize"); });
    // Comes while the prize is still being shown and must not lead on, so the progress stays at
    // the first of ten.
    Tap("NextButton");
    Seconds(3);
    EXPECT_EQ(Text("Progress"), "1 / 10");
    Tap("NextButton");
    Seconds(0.1f);
    // Falls 0.1 seconds after the tap that led to the second chest. If it led on as well, the
    // progress would read 3 instead of 2.
    Tap("NextButton");  // on the closed chest
    Seconds(4);
    EXPECT_EQ(Text("Progress"), "2 / 10");
}

TEST_F(ItemSummon, TheRatesThatAreReadAddUpToThoseOfTheirLines) {
    LogIn();
    for (auto& line : SummonRules::LinesOf(NetworkManager::ITEM_GACHA_DRAW_ID)) {
        float sum = 0;
        for (auto& rate : ItemRatesOf(line)) sum += rate.percent;
        // Adding many floats leaves small rounding errors, so the sum may differ from the line by
        // 0.001.
        EXPECT_NEAR(sum, line.percent, 0.001f) << line.rate.reward_group;
    }
}

}  // namespace
