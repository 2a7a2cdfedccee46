/*
 * Plays the games of the event pages by taps and checks what they leave in the account. A test
 * prepares the player on the server, opens the hub on a tab, taps, waits for the animation to end
 * in a popup and then compares labels, client state and mails. Where a button is dead, the same
 * request is also sent directly, as the server has to refuse it by itself. ExpectFreshLoginAgrees
 * then holds the client's state against what a new login tells. The parameterized tests repeat the
 * main moves over a line that breaks.
 */
#include "data/item/ItemID.h"
#include "engine/base/Format.h"
#include "engine/screen/controls/Button.h"
#include "engine/screen/controls/Toggle.h"
#include "framework/UtilEventManager.h"
#include "framework/overlays/UISceneAnimWaiter.h"
#include "framework/time/ServerTime.h"
#include "menus/shared/Cells.h"
#include "menus/shared/Prices.h"
#include "net/requests/account/DailyData.h"
#include "net/requests/event/EventGames.h"
#include "net/requests/event/StagedGames.h"
#include "sandbox/account/Character.h"
#include "sandbox/account/Mailbox.h"
#include "sandbox/event/games/Games.h"
#include "sandbox/item/Inventory.h"
#include "sandbox/item/Pay.h"
#include "sandbox/world/EventCalendar.h"
#include "sandbox/world/Now.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/account/MailData.h"
#include "state/event/EventSnowData.h"
#include "state/event/EventStates.h"
#include "state/event/EventStore.h"
#include "state/event/EventValueData.h"
#include "state/quest/QuestStore.h"
#include "tests/menus/events/EventPagesTest.h"
#include "util/event/GameRules.h"
#include "util/stage/Seasons.h"

namespace {

using enum _tagEVENT_TYPE;
using GM = _tagGMEVENT_TYPE;

// Holds the ticket items and the steps the games share. The static helpers change a player on the
// server, while the others act on the open page, so preparation belongs before OpenHub or needs a
// new login to be seen.
class MiniGames : public EventPagesTest {
protected:
    static constexpr int KEYS = 731001, SNOWBALLS = 731002, DICE = 731003, TOKENS = 731004;

    /// It rests while the witch's cauldron runs.
    static void RunLuckMachine(Account& player) {
        StopEvent(player, GM::EVENTPAGE_EVENTGACHA_STORY);
        GMEventData& event = StartEvent(player, GM::EVENTPAGE_EVENTGACHA);
        event.nValue1 = event.nValue2 = 1;
        // Draws are paid with the item that the event names here, which is why the tests count
        // TOKENS.
        event.nValue3 = TOKENS;
    }
    static void Leave(Account& player, int item, int amount) {
        // Pays away the surplus, so the player must own at least the amount that is to stay.
        Pay(player, item, AmountOf(player, item) - amount);
    }

    // Appearing is not enough: two more seconds let the popup finish opening before it is pushed.
    void Await(std::string_view path) {
        Until([&] { return IsShown(path); }, 30);
        Seconds(2);
    }
    // Unlike Claim, this waits for the popup, because the animation of a game comes before its
    // prize.
    void TakePrize(const std::string& popup = "ZiVuriPopup_GetRune") {
        Await(popup);
        Push(popup + "/CloseButton");
    }
    // Two taps for the two hunters, with a pause between them so that the second isn't lost to the
    // first one's placing.
    void PlaceHunters() {
        Tap("PlaceButton");
        Seconds(0.6f);
        Tap("PlaceButton");
    }
    bool CanPress(std::string_view path) { return Get<Button>(path)->IsInteractable(); }
    // A refusal also opens a dialog. It has to be closed, or it would cover the page for the steps
    // that follow.
    void ExpectRefusal() {
        EXPECT_FALSE(AwaitReply());
        Seconds(1);
        Push("OpTypedPopup/OkButton");
    }
    // Reads the server's account and not the client's list, and finds the text anywhere in the
    // mail.
    int CountMails(std::string_view text) {
        int count = 0;
        OnServer([&](Account& player) {
            for (auto& mail : Mails(player)) count += mail->Context.find(text) != std::string::npos;
        });
        return count;
    }
};

TEST_F(MiniGames, TheWheelStopsOnItsPrizeAndTurnsThreeTimesADay) {
    GoHome();
    OpenHub(EVENT_ITEMDRAW);
    for (int spin = 0; spin < 3; ++spin) {
        Tap("SpinButton");
        Await("ZiVuriPopup_GetRune");
        auto draw = UserData::sCharacterData->lItemDrawDatas->Datas.at(spin);
        // Draws are numbered from 1 and sectors from 0, so a draw of 3 lights sector 2.
        EXPECT_TRUE(IsShown(Cells::Name("Sector", draw->nValue - 1) + "/Light"));
        Push("ZiVuriPopup_GetRune/CloseButton");
        EXPECT_FALSE(CanPress("SpinButton"));
        // The pause between two spins holds on the server, too. Ten minutes later it is over, and
        // after the third spin it is the limit of the day that keeps the button dead.
        NetworkManager::SendPacket_EventItemDraw();
        ExpectRefusal();
        PassTime(600);
        Seconds(1);
    }
    EXPECT_TRUE(IsShown("Controls/Finished") && !CanPress("SpinButton"));
    ExpectFreshLoginAgrees();
}

TEST_F(MiniGames, TheWheelOfANewDayDoesNotWaitForYesterdaysPause) {
    LogIn();
    // Stops a minute before the daily reset. The 120 seconds after the first spin end a minute
    // into the new day, well within the ten minutes that the test above waits between spins.
    PassTime(UtilFunction::GetDailyInitTime() - Now() - 60);
    for (int day = 0; day < 2; ++day) {
        NetworkManager::SendPacket_EventItemDraw();
        EXPECT_TRUE(AwaitReply());
        PassTime(120);
        LogInAgain();
    }
}

TEST_F(MiniGames, APageThatGoesInTheMiddleOfASpinLetsGoOfTheScreen) {
    GoHome();
    OpenHub(EVENT_ITEMDRAW);
    Push("SpinButton");
    EXPECT_TRUE(UISceneAnimWaiter::IsShowingWaiter());
    // Turning to another tab removes the page while its animation still blocks the screen. A
    // waiter left behind would lock the player out.
    UtilEventManager::hitCheckGameEvent(static_cast<int>(EVENT_LOGIN));
    Seconds(1);
    EXPECT_FALSE(UISceneAnimWaiter::IsShowingWaiter());
    ExpectFreshLoginAgrees();
}

TEST_F(MiniGames, ThreeHappyHoursOpenTheBonus) {
    GoHome();
    // Six hours after the reset slot 0 is over and slot 1 is running.
    PassTime(UtilFunction::GetDailyInitTime() - Now() + 6 * 3600);
    LogInAgain();
    OpenHub(EVENT_HAPPYTIME);
    EXPECT_TRUE(IsShown("Dial/First/Missed") && IsShown("Dial/Second/Now"));
    // Slot 0 is missed, slot 2 has not begun, and the bonus needs three claimed slots.
    for (int slot : {0, 2, HappyTimeData::BONUS}) {
        NetworkManager::SendPacket_EventHappyTime(slot);
        ExpectRefusal();
    }
    for (int slot = 1; slot <= 3; ++slot) {
        EXPECT_FALSE(CanPress("BonusButton"));
        Claim("ClaimButton");
        EXPECT_FALSE(CanPress("ClaimButton"));
        // Slot 3 is claimed 18 hours after the reset. Another six hours would reach the next day
        // and take the bonus away.
        if (slot < 3) PassTime(6 * 3600);
        Seconds(1);
    }
    Claim("BonusButton");
    EXPECT_TRUE(IsShown("Bonus/Taken") && !CanPress("BonusButton"));
    // Three slots and the bonus.
    EXPECT_EQ(CountMails("Happy time"), 4);
    ExpectFreshLoginAgrees();
}

TEST_F(MiniGames, ClicksOnStartOnlyLightTheCauldron) {
    GoHome();
    OpenHub(EVENT_GACHA_WITH_STORY);
    Seconds(2);
    Tap("StartButton");
    std::string pool = Text("Pool/Total");
    // More clicks than the story needs, so the rest fall on the page that follows. An unchanged
    // pool shows that none of them drew a prize.
    ClickOn(60);  // through its story
    EXPECT_TRUE(IsShown("ManyButton"));
    EXPECT_EQ(Text("Pool/Total"), pool);
}

TEST_F(MiniGames, ACapsuleMachineGivesEachPrizeOnce) {
    GoHome("advanced", [](Account& player) { Pay(player, _tagITEMID::GEM, 360); });
    OpenHub(EVENT_CAPSULEMACHINE);
    int silver = AmountOwned(_tagITEMID::SILVER);
    // Prizes are drawn without being put back, so five draws empty the machine and the silver adds
    // up to the same sum in whatever order they come.
    for (int draw = 0; draw < 5; ++draw) {
        Tap("Machine1/DrawButton");
        TakePrize();
    }
    EXPECT_EQ(AmountOwned(_tagITEMID::SILVER), silver + 50'000);
    EXPECT_TRUE(IsShown("Machine1/Dome/Empty") && !CanPress("Machine1/DrawButton"));
    EXPECT_EQ(Text("Points/Gauge"), "120/100");
    // The points have passed their goal, which opens the second machine. The third stays shut, for
    // the button and for a direct request.
    Tap("Machine2/DrawButton");
    TakePrize();
    EXPECT_FALSE(CanPress("Machine3/DrawButton"));
    NetworkManager::SendPacket_CapsuleMachine(3);
    ExpectRefusal();
    ExpectFreshLoginAgrees();
}

/// All of that turn is drawn, but so many of its last slot.
void DrawAllBut(Account& player, int turn, int left) {
    auto& machine = player.Part<EventGachaData>();
    machine.nFlow = turn;
    // Fills the other slots to their full count and slot 6 up to the given rest, which must not
    // exceed that slot's count.
    for (auto [prize, count] : LuckPool::Of(turn).slots)
        machine.WonIn(turn)->SetData(MakeValue(prize->item_slot, count - (prize->item_slot == 6 ? left : 0)));
}

TEST_F(MiniGames, TheLuckMachineGoesOnWhenAskedOrEmptyAndRefillsItsLastTurn) {
    GoHome("advanced", [](Account& player) {
        RunLuckMachine(player);
        DrawAllBut(player, 4, 20);
    });
    OpenHub(EVENT_GACHA);
    // Round 4 still has 20 prizes, so going on gives them up and is asked about first.
    Push("NextButton");
    Push("OpTypedPopup/YesButton");
    EXPECT_EQ(Text("Pool/Turn"), "Round 5");
    Push("ZiVuriPopup_Event/CloseButton");

    OnServer([](Account& player) { DrawAllBut(player, 5, 3); });
    // The page learns of a change made on the server by logging in again.
    LogInAgain();
    OpenHub(EVENT_GACHA);
    EXPECT_FALSE(CanPress("NextButton"));
    // The button offers what is left when that is less than its usual ten. The third draw empties
    // round 5, and the machine goes on to a full round 6 by itself.
    EXPECT_EQ(Text("ManyButton"), "Draw 3");
    Tap("ManyButton");
    TakePrize("ZiVuriPopup_GetItems");
    EXPECT_EQ(Text("Pool/Turn"), "Round 6");
    EXPECT_EQ(Text("Pool/Total"), "60 of 60 prizes left");
    // 37 tokens less three. After a full draw of ten, 27 are left, as TheGamesOfChanceGiveOnePrize
    // expects.
    EXPECT_EQ(AmountOwned(TOKENS), 34);
    ExpectFreshLoginAgrees();
}

TEST_F(MiniGames, AFullBingoBoardHasPaidEveryLineOnce) {
    // The counter is set far beyond what the pieces ask for, so the whole board can be stamped in
    // one go.
    GoHome("advanced", [](Account& player) { Reach(player, BingoRules::FIRST_QUEST, 999); });
    OpenHub(EVENT_BINGO);
    int silver = AmountOwned(_tagITEMID::SILVER);
    EXPECT_TRUE(IsShown("Next/Also"));
    Claim("AllButton", "ZiVuriPopup_GetItems");
    Seconds(2);
    EXPECT_FALSE(IsShown("Next/Also"));
    // Three silver rewards of 10,000 come with the full board. A line paid twice would show here.
    EXPECT_EQ(AmountOwned(_tagITEMID::SILVER), silver + 3 * 10'000);
    EXPECT_TRUE(IsShown("Field_024/Stamp") && IsShown("Line_011/Stamp") && !CanPress("OneButton"));
    EXPECT_EQ(Text("Pieces/Gauge"), "0/0");
    NetworkManager::SendPacket_EventBingo(false);
    ExpectRefusal();
    ExpectFreshLoginAgrees();
}

TEST_F(MiniGames, DiceRollByThemselvesOverTheFinishUntilNoneIsLeft) {
    GoHome("advanced", [](Account& player) {
        Leave(player, DICE, 3);
        // Near enough to the finish that three rolls take the piece over it, which the lap count
        // confirms.
        player.Part<EventMarbleData>().nNowSlot = 49;
    });
    OpenHub(EVENT_MARBLE);
    Tap("Auto");
    Tap("RollButton");
    EXPECT_EQ(Text("Auto/Count"), "(1/3)");
    Await("ZiVuriPopup_GetItemList");
    Push("ZiVuriPopup_GetItemList/CloseButton");
    EXPECT_EQ(Text("Laps/Count"), "1");
    // With the last die gone the rolling ends by itself and its toggle goes off.
    EXPECT_FALSE(Get<Toggle>("Auto")->IsOn() || CanPress("RollButton"));
    // The piece must stand where the state says it does, not where an animation has left it.
    EXPECT_EQ(Find("Board/Piece")->Position(),
              Find(Cells::Name("Slot", UserData::sEventMarbleData->nNowSlot))->Position());
    ExpectFreshLoginAgrees();
}

TEST_F(MiniGames, WhoLeavesDiceThatRollByThemselvesSeesWhatTheyBrought) {
    GoHome("advanced", [](Account& player) {
        Leave(player, DICE, 20);
        player.Part<EventMarbleData>().nNowSlot = 0;
    });
    OpenHub(EVENT_MARBLE);
    Tap("Auto");
    Tap("RollButton");
    // Four of the twenty dice are rolled when the page is closed in the midst of the run. What
    // they brought is then shown in one list.
    Until([] { return AmountOwned(DICE) == 16; }, 30);
    Seconds(0.5f);
    Push("ZiVuriPopup_Event/CloseButton");
    Await("ZiVuriPopup_GetItemList");
    Push("ZiVuriPopup_GetItemList/CloseButton");
    ExpectFreshLoginAgrees();
}

TEST_F(MiniGames, AnOddRollIsOddAndARefusedOneFreesTheDice) {
    GoHome("advanced", [](Account& player) { player.Part<EventMarbleData>().nNowSlot = 0; });
    OpenHub(EVENT_MARBLE);
    // The three toggles exclude one another, so after these taps Odd alone is left on.
    Tap("Auto");
    Tap("Even");
    Tap("Odd");
    EXPECT_FALSE(Get<Toggle>("Auto")->IsOn() || Get<Toggle>("Even")->IsOn());
    Tap("RollButton");
    TakePrize();
    // The piece started on slot 0, so the parity of its slot is that of the roll.
    EXPECT_EQ(UserData::sEventMarbleData->nNowSlot % 2, 1);

    // The open page doesn't know that the event has stopped, so it still sends the roll. The
    // refusal must free the button and cost no die: 23 of 24 are left after the one good roll.
    OnServer([](Account& player) { StopEvent(player, GM::EVENTPAGE_MARBLE); });
    Tap("RollButton");
    ExpectRefusal();
    EXPECT_TRUE(CanPress("RollButton"));
    EXPECT_EQ(AmountOwned(DICE), 23);
}

TEST_F(MiniGames, SnowballsTravelInOneBatchAndDriveTheBossAway) {
    GoHome("advanced", [](Account& player) {
        Leave(player, SNOWBALLS, 8);
        // Ten points short of 10,000, so the first throw finishes this ladder and the next one has
        // the goal of 12,500.
        player.Part<EventSnowData>().nScore = 9'990;
        player.Part<EventSnowData>().nReward = 4;
    });
    OpenHub(EVENT_SNOW);
    Seconds(1);
    Tap("ThrowButton");
    Tap("ThrowButton");  // the first has ended the ladder
    TakePrize();
    EXPECT_EQ(AmountOwned(SNOWBALLS), 7);
    EXPECT_EQ(Text("Ladder/Goal"), "/ 12,500");

    Tap("PowerButton");
    Tap("ThrowButton");
    // With power on, a throw takes five snowballs: 7 less 5 leaves 2, too few for another, and a
    // dialog says so.
    Tap("ThrowButton");  // it would take ten
    Seconds(2);
    Push("OpTypedPopup/OkButton");
    EXPECT_EQ(Text("Tickets/Text"), "2");
    EXPECT_GE(UserData::sEventSnowData->nScore, 300);
    EXPECT_EQ(Text("Own/Score"), Format("{0:#,0} pts", UserData::sEventSnowData->nTotalScore));
    ExpectFreshLoginAgrees();
}

TEST_F(MiniGames, ASnowballShowsAtOnceWhatRankItHasEarned) {
    GoHome("advanced", [](Account& player) { player.Part<EventSnowData>().nTotalScore = 0; });
    OpenHub(EVENT_SNOW);
    Seconds(1);
    EXPECT_TRUE(IsShown("Own/None"));
    Tap("ThrowButton");
    Seconds(3);
    // The rank appears while the page stays open, with no login in between.
    EXPECT_FALSE(IsShown("Own/None"));
    EXPECT_NE(Text("Own/Rank"), "");
}

TEST_F(MiniGames, TheLastSnowballsCountThoughThePageCloses) {
    GoHome();
    OpenHub(EVENT_SNOW);
    Seconds(1);
    int snowballs = AmountOwned(SNOWBALLS), score = UserData::sEventSnowData->nTotalScore;
    Tap("ThrowButton");
    // Closed right after the throw, the page must still send what was thrown, or both the snowball
    // and its score would be lost.
    Tap("ZiVuriPopup_Event/CloseButton");
    Seconds(2);
    EXPECT_EQ(AmountOwned(SNOWBALLS), snowballs - 1);
    EXPECT_GT(UserData::sEventSnowData->nTotalScore, score);
    ExpectFreshLoginAgrees();
}

TEST_F(MiniGames, TheServerCountsTheDamageItself) {
    LogIn();
    // The client claims 900,000, but the server throws again from the seed: seed 5 reads row 6 of
    // the table. The 4,360 are the score the account had before.
    NetworkManager::SendPacket_EventSnow({.seed = 5, .count = 1, .damage = 900'000}, 10'000);
    EXPECT_TRUE(AwaitReply());
    EXPECT_EQ(UserData::sEventSnowData->nScore, 4'360 + SnowRules::Batch{.seed = 5}.Throw().damage);
}

TEST_F(MiniGames, ANewSnowSeasonMailsTheRankRewardOnce) {
    // Puts the player's score into the season before, so that opening the page has an old season
    // to settle.
    GoHome("advanced", [](Account& player) { --player.Part<EventSnowData>().nSeason; });
    OpenHub(EVENT_SNOW);
    Await("OpTypedPopup");
    Push("OpTypedPopup/OkButton");
    EXPECT_EQ(Text("Ladder/Score"), "0");
    EXPECT_EQ(Text("Own/None"), "Throw a snowball to be ranked.");
    // The page has already settled the season when it opened, so a second request is refused and
    // the three mails stay three.
    NetworkManager::SendPacket_EventSnowReset();
    ExpectRefusal();
    EXPECT_EQ(CountMails("in the snowball fight"), 3);

    // In the last minute of the season the ranking is closed and the page says that it is being
    // counted.
    PassTime(Seasons::ThrowEvent(Now()).end - Now() - 60);
    Seconds(1);
    EXPECT_NE(Text("Ranking/Season").find("is being counted"), std::string::npos);
}

TEST_F(MiniGames, TheRankOfTheLastSnowSeasonIsPaidOnceThoughTheEventIsAway) {
    LogIn("advanced", [](Account& player) { StopEvent(player, GM::EVENTPAGE_SNOW); });
    // The first login after the season sends the three mails. The second, another week later, must
    // not add to them.
    for (int week = 0; week < 2; ++week) {
        PassTime(A_WEEK);
        LogInAgain();
        EXPECT_EQ(CountMails("in the snowball fight"), 3);
    }
    NetworkManager::SendPacket_EventSnowReset();  // as the page does in the next round
    // The request is accepted, but it pays nothing, because the login has already sent the reward.
    EXPECT_TRUE(AwaitReply());
    EXPECT_EQ(CountMails("in the snowball fight"), 3);
}

TEST_F(MiniGames, AHuntGoesOnAfterARestartAndPastItsEventAndPaysOnce) {
    GoHome("advanced", [](Account& player) { Leave(player, KEYS, 25); });
    OpenHub(EVENT_TREASURE_HUNT);
    for (int tap = 0; tap < 3; ++tap) Tap("PlusButton");
    EXPECT_EQ(Text("Stake"), "20");
    Push("StartButton");
    PlaceHunters();
    Seconds(3);
    // Leaves the page between the two halves of the hunt. The login that follows must find the
    // second half still open.
    UtilEventManager::hitCheckGameEvent(static_cast<int>(EVENT_LOGIN));
    Seconds(1);
    ExpectFreshLoginAgrees();

    UtilEventManager::hitCheckGameEvent(static_cast<int>(EVENT_TREASURE_HUNT));
    Seconds(2);
    // 25 keys less the stake of 20. Going on with the hunt takes no second stake.
    EXPECT_EQ(Text("Tickets/Text"), "5");
    EXPECT_TRUE(IsShown("SecondFinds/Find_002") && !IsShown("StartButton"));
    // A hunt that is paid for may be finished after its event has stopped.
    OnServer([](Account& player) { StopEvent(player, GM::EVENTPAGE_TREASURE_HUNT); });
    PlaceHunters();
    TakePrize("ZiVuriPopup_GetItems");
    EXPECT_TRUE(IsShown("StartButton") && !IsShown("SecondFinds/Find_000"));
    // The hunt has been paid out, so its second half can't be asked for again.
    NetworkManager::SendPacket_EventTreasureHunt_2nd(0, 1);
    ExpectRefusal();
    ExpectFreshLoginAgrees();
}

TEST_F(MiniGames, AHuntThatWasLeftComesHomeByMail) {
    LogIn();
    // Sends the first half and leaves the second open. With the event gone, the login two days
    // later closes the hunt and mails its finds.
    NetworkManager::SendPacket_EventTreasureHunt_1st(1, ValueDatas());
    EXPECT_TRUE(AwaitReply());
    OnServer([](Account& player) { StopEvent(player, GM::EVENTPAGE_TREASURE_HUNT); });
    PassTime(2 * DAY);
    LogInAgain();
    EXPECT_EQ(UserData::sEventTreasureHuntData->nAmplification, 0);
    EXPECT_EQ(CountMails("last treasure hunt"), 8);
}

TEST_F(MiniGames, ANewRoundReachesAClientThatStaysLoggedIn) {
    LogIn("advanced", [](Account& player) { DrawAllBut(player, 2, 5); });
    EXPECT_TRUE(UserData::dOnceQuestDatas->GetData(80400));
    // Takes the later of the two ends, so that both the season pass and the board game are over.
    int end = std::max(UserData::lGMEventDatas->GetTarrowPassGMEventData()->nEndDate,
                       UserData::lGMEventDatas->GetData(GM::EVENTPAGE_MARBLE)->nEndDate);
    PassTime(end - Now() + 60);
    // The update alone has to bring the new round, since this client doesn't log in again.
    NetworkManager::SendPacket_DailyDataUpdate();
    AwaitReply();
    EXPECT_EQ(UserData::sEventTarrowPassData->nGetNormalRewardLevel, 0);
    EXPECT_EQ(UserData::sEventMarbleData->nNowSlot, 0);
    EXPECT_FALSE(UserData::dOnceQuestDatas->GetData(80400));
    // So long away, the player is welcomed back; only a login tells of that.
    OnServer([end = UserData::sCharacterData->WelcomBackEventExpireTime](Account& player) {
        Character(player).WelcomBackEventExpireTime = end;
    });
    ExpectFreshLoginAgrees();
}

/// The line breaks during a move: before the server has heard of it (false), or after it has answered.
class MiniGamesOverACutLine : public MiniGames, public testing::WithParamInterface<bool> {
protected:
    // Fills in the moment of the cut from the parameter, so a test body needn't know which of the
    // two cases it is run for.
    void CutDuring(const std::function<void()>& move) { MiniGames::CutDuring(move, GetParam()); }
    void CutDuringTap(const std::string& path) {
        CutDuring([&] { Tap(path); });
    }
    void TurnTo(_tagEVENT_TYPE tab) {
        UtilEventManager::hitCheckGameEvent(static_cast<int>(tab));
        Seconds(2);
    }
};

TEST_P(MiniGamesOverACutLine, TheBoardsGoOnAndTakeTheirTicketsOnce) {
    GoHome("advanced", [](Account& player) { player.Part<EventMarbleData>().nNowSlot = 49; });
    OpenHub(EVENT_TREASURE_HUNT);
    Push("StartButton");
    CutDuring([&] { PlaceHunters(); });
    // The page has to recover by itself: the second placing waits until its button works again.
    Until([&] { return CanPress("PlaceButton"); }, 30);
    CutDuring([&] { PlaceHunters(); });
    TakePrize("ZiVuriPopup_GetItems");
    EXPECT_EQ(AmountOwned(KEYS), 110);
    EXPECT_TRUE(IsShown("StartButton"));

    TurnTo(EVENT_MARBLE);
    CutDuringTap("RollButton");
    TakePrize();
    // One die of 24 is gone although the roll may have reached the server twice.
    EXPECT_EQ(AmountOwned(DICE), 23);
    EXPECT_TRUE(CanPress("RollButton"));

    TurnTo(EVENT_SNOW);
    CutDuringTap("ThrowButton");
    Seconds(3);
    // The second throw shows that the page still works after the cut. Two throws leave 238 of 240.
    Push("ThrowButton");
    EXPECT_EQ(AmountOwned(SNOWBALLS), 238);
    ExpectFreshLoginAgrees();
}

TEST_P(MiniGamesOverACutLine, TheGamesOfChanceGiveOnePrize) {
    GoHome("advanced", RunLuckMachine);
    OpenHub(EVENT_ITEMDRAW);
    CutDuringTap("SpinButton");
    TakePrize();
    // One of the three spins of the day is used up. A move sent again must be answered with the
    // prize it already won and not draw another.
    EXPECT_EQ(UserData::sCharacterData->lItemDrawDatas->GetRemainCount(), 2);

    TurnTo(EVENT_HAPPYTIME);
    CutDuringTap("ClaimButton");
    TakePrize();
    EXPECT_EQ(CountMails("Happy time"), 1);

    TurnTo(EVENT_CAPSULEMACHINE);
    CutDuringTap("Machine1/DrawButton");
    TakePrize();
    EXPECT_EQ(UserData::sCapsuleMachineData->nTotalUseCount, 1);

    TurnTo(EVENT_GACHA);
    CutDuringTap("ManyButton");
    TakePrize("ZiVuriPopup_GetItems");
    EXPECT_EQ(AmountOwned(TOKENS), 27);

    TurnTo(EVENT_BINGO);
    CutDuringTap("OneButton");
    Seconds(3);
    EXPECT_EQ(UserData::sEventBingoData->dPieceDatas->Datas.Count(), 11);
    ExpectFreshLoginAgrees();
}

// Runs the tests above once with the request lost and once with the reply lost.
INSTANTIATE_TEST_SUITE_P(RequestOrReplyLost, MiniGamesOverACutLine, testing::Bool());

TEST_F(MiniGames, AnEventsValueIsKeptWhileItRunsButTheJourneysIsNotThePlayers) {
    LogIn();
    EventValueData value;
    value.nParam2 = 7;
    auto keep = [&](GM event) {
        value.nEventType = static_cast<int>(event);
        NetworkManager::SendPacket_EventValue(value);
    };
    keep(GM::EVENTPAGE_BINGO);
    EXPECT_TRUE(AwaitReply());
    // The same value is sent for another event, and this one the server does not let the player
    // set.
    keep(GM::EVENTPAGE_GROWUP);
    ExpectRefusal();
    ExpectFreshLoginAgrees();
    EXPECT_EQ(UserData::mEventValueDatas->GetData(static_cast<int>(GM::EVENTPAGE_BINGO))->nParam2, 7);
}

}  // namespace
