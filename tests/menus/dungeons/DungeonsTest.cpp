/*
 * Plays rune dungeons, halls, special dungeons and rifts from the world map through the battle and
 * back to the list, and checks what is paid, counted and opened. The chosen stage lives in one
 * shared record, g_SelectStageInfo, which the menus fill and the tests read after a choice.
 * Accounts are prepared before login, and mails are counted on the server's side. PassTime moves
 * the clock, after which an open screen gets a few frames to notice, or is left and entered again.
 * A fight starts from the list's EnterButton, so a stage that can be entered must be chosen first.
 */
#include "data/ResManagerMessage.h"
#include "data/item/ItemID.h"
#include "data/stage/DataStage_AreaBase.h"
#include "engine/base/Format.h"
#include "engine/objects/Routine.h"
#include "engine/screen/controls/ScrollView.h"
#include "framework/scenes/SSSceneManager.h"
#include "menus/quests/collection/HeroPlace.h"
#include "menus/shared/Prices.h"
#include "net/chat/NetworkChatManager.h"
#include "net/requests/event/Shortcuts.h"
#include "net/requests/stage/StageRequests.h"
#include "sandbox/account/Mailbox.h"
#include "sandbox/item/Inventory.h"
#include "sandbox/stage/Dungeons.h"
#include "sandbox/world/EventCalendar.h"
#include "sandbox/world/Now.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/event/GMEventData.h"
#include "state/event/GMEventType.h"
#include "state/hero/CurrentHero.h"
#include "state/hero/HeroData.h"
#include "state/hero/HeroStore.h"
#include "state/social/UserChatData.h"
#include "state/stage/MenuMemories.h"
#include "state/stage/PreLocalStatus.h"
#include "state/stage/RiftDungeonData.h"
#include "state/stage/StageStore.h"
#include "tests/menus/dungeons/DelveTest.h"
#include "tests/tours/ScreenCheck.h"
#include "util/stage/StageQueries.h"

using namespace UtilFunction;
using PreLocalStatus::g_SelectStageInfo;

namespace {

// Adds the way back to what DelveTest offers for the way in, and reads the chosen stage from the
// shared record.
class Dungeons : public DelveTest {
protected:
    static constexpr char LIST[] = "ZiVuriScreen_DungeonList";

    void FightAndComeBack() {
        // The result must be on top as well as show its button. Otherwise a popup lying over it
        // would take the tap that follows.
        Fight([&] { return IsShown("Exits/StageListButton") && IsOnTop("ZiVuriPopup_BattleResult"); });
        TapWhenReady("Exits/StageListButton");
        // Leaving the result may bring further scenes, so it goes on until the list itself is on
        // top.
        GoOnUntil([] { return IsOnTop(LIST); });
        Seconds(1);
    }

    static int Stage() { return g_SelectStageInfo->nStageIndex; }
};

TEST_F(Dungeons, TheDeepestOpenStageOfARuneDungeonIsWonAndOpensTheNext) {
    GoTo("RuneDungeon");
    // Chosen without a tap: the list starts on the deepest stage that is open.
    EXPECT_EQ(Stage(), 200107);
    // Slots count from 0 and stages from 1, so Stage_007 stands for 200108, one beyond the chosen
    // 200107. The tap must change nothing.
    Tap("Stage_007/StageButton");
    EXPECT_EQ(Stage(), 200107) << "It is locked.";
    Choose("Dungeon_002");
    // An ASSERT, because the fight and the rewards below mean nothing on another stage.
    ASSERT_EQ(Stage(), 200303);
    EXPECT_EQ(Text("FirstReward/Amount"), "20");

    int crystals = AmountOwned(_tagITEMID::GEM);
    FightAndComeBack();
    EXPECT_TRUE(IsStageCleared(200303));
    EXPECT_EQ(AmountOwned(_tagITEMID::GEM), crystals + 20);
    // The first reward is paid once, so the same stage no longer offers it after the win.
    EXPECT_FALSE(IsShown("FirstReward"));
    // The fourth slot, 200304, was opened by winning 200303. That the choice moves there proves
    // that it is no longer locked.
    Choose("Stage_003/StageButton");
    EXPECT_EQ(Stage(), 200304);
    ExpectFreshLoginAgrees();
}

TEST_F(Dungeons, AHallGivesTheMaterialsOfItsElement) {
    GoTo("AwakenDungeon");
    Choose("Dungeon_001");
    // The three materials are added up, so the test holds whichever of them the fight happens to
    // give.
    auto materials = [] { return AmountOwned(600002) + AmountOwned(600012) + AmountOwned(600022); };
    int before = materials();
    FightAndComeBack();
    EXPECT_GT(materials(), before);
    ExpectFreshLoginAgrees();
}

TEST_F(Dungeons, TheNumbersOfTheLastHallHaveItInView) {
    GoTo("AwakenDungeon");
    // Scrolls to the far end first, since the last hall may lie outside the view, where a tap
    // would not reach it.
    Get<ScrollView>("DungeonScroll")->SetPosition(1, 0);
    Frames(2);
    Choose("Dungeon_005");
    Push("InfoButton");
    Rect view = PixelsOf(*Find("ZiVuriPopup_StageClearHeroDeckStats/Scroll/View"));
    // The centre of the card must lie within the visible part of the list. It is enough that the
    // popup scrolled there; the card need not fit as a whole.
    EXPECT_TRUE(view.Contains(PixelsOf(*Find("Scroll/ItemCard_005")).Center()));

    TakeShowData(TakeShowData::STAGE, 100203).Go();  // where one of its heroes is found
    // The jump stacks two popups over the list. They are closed from the top down, and each is
    // awaited, so that a Back does not hit the wrong one.
    for (const char* scene : {START, "ZiVuriPopup_Select_ExploreStage"}) {
        AwaitOnTop(scene);
        Back();
    }
    AwaitOnTop(LIST);
    // The detour through another stage must not cost the list its chosen hall.
    EXPECT_TRUE(IsShown("Dungeon_005/Chosen"));

    Choose("EnterButton");
    NetworkManager::MoveShortcut("ZiVuriPopup_Select_ExploreStage", 105);  // past the list
    AwaitOnTop("ZiVuriPopup_Select_ExploreStage");
    // The shortcut has to replace the hall's area in the shared record, or the popup would show
    // the wrong stages.
    EXPECT_EQ(g_SelectStageInfo->nAreaIndex, 105);
}

TEST_F(Dungeons, ASpecialDungeonTakesItsLastEntry) {
    // Two of three entries are used up, which leaves the one that the button shows as 1/3.
    GoTo("SpecialButton", [](Account& player) { DungeonTickets(player).GetData(90001)->nEnterCount = 2; });
    Choose("SpecialTab");
    EXPECT_EQ(Text("EnterButton"), "To battle (1/3)");
    int heroes = UserData::dHeroDatas->Datas.Count();
    FightAndComeBack();
    EXPECT_EQ(UserData::dHeroDatas->Datas.Count(), heroes + 1) << "A fairy.";
    EXPECT_EQ(Text("EnterButton"), "To battle (0/3)");
    EXPECT_FALSE(CanEnter());
    ExpectFreshLoginAgrees();
}

TEST_F(Dungeons, ASpecialDungeonOpensWhileItIsShown) {
    GoTo("SpecialButton", [](Account& player) {
        GMEventData& event = StartEvent(player, _tagGMEVENT_TYPE::DUNGEON_OPEN);
        event.nValue1 = 90001;
        // Starts a minute after login, so the dungeon is still shut when the list first shows it.
        event.nStartDate = Now() + 60;
    });
    Choose("SpecialTab");
    EXPECT_FALSE(IsShown("Dungeon_002")) << "Feasts are listed only around their events.";
    EXPECT_FALSE(CanEnter());
    EXPECT_TRUE(IsShown("Stage_000/Locked"));
    // Reaches the starting second exactly. No tap follows, so the open list has to unlock the
    // stage by itself.
    PassTime(60);
    Frames(3);
    EXPECT_TRUE(CanEnter());
    EXPECT_FALSE(IsShown("Stage_000/Locked"));
}

TEST_F(Dungeons, ARiftIsFoundEnteredRewardedAndRunsOut) {
    constexpr int MEADOW = 30101, CORWIN_PIECES = 36304;
    GoTo("Area_1");
    // Raises the chance to 100, so that the single win below brings a rift without luck.
    Edit<DataStage_AreaBase>(101).excelData.rift_chance = 100;
    Fight([] { return IsOnTop("ZiVuriPopup_OpenRiftDungeon"); });
    Choose("MoveButton");
    Until([] { return IsOnTop(LIST); });
    Seconds(1);
    // The pointer is kept to the end of the test, since the rift's number is still needed once the
    // store has dropped it.
    auto rift = UserData::lRiftDungeonDatas->GetData(g_SelectStageInfo->nRID);
    ASSERT_TRUE(rift);
    EXPECT_EQ(rift->FinderCSN, UserData::sCharacterData->CSN);
    EXPECT_EQ(g_SelectStageInfo->nAreaIndex, MEADOW);
    // Area and end time together tell this rift from others. Exactly one line may match, so a find
    // announced twice fails.
    auto tellsOfIt = [&](auto& said) { return said->nParam1 == MEADOW && said->nParam3 == rift->RunoutTime; };
    EXPECT_EQ(std::ranges::count_if(NetworkChatManager::GetInstance()->listChatMsg, tellsOfIt), 1);

    int pieces = AmountOwned(CORWIN_PIECES);
    FightAndComeBack();
    EXPECT_EQ(AmountOwned(CORWIN_PIECES), pieces + 1);
    EXPECT_EQ(Text("EnterButton"), "To battle (2/3)");
    Choose("InfoButton");
    EXPECT_EQ(Text("User_000/Name"), "Rowan");
    Choose("CloseButton");

    // The rift closes on the open list first; it leaves the store only when the list is entered
    // again.
    PassTime(AN_HOUR);
    Frames(3);
    EXPECT_FALSE(CanEnter());
    EXPECT_TRUE(IsShown("Stage_000/Locked"));
    EXPECT_EQ(Text("Dungeon_000/RemainTime"), "Closed");
    // Enters the list twice, so that a reward paid anew at each visit would raise the count of
    // mails above two.
    for (int twice = 0; twice < 2; twice++) {
        Choose("BackButton");
        Choose("RiftDungeon");
    }
    EXPECT_FALSE(UserData::lRiftDungeonDatas->GetData(rift->RID));
    auto isOfRift = [](auto& mail) { return mail->Context.find("a rift") != std::string::npos; };
    OnServer([&](Account& player) {
        EXPECT_EQ(std::ranges::count_if(Mails(player), isOfRift), 2) << "For the win, and for the company.";
    });
}

TEST_F(Dungeons, ARiftPaysOnceThoughItsWinnerNeverLooksAgain) {
    constexpr int MEADOW = 30101;
    LogIn("ordinary", [](Account& player) {
        auto rift = OpenRift(player, MEADOW);
        // Marks the rift as entered once, without any battle being fought.
        rift->MyEnterCount = rift->MyTicketCount = 1;
    });
    // The first day pays and the next two must add nothing. The rift list is not opened on any of
    // them, so the login alone has to settle the reward.
    for (int day = 0; day < 3; ++day) {
        PassTime(A_DAY);
        LogInAgain();
        OnServer([](Account& player) {
            auto isOfRift = [](auto& mail) { return mail->Context.find("a rift") != std::string::npos; };
            EXPECT_EQ(std::ranges::count_if(Mails(player), isOfRift), 2);
        });
    }
}

TEST_F(Dungeons, RiftsAreAsTheyAreNowHoweverTheyAreReached) {
    GoHome();
    PassTime(AN_HOUR / 2);  // others have been there, and have found more
    OpenWorldMap();
    Choose("SpecialButton");
    // Read before the details are opened. If it matches the total that they fetch, the list was
    // already up to date when it was reached.
    std::string visits = Text("InfoButton");
    Choose("InfoButton");
    EXPECT_EQ(ResManagerMessage::GetMsg(20475, {UserData::SelectRiftDungeonData->TotalEnterCount}), visits);
    Choose("CloseButton");
    PassTime(AN_HOUR / 4);
    Choose("InfoButton");
    Choose("CloseButton");
    // This time the list was open while the quarter of an hour passed, so its label is read again
    // after the details have brought the newer total.
    EXPECT_EQ(ResManagerMessage::GetMsg(20475, {UserData::SelectRiftDungeonData->TotalEnterCount}),
              Text("InfoButton"));
    ExpectFreshLoginAgrees();
}

TEST_F(Dungeons, TheRiftThatIsEnteredIsChosenWhateverTabWasLast) {
    GoHome();
    // Leaves another tab as the last one used, which the popup has to overrule in order to show
    // the rift.
    g_SelectStageInfo->m_RiftDungeonCurrentTabMenu = _tagDUNGEON_TYPE::Speacial;
    // A copy, so that the values compared below stay the same even if the store's own entry is
    // replaced.
    RiftDungeonData rift = *UserData::lRiftDungeonDatas->Datas.back();
    SSSceneManager::PopUp("ZiVuriPopup_OpenRiftDungeon",
                          List{rift.AreaIndex, UserData::sCharacterData->CSN, "Rowan", rift.RID,
                               rift.RunoutTime, true, true, true});
    Choose("MoveButton");
    Until([] { return IsOnTop(LIST); });
    Seconds(1);
    EXPECT_EQ(g_SelectStageInfo->nRID, rift.RID);
    EXPECT_EQ(g_SelectStageInfo->tableStageBase->excelData.area, rift.AreaIndex);
    EXPECT_TRUE(IsShown("Dungeon_003/Chosen"));

    Choose("EnterButton");
    PassTime(2 * A_MINUTE);  // who only passes the list does not ask for it anew
    Choose("HomeButton");
    EXPECT_FALSE(IsOpen(LIST));
}

TEST_F(Dungeons, AFeastsDungeonMayBeOpenAsARift) {
    constexpr int MIDWINTER = 90006;
    GoTo("RiftDungeon", [](Account& player) { OpenRift(player, MIDWINTER)->RunoutTime = Now() + AN_HOUR; });
    auto& rifts = UserData::lRiftDungeonDatas->Datas;
    // Slots are named after their place in the client's list. If the feast is fifth, the place is
    // 4 and the slot Dungeon_004.
    auto place = std::ranges::find(rifts, MIDWINTER, &RiftDungeonData::AreaIndex) - rifts.begin();
    Choose(Format("Dungeon_{0:D3}", static_cast<int>(place)));
    EXPECT_EQ(g_SelectStageInfo->nAreaIndex, MIDWINTER);
}

TEST_F(Dungeons, ALineOfTheChatThatNamesNoRiftOpensNothing) {
    GoHome();
    // Area 101 is an ordinary one that has a row of its own, so an area that merely exists must
    // not be enough.
    for (int area : {0, 101, 424242}) {
        SSSceneManager::PopUp("ZiVuriPopup_OpenRiftDungeon", List{area, 5, "Pip", 0, 0, false, false, false});
        Seconds(1);
        EXPECT_FALSE(IsOpen("ZiVuriPopup_OpenRiftDungeon")) << area;
    }
}

TEST_F(Dungeons, AlarmsAreSwitchedOneByOneAndAllAtOnce) {
    GoTo("RiftDungeon");
    Choose("AlarmButton");
    // Starts from an alarm that is on: the first tap switches it off, the second on again. The
    // neighbour must keep its own throughout.
    for (bool isOn : {false, true}) {
        Choose("HeroItem_000");
        EXPECT_EQ(IsShown("HeroItem_000/Alarm"), isOn);
        EXPECT_TRUE(IsShown("HeroItem_001/Alarm"));
    }
    Choose("AllOffButton");
    EXPECT_FALSE(IsShown("Guides/Alarm"));
    ExpectFreshLoginAgrees();
}

}  // namespace
