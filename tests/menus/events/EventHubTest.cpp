/*
 * Opens the event hub on a wanted page and checks what its tabs, gauges and buttons show and pay.
 * Reach sets a quest's counter and claimed steps on the account before login, and the pages have
 * to derive their rounds, boxes and pages from these. Requests that a button would hold back are
 * sent straight through NetworkManager, and AwaitReply must then report no success. Ends of
 * events, new days and new rounds are reached by moving the clock. Most tests close by comparing
 * the client with a fresh login.
 */
#include <set>

#include "data/gameui/DataGameUI_EventTab.h"
#include "data/item/ItemID.h"
#include "engine/screen/controls/Button.h"
#include "engine/screen/controls/Slider.h"
#include "engine/screen/controls/Toggle.h"
#include "framework/UtilEventManager.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/time/ServerTime.h"
#include "menus/events/SlotEventTab.h"
#include "menus/shared/Prices.h"
#include "net/requests/event/EventGames.h"
#include "net/requests/quest/QuestRewards.h"
#include "sandbox/account/Character.h"
#include "sandbox/world/EventCalendar.h"
#include "sandbox/world/Now.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/event/EventStore.h"
#include "state/event/GMEventData.h"
#include "state/hero/HeroData.h"
#include "state/hero/HeroStore.h"
#include "state/quest/QuestData.h"
#include "state/stage/PreLocalStatus.h"
#include "tests/menus/events/EventPagesTest.h"
#include "util/event/EventCalendar.h"

namespace {

using enum _tagEVENT_TYPE;
using GM = _tagGMEVENT_TYPE;
using EventHub = EventPagesTest;

TEST_F(EventHub, OpensOnceOnTheWantedTabAndNeverOnAnEventThatDoesNotRun) {
    // Without its event the arena has no tab, which the end of this test relies on.
    GoHome("advanced", [](Account& player) { StopEvent(player, GM::EVENTPAGE_ARENA); });
    OpenHub(EVENT_SILVER);
    EXPECT_TRUE(IsShown("Event_silver2"));
    Push("SilverTab");  // it was scrolled into view, and stays on
    // Tapping the tab that is already chosen must not switch it off.
    EXPECT_TRUE(Get<Toggle>("SilverTab")->IsOn());
    EXPECT_FALSE(IsShown("ArenaTab"));

    // Called while the hub is open, so the page has to change in place and the old tab must give
    // up its mark.
    UtilEventManager::hitCheckGameEvent(static_cast<int>(EVENT_TOWER));
    Seconds(1);
    EXPECT_TRUE(IsShown("Event_tower") && !IsShown("Event_silver2"));
    EXPECT_FALSE(Get<Toggle>("SilverTab")->IsOn());
    Push("ZiVuriPopup_Event/CloseButton");

    Push("EventButton");
    // The wish for the tower was spent when it was shown. Opening the hub from the home screen
    // must not return to it.
    EXPECT_FALSE(IsShown("Event_tower"));
    Push("ZiVuriPopup_Event/CloseButton");
    OpenHub(EVENT_ARENA);
    // The wanted arena does not run, so the hub falls back to another page instead of showing an
    // empty one.
    EXPECT_TRUE(IsShown("Event_Login"));
}

TEST_F(EventHub, AChainGoesOnStepByStepAndADoubleTapPaysOnce) {
    // Counts 47 with three steps claimed. Each step takes 10, so the gauge shows 47 - 30 = 17 of
    // 10, and 7 after the fourth.
    GoHome("advanced", [](Account& player) { Reach(player, 80400, 47, 3); });
    OpenHub(EVENT_FAIRYREWARD);
    EXPECT_EQ(Text("Quest_000/Words/Gauge"), "17/10");
    EXPECT_TRUE(IsShown("FairyTab/RedDot"));
    int silver = AmountOwned(_tagITEMID::SILVER);

    // Holds the server's answers back, so that the second request leaves before the client knows
    // that the first was paid.
    line.toClient.isHeld = true;
    Tap("Quest_000/ReceiveButton");
    // Asks for the same step, the fourth of the chain that begins at 80400, without the button,
    // which may already be barred.
    NetworkManager::SendPacket_QuestReward(80403);
    line.toClient.isHeld = false;
    Seconds(2);
    Push("ZiVuriPopup_GetRune/CloseButton");
    EXPECT_EQ(AmountOwned(_tagITEMID::SILVER), silver + 10'000);
    EXPECT_EQ(Text("Quest_000/Words/Gauge"), "7/10");
    EXPECT_EQ(Text("Quest_000/Sub"), "4/20");
    // Only 7 of 10 remain for the fifth step, so there is nothing to claim yet.
    EXPECT_FALSE(Get<Button>("Quest_000/ReceiveButton")->IsInteractable());
    ExpectFreshLoginAgrees();
}

TEST_F(EventHub, ATabNeedsNoKindOfDotAndSaysWhenItsKindIsUnknown) {
    GoHome("advanced", [](Account& player) { Reach(player, 80400, 47, 3); });
    OpenHub(EVENT_FAIRYREWARD);
    // A copy of the row, so the changes below reach the tab through SetTab and leave the table as
    // it was.
    auto row = DataGameUI_EventTab::Instance()->GetResource(static_cast<int>(EVENT_FAIRYREWARD))->excelData;
    row.indicator = "";
    Get<SlotEventTab>("FairyTab")->SetTab(row);
    Frames(2);
    EXPECT_TRUE(IsShown("FairyTab/RedDot"));
    EXPECT_TRUE(log.empty());
    row.indicator = "EventPage_Fairy";
    Get<SlotEventTab>("FairyTab")->SetTab(row);
    // Takes the single line out of the log while counting it, which leaves the log empty again.
    EXPECT_EQ(std::exchange(log, {}).size(), 1u);
}

TEST_F(EventHub, AnEventThatEndsWhileItsPageIsOpenPaysNoMore) {
    GoHome("advanced",
           [](Account& player) { StartEvent(player, GM::EVENTPAGE_FAIRYREWARD).nEndDate = Now() + 600; });
    OpenHub(EVENT_FAIRYREWARD);
    EXPECT_TRUE(Text("Time/Remain").starts_with("<color=#f54b69>"));
    // Goes 100 seconds past the end, which was set 600 seconds after login, while the page stays
    // open.
    PassTime(700);
    Seconds(1);
    EXPECT_NE(Text("Time/Remain").find("Ended"), std::string::npos);
    // The button may still be there, but tapping it must not bring a successful claim.
    Tap("Quest_000/ReceiveButton");
    EXPECT_FALSE(AwaitReply());
    ExpectFreshLoginAgrees();
}

TEST_F(EventHub, APageThatIsOpenAsTheDayTurnsShowsTheNewDay) {
    GoHome("advanced", [](Account& player) {
        Reach(player, 80480, 23, 2);
        // Lets the fairy event end just as the day turns, so one jump in time tests both the boxes
        // and the vanishing tab.
        StartEvent(player, GM::EVENTPAGE_FAIRYREWARD).nEndDate = UtilFunction::GetDailyInitTime();
    });
    OpenHub(EVENT_ARENA);
    EXPECT_EQ(Text("Box/Opened"), "2/4");
    EXPECT_TRUE(IsShown("FairyTab"));
    Push("OpenButton");  // and what it gives is looked at until the next day
    // The time left until the daily reset and one second more, which lands just inside the new
    // day.
    PassTime(UtilFunction::GetDailyInitTime() - Now() + 1);
    Until([&] { return IsShown("ZiVuriPopup_EventNotice"); });
    // The new day brings its greetings over the hub. They have to be gone through before the page
    // beneath can be read.
    HearGreetings("ZiVuriPopup_Event");
    EXPECT_EQ(Text("Box/Opened"), "0/4");
    EXPECT_FALSE(IsShown("FairyTab"));
    ExpectFreshLoginAgrees();
}

TEST_F(EventHub, ANewRoundBeginsFromNothing) {
    GoHome();
    // Four weeks on, the events come round again, and the counters must start at 0 with no step
    // claimed.
    PassTime(28 * DAY);
    LogInAgain();
    OpenHub(EVENT_FAIRYREWARD);
    EXPECT_EQ(Text("Quest_000/Words/Gauge"), "0/10");
    EXPECT_EQ(Text("Quest_000/Sub"), "0/20");
}

TEST_F(EventHub, NoClaimIsForgottenBeforeItsEventEnds) {
    GoHome("advanced");
    std::set<int> events;
    for (auto& quest : DataQuest_Achievement::Instance()->GetResEnumerator()) {
        int type = quest.excelData.event_check;
        auto event = type > 0 ? UserData::lGMEventDatas->GetData(type) : nullptr;
        // Skips quests that belong to no event known to the client, and those that are not of the
        // kind done once.
        if (!event || quest.Type() != _tagQUESTTYPE::ONCE_QUEST) continue;
        auto claim = New<QuestData>();
        claim->QuestIndex = quest.excelData.index;
        // The longest wait that can occur: claimed in the event's first second and asked for at
        // its end. A claim dropped in between could be paid twice.
        claim->CompleteDate = event->nStartDate;
        QuestDatas claims;
        claims.SetData(claim);
        EXPECT_TRUE(claims.GetDataAt(claim->QuestIndex, event->nEndDate)) << claim->QuestIndex;
        events.insert(type);
    }
    // Guards against a loop that skipped everything and so passed without checking anything.
    EXPECT_GT(events.size(), 10);
}

TEST_F(EventHub, MilestonesComeInSets) {
    GoHome("advanced", [](Account& player) {
        // Sixteen steps claimed make four full sets of four. The counter stands beyond the last
        // goal, yet the value shown stops at 1,000,000.
        Reach(player, 80522, 5'000'000, 16);
        Reach(player, 80493, 850'000, 7);
    });
    OpenHub(EVENT_RUNECHRISTMAS);
    EXPECT_EQ(Text("Milestones/Heading"), "Silver spent (rounds done: 4/4)");
    EXPECT_EQ(Text("Milestones/Value"), "1,000,000/1,000,000");
    Push("SilverTab");
    EXPECT_EQ(Text("InAll/Round"), "Silver earned in all (2/3)");
    // With seven claimed, the open step is the fourth of the second set. Claiming it as the eighth
    // completes the set, so the page turns to the third, whose last goal is 1,200,000.
    Claim("InAll/Step_003/ReceiveButton");
    EXPECT_EQ(Text("InAll/Round"), "Silver earned in all (3/3)");
    EXPECT_EQ(Text("InAll/Gauge"), "850,000/1,200,000");
}

TEST_F(EventHub, TheLadderShowsThePageOfItsFirstOpenStep) {
    GoHome("advanced", [](Account& player) {
        StartEvent(player, GM::EVENTPAGE_RUNARTHUR).nValue1 = 9515;
        // With 94 steps claimed, the first open one is 95. Five stand on a page, so it shows 91 to
        // 95, and the open one is in the last slot, Quest_004.
        Reach(player, 89900, 14'400, 94);
    });
    OpenHub(EVENT_RUNARTHUR);
    EXPECT_TRUE(IsShown("Marcher2") && !IsShown("Marcher1") && IsShown("Road/Onward"));
    EXPECT_EQ(Text("Ladder/Quest_000/Title"), "Mile 91");
    Claim("Ladder/Quest_004/ReceiveButton");
    // Claiming step 95 empties the page, and the ladder turns to the one that begins with 96.
    EXPECT_EQ(Text("Ladder/Quest_000/Title"), "Mile 96");
    EXPECT_EQ(Get<Slider>("Road")->GetValue(), 150);
    EXPECT_FALSE(IsShown("Road/Onward"));
}

TEST_F(EventHub, TheArenaHasFourBoxesADay) {
    // Two boxes are opened already, so the two claims below reach the daily limit of four.
    GoHome("advanced", [](Account& player) { Reach(player, 80480, 23, 2); });
    OpenHub(EVENT_ARENA);
    constexpr int CHEST = 30201;
    int chests = AmountOwned(CHEST);
    Claim("OpenButton");
    Claim("OpenButton");
    EXPECT_EQ(Text("Box/Opened"), "4/4");
    EXPECT_FALSE(Get<Button>("OpenButton")->IsInteractable());
    EXPECT_EQ(AmountOwned(CHEST), chests);  // what is in it is given, not the box
    ExpectFreshLoginAgrees();
}

TEST_F(EventHub, JewelBoxesOpenByTensAndSevenJewelsBringTheKnight) {
    GoHome("advanced", [](Account& player) {
        for (int quest : {80392, 80393, 80395}) Reach(player, quest, 5, 1);
        Reach(player, 80396, 1);
    });
    OpenHub(EVENT_KNIGHT_OF_THE_ROUND_TABLE);
    Claim("BoxButton", "ZiVuriPopup_GetItems");
    EXPECT_EQ(Text("Boxes/Box/Count"), "15");
    Claim("Quest_006/ReceiveButton");
    // The jewel set last glows, while the first one, set before, does not.
    EXPECT_TRUE(IsShown("Socket7/Jewel") && IsShown("Socket7/Glow") && !IsShown("Socket1/Glow"));
    EXPECT_EQ(Text("Boxes/Progress"), "Jewels set (7/7)");
    int heroes = UserData::dHeroDatas->Datas.Count();
    Push("Quest_007/ReceiveButton");
    // The hero's arrival is played first, and its popup can be closed only after that.
    Seconds(3);
    Push("ZiVuriPopup_GetHeroEffect/CloseButton");
    EXPECT_EQ(UserData::dHeroDatas->Datas.Count(), heroes + 1);
    ExpectFreshLoginAgrees();
}

TEST_F(EventHub, TheChosenHeroIsLockedAndStays) {
    GoHome();
    OpenHub(EVENT_NEWYEAR);
    Push("SelectButton");
    Push("HeroItem_000");
    Push("ZiVuriPopup_SelectHero/OkButton");
    auto hero = UserData::dHeroDatas->GetData(UserData::sCharacterData->EventHeroSN);
    // An ASSERT, since the next line reads through the pointer and would crash without a hero.
    ASSERT_TRUE(hero);
    EXPECT_EQ(std::tuple(hero->Level, hero->StarGrade, hero->Lock), std::tuple(1, 4, 1));
    EXPECT_TRUE(IsShown("Choice/Hero") && !IsShown("SelectButton"));
    // Chooses once more, past the hidden button. The server must refuse, since the choice is made
    // already.
    NetworkManager::SendPacket_EventSelectHero(hero->HSN);
    EXPECT_FALSE(AwaitReply());
    ExpectFreshLoginAgrees();
}

TEST_F(EventHub, TheJourneyPaysOnlyForDaysThatHaveCome) {
    GoHome();
    OpenHub(EVENT_GROWUP);
    // Day 4 has come and has something to claim, while day 5 is still locked.
    EXPECT_TRUE(IsShown("Day4/Dot") && !IsShown("Day5/Dot") && IsShown("Day5/Lock"));
    Claim("Quest_000/RecieveButton");  // a level, which no counter has
    EXPECT_EQ(Text("Milestones/Value"), "100");
    // The track has five equal sections: two are full and the third is at 20 of 60, so (2 + 0.333)
    // / 5 is about 0.467. The f keeps 20 / 60 from becoming 0 as a division of integers.
    EXPECT_NEAR(Get<Slider>("Track/Gauge")->GetValue(), (2 + 20 / 60.f) / 5, 0.001f);
    Claim("Reward_001/ReceiveButton");
    for (int tooEarly : {730250, 730293}) {
        // The page does not offer these, so the requests are sent directly and the server has to
        // turn them down.
        NetworkManager::SendPacket_QuestReward(tooEarly);
        EXPECT_FALSE(AwaitReply());
        Seconds(1);
        // Closes the message of refusal before the next request, so that each round finds its own.
        Push("OpTypedPopup/OkButton");
    }
    ExpectFreshLoginAgrees();
}

TEST_F(EventHub, TheJourneysHeroCanBeTriedAndTheWayLeadsBack) {
    GoHome();
    OpenHub(EVENT_GROWUP);
    Tap("PreviewButton");
    Until([&] { return IsShown("SettingButton"); }, 30);
    Seconds(8);
    EXPECT_EQ(PreLocalStatus::g_SelectStageInfo->nPreviewHeroID, 1102);
    Push("Exit_Button");
    // Waits for the journey's page itself, since coming back to the home screen would not be
    // enough.
    Until([&] { return IsShown("Event_GrowUp"); });
}

TEST_F(EventHub, EachPageHasItsTurnForAnOrdinaryPlayer) {
    constexpr int TURNS = 5, WEEKS = 4;
    std::set<std::string> unseen;
    // Starts with the name of every tab; look strikes out those whose condition holds at that
    // moment.
    for (auto& tab : DataGameUI_EventTab::Instance()->GetResEnumerator()) unseen.insert(tab.excelData.name);
    auto look = [&] {
        for (auto& tab : DataGameUI_EventTab::Instance()->GetResEnumerator())
            if (NetworkManager::isEventCondition(_tagEVENT_TYPE{tab.excelData.nEventType}))
                unseen.erase(tab.excelData.name);
    };
    // A new account comes first, for pages that an ordinary one no longer gets to see.
    LogIn("new");
    look();
    LogIn("ordinary");
    // Looks before each jump, so the five looks fall 0, 4, 8, 12 and 16 weeks after login.
    for (int turn = 0; turn < TURNS; ++turn) {
        look();
        PassTime(WEEKS * A_WEEK);
        LogInAgain();
    }
    // Compared with an empty set rather than asked whether it is empty, so that a failure prints
    // the names of the pages left over.
    EXPECT_EQ(unseen, std::set<std::string>());
}

}  // namespace
