/*
 * Checks the season pass and the Tower Pack, whose rewards lie on a free and a paid track. The
 * page tests set experience, quests or purchases on the server, open the page and claim by its
 * buttons, then send the same requests directly where they must be refused. The tests of
 * AfterItsEnd claim little or nothing: they move the clock over the end of a season or month and
 * add up the letters that bring what was ready.
 */
#include "data/item/ItemID.h"
#include "engine/base/Format.h"
#include "engine/screen/controls/Button.h"
#include "framework/time/ServerTime.h"
#include "menus/shared/Prices.h"
#include "net/requests/event/EventGames.h"
#include "net/requests/quest/QuestRewards.h"
#include "net/requests/shop/ShopRequests.h"
#include "sandbox/account/Days.h"
#include "sandbox/account/Mailbox.h"
#include "sandbox/event/EventValues.h"
#include "sandbox/shop/Shop.h"
#include "sandbox/world/EventCalendar.h"
#include "sandbox/world/Now.h"
#include "state/event/EventStore.h"
#include "state/shop/ShopData.h"
#include "tests/menus/events/EventPagesTest.h"
#include "util/event/Packs.h"

namespace {

using SeasonPassPage = EventPagesTest;
using TowerPackPage = EventPagesTest;
using SeasonPassRules::Track;

TEST_F(SeasonPassPage, EachTrackPaysItsLowestLevelWhichAloneHasAButton) {
    GoHome();
    Push("PassButton");
    // Gathers the cells from 2 to 7 whose button shows on that track. The result is a list, so a
    // second button on the same track would be noticed, too.
    auto cellsWithButton = [&](const std::string& track) {
        std::vector<int> cells;
        for (int cell = 2; cell < 8; ++cell)
            if (IsShown(Format("Level_{0:000}/{1}/ReceiveButton", cell, track))) cells.push_back(cell);
        return cells;
    };
    // Cells count from 0 and levels from 1: level 5 is Level_004. Level 6 waits without a button
    // until level 5 is taken.
    EXPECT_EQ(cellsWithButton("Normal"), std::vector{4}) << "levels 5 and 6 wait";
    EXPECT_EQ(cellsWithButton("Special"), std::vector{3}) << "levels 4 to 6 wait";
    int coins = AmountOwned(_tagITEMID::COSTUME_COIN), crystals = AmountOwned(_tagITEMID::GEM);
    Claim("Level_004/Normal/ReceiveButton");
    EXPECT_EQ(AmountOwned(_tagITEMID::COSTUME_COIN), coins + 100);
    EXPECT_TRUE(IsShown("Level_004/Normal/Taken"));
    Claim("Level_005/Normal/ReceiveButton");
    EXPECT_EQ(cellsWithButton("Normal"), std::vector<int>()) << "the seventh level is not reached";
    Claim("Level_003/Special/ReceiveButton");
    EXPECT_EQ(cellsWithButton("Special"), std::vector{4});
    EXPECT_EQ(AmountOwned(_tagITEMID::GEM), crystals + 50);
    // Both waiting rewards of this track are taken, so the server has nothing left to give.
    NetworkManager::SendPacket_EventTarrowPassReward(Track::NORMAL);
    EXPECT_FALSE(AwaitReply());
    ExpectFreshLoginAgrees();
}

TEST_F(SeasonPassPage, TheSecondTrackNeedsTheTicket) {
    // Enough for level 1, so the lock is what keeps the reward of the second track back.
    GoHome("new", [](Account& player) { SeasonPass(player).nGetTarrowPassExp = 100; });
    PopUp("ZiVuriPopup_TarrowPass");
    EXPECT_EQ(Text("LevelPanel/Level"), "Lv.1");
    EXPECT_TRUE(IsShown("Level_000/Special/Lock") && !IsShown("Level_000/Special/ReceiveButton"));
    NetworkManager::SendPacket_EventTarrowPassReward(Track::SPECIAL);
    EXPECT_FALSE(AwaitReply());
}

TEST_F(SeasonPassPage, BoughtExperienceLeadsToTheLastLevelWhereQuestsRest) {
    GoHome("advanced", [](Account& player) { SeasonPass(player).nGetTarrowPassExp = 2750; });
    int crystals = AmountOwned(_tagITEMID::GEM);
    Push("PassButton");
    EXPECT_TRUE(IsShown("SeasonTab/Dot"));
    // MaxButton picks as many as the way to the last level takes, here three at 60 crystals.
    PushAll({"BuyExpButton", "MaxButton", "ZiVuriPopup_ItemBuy/BuyButton"});
    EXPECT_EQ(AmountOwned(_tagITEMID::GEM), crystals - 3 * 60);
    Back();  // the popup of the purchase
    Seconds(2);
    EXPECT_EQ(Text("LevelUp/NewLevel"), "30");
    Push("LevelUp/OkButton");
    EXPECT_EQ(Text("LevelPanel/Exp"), "Max");
    // At the last level experience has no more use, so the tab stops pointing to quests and both
    // buttons go dead.
    EXPECT_FALSE(IsShown("SeasonTab/Dot"));
    for (auto* button : {"BuyExpButton", "Daily/BonusButton"})
        EXPECT_FALSE(Get<Button>(button)->IsInteractable());
    ExpectFreshLoginAgrees();
}

TEST_F(SeasonPassPage, AChainMovesOnAndAWholeWeekHasItsReward) {
    GoHome("advanced", [](Account& player) {
        // A start seven days ago opens the second week and leaves the third locked.
        StartEvent(player, _tagGMEVENT_TYPE::EVENTPAGE_TARROW_PASS).nStartDate = Now() - 7 * DAY;
        // Three quests of the week are done and claimed, while the fourth is done but still to be
        // claimed. It alone holds back the reward of the whole week.
        for (int quest : {730421, 730422, 730423}) Reach(player, quest, 1000, 1);
        Reach(player, 730424, 5);
        SeasonPass(player).nGetTarrowPassExp = 600;
    });
    Push("PassButton");
    Push("SeasonTab");
    Claim("Quest_000/RecieveButton");
    // The next quest of the chain takes the place of the claimed one in the same row.
    EXPECT_EQ(Text("Quest_000/Title"), "Win 90 adventure battles (3/3)");
    EXPECT_EQ(Text("SeasonPage/Progress"), "Completed: 2/12");

    Push("WeeklyTab");
    EXPECT_TRUE(IsShown("Week2/On") && IsShown("Week3/Lock") && !IsShown("Week2/Lock"));
    EXPECT_FALSE(Get<Button>("WholeWeek/BonusButton")->IsInteractable());
    Claim("Quest_003/RecieveButton");
    Claim("WholeWeek/BonusButton");
    // The claimed quests and the whole week add their experience to the 600 from the start.
    EXPECT_EQ(Text("LevelUp/NewLevel"), "7");
    EXPECT_EQ(Text("LevelPanel/Exp"), "80/100");
    ExpectFreshLoginAgrees();
}

TEST_F(SeasonPassPage, SellsWithTheTimeThatIsLeftAndClosesWhenItsSeasonEnds) {
    GoHome();
    Push("PassButton");
    // Read before the clock moves, because the login after the end brings the dates of another
    // season.
    int end = UserData::lGMEventDatas->GetTarrowPassGMEventData()->nEndDate;
    PassTime(end - Now() - AN_HOUR);
    HearGreetings("ZiVuriPopup_TarrowPass");
    // PassTime takes a difference, so the way to a moment is worked out anew from the current
    // time.
    PassTime(end - Now() - 600);
    Push("BuyExpButton");
    EXPECT_TRUE(Text("Product/Desc").ends_with("Time left: 10 min")) << Text("Product/Desc");
    // One second past the end the purchase closes first, then a dialog tells of it, and its button
    // closes the page.
    PassTime(end - Now() + 1);
    Seconds(1);
    EXPECT_FALSE(IsOpen("ZiVuriPopup_ItemBuy")) << "it would sell into the next season";
    HearGreetings("OpTypedPopup");
    Push("OpTypedPopup/OkButton");
    EXPECT_FALSE(IsOpen("ZiVuriPopup_TarrowPass"));
    LogInAgain();
    EXPECT_EQ(UserData::sEventTarrowPassData->nGetTarrowPassExp, 0);
}

TEST_F(TowerPackPage, PaidRewardsAreForBuyers) {
    GoHome();
    PopUp("ZiVuriPopup_EventNotice", List{101, false});
    int crystals = AmountOwned(_tagITEMID::GEM);
    Claim("ReceiveAllButton", "ZiVuriPopup_GetItems");
    EXPECT_FALSE(Get<Button>("ReceiveAllButton")->IsInteractable());
    NetworkManager::SendPacket_QuestReward(730121);
    EXPECT_FALSE(AwaitReply());
    // Neither the free rewards nor the refused request may have brought crystals, which belong to
    // the paid track.
    EXPECT_EQ(AmountOwned(_tagITEMID::GEM), crystals);
    ExpectFreshLoginAgrees();
}

TEST_F(TowerPackPage, ReceiveAllTakesTheLowestTenAndTheMonthEndsIt) {
    GoHome("advanced", [](Account& player) {
        Reach(player, 730101, 95);
        // Writes the purchase straight into the account, since what matters here is the claiming
        // and not the shop.
        auto bought = New<ShopBuyData>();
        bought->nShopID = Packs::TOWER_PRODUCT;
        bought->nBuyAmount = 1;
        bought->nResetTime = Now() + 3600;
        Purchases(player).SetData(bought);
    });
    PopUp("ZiVuriPopup_EventNotice", List{101, false});
    int crystals = AmountOwned(_tagITEMID::GEM);
    Claim("ReceiveAllButton", "ZiVuriPopup_GetItems");  // two free ones were taken before
    // Ten rewards at once: six paid ones from 60 to 110 crystals, and four free ones, as the first
    // two were already taken.
    EXPECT_EQ(AmountOwned(_tagITEMID::GEM), crystals + 60 + 70 + 80 + 90 + 100 + 110);
    EXPECT_EQ(Text("Total1/Count"), "1,440");
    // What is left can be taken singly, and out of order.
    Claim("Threshold_008/PaidButton");
    ExpectFreshLoginAgrees();

    // 32 days are longer than a month, so the reset is passed from whatever day the test starts.
    // Points, purchase and claims must be gone with it.
    PassTime(32 * DAY);
    Seconds(1);
    EXPECT_EQ(Text("Summary/Points"), "0");
    EXPECT_TRUE(IsShown("Threshold_014/Main/Lock") && !IsShown("Threshold_014/Free/Taken"));
}

class AfterItsEnd : public EventPagesTest {
protected:
    /// What the letters with that text bring, by item, to who comes before the end and after it. The clock is
    /// set back in between.
    std::map<int, int> Letters(int end, std::string_view text) {
        // Crosses the end twice. Letters sent again on the second crossing would double the sums.
        for (int moment : {end - AN_HOUR, end + AN_HOUR, end - AN_HOUR, end + AN_HOUR}) {
            PassTime(moment - Now());
            LogInAgain();
        }
        return Letters(text);
    }
    std::map<int, int> Letters(std::string_view text) {
        std::map<int, int> items;
        OnServer([&](Account& player) {
            for (auto& mail : Mails(player))
                if (mail->Context.find(text) != std::string::npos) items[mail->ItemID] += mail->ItemAmount;
        });
        return items;
    }
};

TEST_F(AfterItsEnd, TheSeasonPassSendsWhatWasReady) {
    constexpr int SEASON_SCROLL = 900050;
    LogIn();
    // The five rewards that wait on the two tracks, added up by item. The 100 coins are those that
    // EachTrackPaysItsLowestLevelWhichAloneHasAButton claims by hand.
    EXPECT_EQ(Letters(UserData::lGMEventDatas->GetTarrowPassGMEventData()->nEndDate, "your season pass"),
              (std::map<int, int>{{_tagITEMID::GEM, 80},
                                  {_tagITEMID::SILVER, 5000},
                                  {_tagITEMID::COSTUME_COIN, 100},
                                  {SEASON_SCROLL, 1}}));
}

TEST_F(AfterItsEnd, TheTowerPackSendsItsBuyerWhatWasReady) {
    constexpr int SCROLL = 900010, RUNE_TICKET = 900051, TAKEN = 730121;
    for (bool isBought : {false, true}) {
        // 35 points reach the first three steps, whose paid rewards are 60, 70 and 80 crystals.
        LogIn("advanced", [](Account& player) { Reach(player, 730101, 35); });
        if (isBought) {
            NetworkManager::SendPacket_ItemBuy(Packs::TOWER_PRODUCT, 1);
            ASSERT_TRUE(AwaitReply());
            // The buyer takes the first paid reward by hand, so its 60 crystals must be missing
            // from the letters.
            NetworkManager::SendPacket_QuestReward(TAKEN);
            ASSERT_TRUE(AwaitReply());
        }
        std::map<int, int> rest;
        // Without the purchase the map stays empty: not even the free rewards that were ready are
        // sent.
        if (isBought) rest = {{_tagITEMID::GEM, 70 + 80}, {RUNE_TICKET, 2}, {SCROLL, 2}};
        EXPECT_EQ(Letters(UtilFunction::GetMonthlyInitTime(), "your Tower Pack"), rest);
    }
}

TEST_F(AfterItsEnd, TheTowerPackSendsItInTheVeryFirstSecondOfTheMonth) {
    LogIn("advanced", [](Account& player) { Reach(player, 730101, 15); });
    NetworkManager::SendPacket_ItemBuy(Packs::TOWER_PRODUCT, 1);
    ASSERT_TRUE(AwaitReply());
    int month = UtilFunction::GetMonthlyInitTime();
    // Nothing may come a second before the month, the 60 crystals of the first step in its first
    // second, and no more a day later.
    for (auto [moment, crystals] : {std::pair(month - 1, 0), {month, 60}, {month + A_DAY, 60}}) {
        PassTime(moment - Now());
        // Runs the server's own step directly, so that the check falls on that exact second and
        // needs no login.
        OnServer(CatchUp);
        // An item that no letter brings reads as 0 here, which the first moment relies on.
        EXPECT_EQ(Letters("your Tower Pack")[_tagITEMID::GEM], crystals) << moment - month;
    }
}

}  // namespace
