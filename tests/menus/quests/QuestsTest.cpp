/*
 * Tests quests of several kinds: daily, guild and main quests, achievements, missions, guides,
 * collections, and the cards that announce them. Counters are set on the server's account before
 * the login or raised while playing, rewards are claimed by button or by packet, and the client's
 * stores and screens are then compared with what was paid. Shortcuts are followed to see on which
 * scene they end. QuestScreens gives the helpers for claiming and closing popups, AlarmCards adds
 * the watching of cards, and the last two tests run on BattleTest. Each packet's reply has to be
 * awaited before the next step.
 */
#include <set>

#include "data/RowOf.h"
#include "data/item/ItemID.h"
#include "data/stage/DataStage_AreaBase.h"
#include "data/stage/DataStage_StageBase.h"
#include "engine/screen/CanvasGroup.h"
#include "engine/screen/Label.h"
#include "framework/scenes/SSController.h"
#include "framework/settings/StoredValues.h"
#include "menus/quests/alarm/UIQuestAlarm.h"
#include "menus/quests/collection/HeroPlace.h"
#include "menus/quests/lists/QuestLists.h"
#include "menus/quests/lists/QuestWays.h"
#include "menus/shared/Prices.h"
#include "menus/shared/QuestStatus.h"
#include "net/requests/event/Shortcuts.h"
#include "net/requests/quest/QuestCounters.h"
#include "net/requests/quest/QuestRewards.h"
#include "sandbox/account/Character.h"
#include "sandbox/quest/QuestClaims.h"
#include "sandbox/quest/Quests.h"
#include "sandbox/quest/ToldQuests.h"
#include "sandbox/stage/Dungeons.h"
#include "sandbox/stage/Progress.h"
#include "sandbox/world/EventCalendar.h"
#include "sandbox/world/Now.h"
#include "state/Defaults.h"
#include "state/account/AccountStore.h"
#include "state/account/ScreenChoices.h"
#include "state/hero/HeroAccountStat.h"
#include "state/hero/HeroData.h"
#include "state/hero/HeroStore.h"
#include "state/quest/ChallengeMissionData.h"
#include "state/quest/QuestStore.h"
#include "state/quest/RequestMissionData.h"
#include "state/stage/PreLocalStatus.h"
#include "state/stage/RiftDungeonData.h"
#include "state/stage/StageStore.h"
#include "tests/battle/flow/BattleTest.h"
#include "tests/menus/LobbyTest.h"
#include "util/quest/QuestCounts.h"
#include "util/quest/QuestGates.h"

namespace {

using enum _tagQUESTSTATUS;
using enum _tagQUESTTYPE;

constexpr int DAILY_BATTLES = 60001, DAILY_SUMMON = 60004, FIRST_DAILY_STEP = 60010, GUILD_BOSSES = 60103;
constexpr int FIRST_BATTLE_ACHIEVEMENT = 60201, FIRST_MAIN_QUEST = 60501, FIRST_TOWER_GUIDE = 729461;

// Dereferences the row without a check, so the index must exist in the table.
const DataQuest_Achievement::groupData& QuestRowOf(int index) {
    return *RowOf<DataQuest_Achievement>(index);
}

void SetCountOf(Account& player, int index, int count) {
    auto& quest = QuestRowOf(index);
    // Counters are kept by the type of the quest and by its value key, not by its index. Quests of
    // one type that share a key therefore move together: 100 on the first battle achievement also
    // reaches its two successors.
    QuestsOf(player)->StoresOf(quest.Type()).counters.SetData(quest.sValueKey, count);
}

class QuestScreens : public LobbyTest {
protected:
    // Waits for the reply that the tap may have caused and then for the screen to settle, so that
    // the next line reads the new state.
    void TapAndRest(std::string_view path) {
        Tap(path);
        AwaitReply();
        Seconds(1);
    }

    /// Closes what has come over that scene.
    void BackTo(const std::string& scene) {
        // Each round waits before pressing Back, since a popup may still be on its way. After five
        // rounds it gives up, and the ASSERT reports where it got stuck.
        for (int popups = 0; popups < 5 && SSSceneManager::GetTopSceneName() != scene; ++popups) {
            Seconds(3);
            Back();
            Seconds(1);
        }
        ASSERT_EQ(SSSceneManager::GetTopSceneName(), scene);
    }

    /// Without a screen; false when it is refused.
    bool Claim(const std::vector<int>& quests) {
        // The second argument tells the server whether several quests are claimed at once.
        NetworkManager::SendPacket_QuestReward(quests, quests.size() > 1);
        return IsGranted();
    }
    bool IsGranted() {
        // Takes up the reply to the packet sent last, so it is to be called once after each.
        // Popups are closed in two rounds, which also catches one that opens only after the first.
        bool isGranted = AwaitReply();
        Seconds(1);
        SSSceneManager::CloseAllPopUp();
        Seconds(1);
        SSSceneManager::CloseAllPopUp();
        Seconds(1);
        return isGranted;
    }

    void OpenTab(_tagQUESTTYPE type) {
        // The tab is chosen through the stored choice, which must be set before the screen opens.
        ScreenChoices::m_SelectQuestType = static_cast<int>(type);
        PopUp("ZiVuriScreen_Quest");
        Seconds(1);
    }
};

TEST_F(QuestScreens, DailyAndGuildQuestsPayOnceAndBeginAnew) {
    GoHome();
    int silver = AmountOwned(_tagITEMID::SILVER);
    TapAndRest("QuestButton");
    TapAndRest("RecieveAllButton");
    BackTo("ZiVuriScreen_Quest");
    EXPECT_EQ(AmountOwned(_tagITEMID::SILVER),
              silver + 3000 + 5000);  // the battles, and the step for two claims
    EXPECT_EQ(Text("ClearRate/Count"), "<color=#ffe682>3</color>/9");
    EXPECT_EQ(Text("ProgressButton"), "In progress");
    // The battles were already paid with the button for all, so a claim for them alone must be
    // refused.
    EXPECT_FALSE(Claim({DAILY_BATTLES}));
    EXPECT_TRUE(Claim({GUILD_BOSSES}));
    ExpectFreshLoginAgrees();

    // A week is long enough for the daily and the guild quests to begin anew. The refused claim at
    // the end shows that the server has started over too, not only the client.
    PassTime(A_WEEK);
    LogInAgain();
    for (int quest : {DAILY_BATTLES, FIRST_DAILY_STEP, GUILD_BOSSES})
        EXPECT_EQ(StatusOf(QuestRowOf(quest)), PROGRESS);
    EXPECT_EQ(QuestLists::ClearRateOf(DAILY_QUEST).steps.front()->excelData.index, FIRST_DAILY_STEP);
    EXPECT_FALSE(Claim({DAILY_BATTLES}));
}

TEST_F(QuestScreens, ADayWithoutAQuestLeftIsCompleted) {
    GoHome("advanced", [](Account& player) {
        // The quests are finished on the server before the login, so that the screen finds the day
        // done when it first opens. The count of 9 matches the nine daily quests of the clear
        // rate.
        for (auto& quest : DataQuest_Achievement::Instance()->GetResEnumerator())
            if (quest.Type() == DAILY_QUEST) QuestClaims::Finish(player, quest);
        SetCountOf(player, FIRST_DAILY_STEP, 9);
    });
    OpenTab(DAILY_QUEST);
    EXPECT_EQ(Text("ProgressButton"), "Completed");
}

TEST_F(QuestScreens, AStepThatWasPassedOverStaysInViewUntilItIsClaimed) {
    // A count of 4 has already reached the second step as well, so it can be claimed while the
    // first is still open.
    GoHome("advanced", [](Account& player) { SetCountOf(player, FIRST_DAILY_STEP, 4); });
    // Asks for the clear rate afresh at each call, so it follows the claims made in between.
    auto firstInView = [] { return QuestLists::ClearRateOf(DAILY_QUEST).steps.front()->excelData.flow; };
    EXPECT_TRUE(Claim({FIRST_DAILY_STEP + 1}));
    EXPECT_EQ(firstInView(), 1);
    // The step passed over must still be among those that can be claimed, and only once.
    EXPECT_EQ(std::ranges::count(QuestLists::GetClearQuestList(DAILY_QUEST), FIRST_DAILY_STEP), 1);
    EXPECT_TRUE(Claim({FIRST_DAILY_STEP}));
    // The view now holds steps 2, 3 and 4. Step 2 stays in it although it has been claimed, as
    // there is no further step to fill the view.
    EXPECT_EQ(firstInView(), 2);  // of four, so that the last is the third in view
    EXPECT_FALSE(QuestLists::ClearRateOf(DAILY_QUEST).hasMore);
    ExpectFreshLoginAgrees();
}

TEST_F(QuestScreens, ClaimingAllTakesTheReachedSuccessorsAlong) {
    constexpr int FIRST = FIRST_BATTLE_ACHIEVEMENT;
    GoHome("new", [](Account& player) { SetCountOf(player, FIRST, 100); });
    // Reached but refused, because the quest before it has not been claimed yet.
    EXPECT_FALSE(Claim({FIRST + 1}));
    auto claims = QuestLists::GetClearQuestList(ONCE_QUEST);
    // The list has to name them in this order, as a successor can be claimed only after its
    // predecessor. Sent together, they are granted in one go and the fourth moves to the front.
    EXPECT_EQ(claims, (std::vector{FIRST, FIRST + 1, FIRST + 2}));
    EXPECT_TRUE(Claim(claims));
    EXPECT_EQ(QuestLists::Listed(ONCE_QUEST).front()->QuestIndex, FIRST + 3);
    ExpectFreshLoginAgrees();
}

TEST_F(QuestScreens, ItOpensWhereSomethingWaitsOrAtTheRaids) {
    GoHome();
    // With the daily rewards taken, nothing waits there any more and the quest button leads to the
    // guides.
    Claim(QuestLists::GetClearQuestList(DAILY_QUEST));
    TapAndRest("QuestButton");
    EXPECT_TRUE(IsShown("GuidePanel"));
    TapAndRest("CloseButton");

    // The flag outweighs the tab that OpenTab asks for: the list of achievements must not appear.
    ScreenChoices::m_bIsBossRaid = true;
    OpenTab(ONCE_QUEST);
    EXPECT_FALSE(IsShown("Quest_000"));
    EXPECT_FALSE(IsShown("QuestPanel/Blind"));
}

TEST_F(QuestScreens, AShortcutLeadsToWhereTheQuestIsDone) {
    // With its battles back at 0 the quest is unfinished and offers its shortcut instead of a
    // reward.
    GoHome("advanced", [](Account& player) { SetCountOf(player, DAILY_BATTLES, 0); });
    OpenTab(DAILY_QUEST);
    TapAndRest("Quest_001/ShortcutButton");
    Until([] { return SSSceneManager::IsSceneActive("ZiVuriPopup_Select_ExploreStage"); });
    // The quest screen must have gone, and not lie open above the place it led to.
    EXPECT_EQ(SSSceneManager::GetPopUpCount(), 0);

    constexpr int CHOOSE_A_NAME = 60251, REFINE_MATERIALS = 729541, WIN_IN_THE_ARENA = 60005;
    for (auto [quest, place] : {std::pair(CHOOSE_A_NAME, "ZiVuriScreen_Option"),
                                {REFINE_MATERIALS, "ZiVuriPopup_AwakenResourceList"}}) {
        // The remaining shortcuts are followed by their rows, without looking for them in a list.
        QuestWays::FollowShortcut(DataQuest_Achievement::Instance()->GetResource(quest));
        Seconds(2);
        EXPECT_EQ(SSSceneManager::GetTopSceneName(), place);
    }

    SSSceneManager::Screen("ZiVuriScreen_BossRaid_Area");
    AwaitOnTop("ZiVuriScreen_BossRaid_Area");
    PassTime(10 * A_MINUTE);  // home, through which the way leads, asks for news
    QuestWays::FollowShortcut(DataQuest_Achievement::Instance()->GetResource(WIN_IN_THE_ARENA));
    AwaitScene("ZiVuriScreen_Arena_Lobby");
}

TEST_F(QuestScreens, AfterAnAreasLastStageAShortcutLeadsOnToTheNextOpenArea) {
    // The first two are the ninth and the last stage of area 101, and the third is the last stage
    // of area 201.
    constexpr int NINTH = 100109, LAIR = 100110, HARD_LAIR = 110110;
    // Only a last stage leads onwards: after the ninth it stays at 101, after the lair it goes to
    // 102. With 102 won as well, the lair leads back to 101, and the hard lair now goes on to 202.
    const struct {
        std::vector<int> wonAreas;
        std::vector<std::pair<int, int>> areaAfter;  // by the stage that was won last
    } CASES[] = {
        {{101, 201}, {{NINTH, 101}, {LAIR, 102}, {HARD_LAIR, 201}}},  // 202 needs all stars of 102
        {{101, 102, 201}, {{LAIR, 101}, {HARD_LAIR, 202}}},
    };
    for (auto& [wonAreas, areaAfter] : CASES) {
        GoHome("new", [&](Account& player) {
            // Goes through the whole table of stages and wins those whose area is in the list, so
            // no stage of such an area is left out.
            for (auto& stage : DataStage_StageBase::Instance()->GetResEnumerator())
                if (std::ranges::count(wonAreas, stage.excelData.area))
                    ClearStage(player, stage.excelData.Index);
        });
        for (auto [lastWon, area] : areaAfter) {
            // The stage won last is a value stored on the device, so it can be set here without a
            // battle.
            UtilFunction::SaveLocalInt("LastClearExploreStage", lastWon);
            QuestWays::FollowShortcut(DataQuest_Achievement::Instance()->GetResource(DAILY_BATTLES));
            AwaitScene("ZiVuriPopup_Select_ExploreStage");
            EXPECT_EQ(PreLocalStatus::g_SelectStageInfo->nAreaIndex, area) << lastWon;
            // Back home before the next case, so that the scene awaited there is really opened
            // again.
            SSSceneManager::Screen("ZiVuriScreen02");
            AwaitOnTop("ZiVuriScreen02");
        }
    }
}

TEST_F(QuestScreens, AShortcutRenewsRequestsThatHaveRunOut) {
    constexpr int FINISH_REQUESTS = 60007;
    GoHome();
    auto& requests = *UserData::dRequestMissionDatas;
    // Without any request both loops would run empty and the test would pass without having
    // checked a thing.
    ASSERT_GT(requests.Datas.Count(), 0);
    int past = Now() - 1;
    // Only the client's copy is set to a second ago, and only where no party is out. As the server
    // would not send just that time, its absence afterwards shows that the requests were fetched
    // anew.
    for (auto& [slot, request] : requests.Datas)
        if (request->nCompleteTime == 0) request->nAutoResetTime = past;
    QuestWays::FollowShortcut(DataQuest_Achievement::Instance()->GetResource(FINISH_REQUESTS));
    Until([] { return SSSceneManager::GetTopSceneName() == "ZiVuriPopup_Request"; });
    for (auto& [slot, request] : requests.Datas) EXPECT_NE(request->nAutoResetTime, past);
}

TEST_F(QuestScreens, AShortcutPassesNoLockedDoor) {
    GoHome("new");
    OpenTab(DAILY_QUEST);
    // None of these may be followed on a new account, so the quest screen has to stay on top after
    // each.
    for (int closed : {60005, 60007, 60008, 729441, 729461, 729544, 729201}) {
        QuestWays::FollowShortcut(DataQuest_Achievement::Instance()->GetResource(closed));
        Seconds(1);
        EXPECT_EQ(SSSceneManager::GetTopSceneName(), "ZiVuriScreen_Quest") << closed;
    }
}

TEST_F(QuestScreens, AMissionIsExchangedInItsPlaceFirstForFreeThenForCrystals) {
    GoHome();
    OpenTab(CHALLENGE_MISSION);
    // Read once before the loop, so 10 is the total after two exchanges: the first is free and the
    // second costs ten.
    int crystals = AmountOwned(_tagITEMID::GEM);
    for (int price : {0, 10}) {
        // The title of the neighbour is kept too, to see that the exchange touches its own place
        // and no other.
        std::string title = Text("Mission_002/Title"), neighbour = Text("Mission_001/Title");
        TapAndRest("Mission_002/RefreshButton");
        TapAndRest("YesButton");
        EXPECT_NE(Text("Mission_002/Title"), title);
        EXPECT_EQ(Text("Mission_001/Title"), neighbour);
        EXPECT_TRUE(Text("Mission_002/Gauge").starts_with("0/"));
        EXPECT_TRUE(IsShown("Mission_002/New"));
        EXPECT_EQ(AmountOwned(_tagITEMID::GEM), crystals - price);
    }
    TapAndRest("DailyTab");
    // Leaving the tab counts as having seen the new missions, so no mark remains.
    EXPECT_EQ(UserData::dChallengeMissionDatas->GetNewArenaQuestCount(), 0);
    ExpectFreshLoginAgrees();
}

TEST_F(QuestScreens, AMissionPaysOnceAndMoreComeEachDay) {
    GoHome();
    OpenTab(CHALLENGE_MISSION);
    // Slots count from 1 and the cards on the screen from 0, so slot 1 is Mission_000. Its mission
    // is done, while that of slot 2 is not and is refused below.
    auto done = UserData::dChallengeMissionDatas->GetDataBySlot(1);
    int owned = AmountOwned(done->nRewardIndex);
    TapAndRest("Mission_000/RecieveButton");
    BackTo("ZiVuriScreen_Quest");
    EXPECT_TRUE(IsShown("Mission_000/Complete"));
    EXPECT_EQ(AmountOwned(done->nRewardIndex), owned + done->nRewardCount);
    EXPECT_FALSE(Claim({done->nQuestIndex}));
    EXPECT_FALSE(Claim({UserData::dChallengeMissionDatas->GetDataBySlot(2)->nQuestIndex}));
    ExpectFreshLoginAgrees();

    // The number of open missions after each further day: it grows to nine, and a third day adds
    // nothing.
    for (int open : {7, 9, 9}) {
        PassTime(A_DAY);
        LogInAgain();
        EXPECT_EQ(UserData::dChallengeMissionDatas->Count(), open);
    }
}

TEST_F(QuestScreens, TheLastStepOfASeasonBringsItsHero) {
    constexpr int MARCELLA = 1402;
    auto marcellas = [] {
        return std::ranges::count_if(UserData::dHeroDatas->Datas,
                                     [](auto& entry) { return entry.second->HeroID == MARCELLA; });
    };
    GoHome();
    auto before = marcellas();
    // Refused at first, since the last quest of the season has not been claimed yet.
    NetworkManager::SendPacket_MainQuestReward(_tagMAINQUEST_SEASON::SEASON_1);
    EXPECT_FALSE(IsGranted());

    // Filled by the callback when the popup closes. It can be looked at only after the way back
    // home further down.
    Value answer;
    SSSceneManager::PopUp("ZiVuriScreen_MainQuest", List{1}, {},
                          [&](SSController& popup) { answer = popup.m_paramRetData; });
    Seconds(1);
    // Two claims in this order: the last quest of the step, then the reward of the season, which
    // brings the hero.
    TapAndRest("SlotMainQuestSlot_060517/RecieveButton");
    BackTo("ZiVuriScreen_MainQuest");
    TapAndRest("RewardButton");
    BackTo("ZiVuriScreen_MainQuest");
    EXPECT_EQ(marcellas(), before + 1);
    EXPECT_EQ(Text("Step/Act"), "Act 2, step 3");
    EXPECT_TRUE(IsShown("Reward/Complete"));
    // The store already points to act 2 with step 0, while the screen still shows the step that
    // was finished.
    EXPECT_EQ(std::pair(UserData::sCharacterData->MainQuestAct, UserData::sCharacterData->MainQuestStep),
              std::pair(2, 0));
    BackTo("ZiVuriScreen02");
    EXPECT_TRUE(answer.Is<bool>());
    EXPECT_EQ(Text("SlotMainQuestQuick/Title"), "Main Quest II");

    NetworkManager::SendPacket_MainQuestReward(_tagMAINQUEST_SEASON::SEASON_1);
    EXPECT_FALSE(IsGranted());
    ExpectFreshLoginAgrees();
}

TEST_F(QuestScreens, TheWorldMapLeadsToAStepWhoseRewardWaits) {
    GoHome();
    // Claimed without the screen, so the quest is paid but the reward for its step is still
    // waiting when the map opens.
    EXPECT_TRUE(Claim({60517}));  // the last quest of its step
    SSSceneManager::AddScreen("ZiVuriScreen_Area");
    Seconds(3);
    Push("MainQuestButton");
    EXPECT_EQ(SSSceneManager::GetTopSceneName(), "ZiVuriScreen_MainQuest");
    EXPECT_EQ(Text("Step/Act"), "Act 2, step 3");
}

TEST_F(QuestScreens, AGuideGoesOnToItsNextQuest) {
    // Both quests have reached their goal from the start, each by a counter of its own. The second
    // is refused all the same until the first has been claimed.
    GoHome("advanced", [](Account& player) {
        SetCountOf(player, FIRST_TOWER_GUIDE, 1);
        SetCountOf(player, FIRST_TOWER_GUIDE + 1, 3);
    });
    EXPECT_FALSE(Claim({FIRST_TOWER_GUIDE + 1}));
    PopUp("ZiVuriPopup_Guide", static_cast<int>(GUIDE_QUEST_5));
    // The second card is not ready and shows a disabled button, so the reward has to come from the
    // first.
    TapAndRest("GuideCard_001");
    EXPECT_TRUE(IsShown("DisableButton"));
    TapAndRest("GuideCard_000");
    TapAndRest("RecieveButton");
    BackTo("ZiVuriPopup_Guide");
    // The card goes on by itself to the next quest, whose count was set above, so its reward can
    // be claimed at once.
    EXPECT_EQ(Text("Detail/Title"), QuestRowOf(FIRST_TOWER_GUIDE + 1).excelData.name);
    EXPECT_TRUE(IsShown("RecieveButton"));
}

TEST_F(QuestScreens, NobodyIsAskedForAMixBeforeItIsOpen) {
    int asking = 0;
    // Walks the real table, so a quest added there later is checked as well. The count after the
    // loop makes sure that at least one such quest was found.
    for (auto& quest : DataQuest_Achievement::Instance()->GetResEnumerator()) {
        if (quest.Category() != _tagQUESTCATEGORY::HERO_MIX) continue;
        ++asking;
        EXPECT_GE(NetworkManager::OpenGuideStageID(quest.excelData.type), _tagDEFAULT::OPEN_HERO_MIX)
            << quest.excelData.index;
    }
    EXPECT_GT(asking, 0);
}

TEST_F(QuestScreens, ACollectionGivesItsBonusOnce) {
    constexpr int SHIELD_WALL = 1;
    GoHome();
    // Only the first claim is granted. The same one again, numbers beyond what is offered and a
    // negative one are refused, and the bonus stays at 20 throughout.
    for (auto [quest, isGranted] : {std::pair(0, true), {0, false}, {5, false}, {6, false}, {-1, false}}) {
        NetworkManager::SendPacket_CollectionReward(SHIELD_WALL, quest);
        EXPECT_EQ(IsGranted(), isGranted) << quest;
        EXPECT_EQ(UserData::sMyHeroAccountStat->nAccountHP, 20);
    }
    ExpectFreshLoginAgrees();
}

class AlarmCards : public QuestScreens {
protected:
    using Titles = std::multiset<std::string>;

    void GoHomeWithoutNews() {
        // The events are stopped because they would announce themselves too. Eight seconds without
        // a card then prove that whatever comes later was caused by the test.
        GoHome("new", [](Account& player) {
            using enum _tagGMEVENT_TYPE;
            ClearStage(player, 100101);
            for (auto event : {EVENTPAGE_TARROW_PASS, EVENTPAGE_TARROW_PASS2, EVENTPAGE_GROWUP})
                StopEvent(player, event);
        });
        EXPECT_EQ(ToldWithin(8), Titles());
    }
    void SummonAHero() {
        // Counts the summons on both sides without summoning: first in the client, then in the
        // server's account. The question for the counts comes last, so its answer already includes
        // the new one.
        NetworkManager::AddQuestValueData(_tagQUESTCATEGORY::HERO_GACHA);
        OnServer([](Account& player) { Count(player, _tagQUESTCATEGORY::HERO_GACHA); });
        NetworkManager::GetQuestCount();
    }

    // Looks at the list twice a second and notes the title of the last card whenever that card is
    // a new one. A card that stays for many looks is therefore noted once, while a second card
    // with the same title is noted again, which the multiset keeps visible.
    Titles ToldWithin(int seconds) {
        Titles told;
        Ref<Object> last;
        for (int half = 0; half < seconds * 2; ++half) {
            Seconds(0.5f);
            Ref<Object> list = UIQuestAlarm::Instance()->GetObject().FindPath("List");
            EXPECT_LE(list->ChildCount(), 3);
            if (list->ChildCount() == 0 || list->Child(list->ChildCount() - 1) == last) continue;
            last = list->Child(list->ChildCount() - 1);
            told.insert(last->FindPath("Panel/Title")->Get<Label>()->GetText());
        }
        return told;
    }
};

TEST_F(AlarmCards, TellEachThingOnceAlsoAcrossLogins) {
    constexpr int NERISSA = 1102;
    GoHomeWithoutNews();
    SummonAHero();
    UIQuestAlarm::Instance()->AddLatentAbilityAwakeningHero(NERISSA);
    // Compared as a whole, so a missing card, an extra one or a repeated one would each fail.
    EXPECT_EQ(ToldWithin(22), (Titles{"Daily Quests", "Main Quest", "Latent ability: Nerissa"}));

    LogInAgain();
    NetworkManager::GetQuestCount();
    // The quest can still be claimed after the login, so there would be something to tell. Only
    // then does the silence that follows mean that it was remembered as told.
    ASSERT_EQ(StatusOf(QuestRowOf(DAILY_SUMMON)), CLEAR);
    EXPECT_EQ(ToldWithin(8), Titles());
}

TEST_F(AlarmCards, GoWithTheRewardOfWhichTheyTell) {
    const std::string CARD = "AlarmCard/Panel/Title";
    GoHomeWithoutNews();
    SummonAHero();
    // Waits until the card for the daily quests is the one on show, as other cards may come before
    // it.
    Until([&] { return IsShown(CARD) && Text(CARD) == "Daily Quests"; }, 30);
    PopUp("ZiVuriScreen_Quest");
    NetworkManager::SendPacket_QuestReward(DAILY_SUMMON);
    EXPECT_TRUE(AwaitReply());
    ClosePopups();
    // Another card may have taken its place, so only this title is ruled out.
    EXPECT_FALSE(IsShown(CARD) && Text(CARD) == "Daily Quests");
}

TEST_F(AlarmCards, WaitForARestAndDoNotFlashBetweenTwoScreens) {
    GoHomeWithoutNews();
    SummonAHero();
    // A card can exist while the list is faded out, so the alpha has to be above 0 as well.
    auto isSeen = [&] { return IsShown("AlarmCard") && Get<CanvasGroup>("UIQuestAlarm/List")->Alpha() > 0; };
    Until(isSeen, 30);
    // Half a second after the screen has closed the cards are still hidden; after two seconds they
    // are back.
    for (float rest : {0.5f, 2.f}) {
        PopUp("ZiVuriScreen_Quest");
        EXPECT_FALSE(isSeen());
        Back();
        Seconds(rest);
        EXPECT_EQ(isSeen(), rest > 1) << rest;
    }
}

TEST_F(AlarmCards, ASampleWasToldLongAgoWhatItHasReached) {
    GoHome("advanced", RememberQuestsAsTold);
    Titles told = ToldWithin(14);
    // Only these titles are ruled out one by one, since other news may rightly appear.
    for (auto title : {"Achievements", "Challenges", "Journey of Growth", "Main Quest"})
        EXPECT_EQ(told.count(title), 0) << title;
}

TEST_F(QuestScreens, PlacesOfHeroesAreOpenByWhatThePlayerHasReached) {
    using enum TakeShowData::Kind;
    GoHome("new", [](Account& player) { ClearStage(player, 100101); });
    // Being closed and having no text are two different things. Stage 100102 is closed but still
    // says where it is, while the unknown stage 123 and the unknown kind 8 have no text at all.
    const struct {
        int kind, parameter;
        bool isOpen, hasText;
    } CASES[] = {{SUMMON, 7, true, true},      {SUMMON, 8, false, false},  {STAGE, 100101, true, true},
                 {STAGE, 100102, false, true}, {STAGE, 123, false, false}, {ARENA, 100306, false, true},
                 {GUILD, 0, false, true},      {8, 0, false, false}};
    for (auto [kind, parameter, isOpen, hasText] : CASES) {
        TakeShowData place(kind, parameter);
        EXPECT_EQ(std::pair(place.buttonEnable, !place.buttonText.empty()), std::pair(isOpen, hasText))
            << kind << ", " << parameter;
    }
    TakeShowData(STAGE, 100101).Go();
    AwaitOnTop("ZiVuriPopup_Start_Explore");
    NetworkManager::MoveShortcut("ZiVuriScreen_DungeonList", _tagDEFAULT::RUNE_DUNGEON_ROOT_INDEX);
    // The shortcut lays the dungeon list and the map over the scene that was open. Each Back must
    // uncover the next one, down to the choice of stages.
    for (const char* scene : {"ZiVuriScreen_DungeonList", "ZiVuriScreen_Area", "ZiVuriPopup_Start_Explore"}) {
        AwaitOnTop(scene);
        Back();
    }
    AwaitOnTop("ZiVuriPopup_Select_ExploreStage");
    EXPECT_EQ(Text("Chosen/StageName"), "Green Meadow");
}

TEST_F(QuestScreens, ARiftIsReachedFromAHeroBookThatStandsAlone) {
    constexpr int ANOTHER = 36001, RIFT = 37001, ITS_FIRST_FLOOR = 370101;
    GoHome("advanced");
    OnServer([](Account& player) {  // of which the client has not heard
        // The other rift is opened first and so stands at the front of the list. Taking simply the
        // first entry would lead to the wrong one, and the check on the front entry makes sure
        // this trap is really set.
        OpenRift(player, ANOTHER);
        OpenRift(player, RIFT);
    });
    SSSceneManager::Screen("ZiVuriPopup_HeroBook");
    AwaitOnTop("ZiVuriPopup_HeroBook");
    TakeShowData(TakeShowData::Kind::STAGE, ITS_FIRST_FLOOR).Go();
    AwaitOnTop("ZiVuriScreen_DungeonList");
    Seconds(1);
    const auto& choice = *PreLocalStatus::g_SelectStageInfo;
    EXPECT_NE(UserData::lRiftDungeonDatas->Datas.front()->AreaIndex, RIFT);
    EXPECT_EQ(choice.nAreaIndex, RIFT);
    // The chosen ID has to belong to the rift asked for, not only the area index.
    EXPECT_EQ(UserData::lRiftDungeonDatas->GetData(choice.nRID)->AreaIndex, RIFT);
}

using QuestsInBattle = BattleTest;

TEST_F(QuestsInBattle, AWinCountsAlikeOnBothSides) {
    constexpr int QUESTS[] = {FIRST_MAIN_QUEST, DAILY_BATTLES, FIRST_BATTLE_ACHIEVEMENT};
    LogIn("advanced", [&](Account& player) {
        // All three start from 0, so one win must bring each of them to exactly 1.
        for (int quest : QUESTS) SetCountOf(player, quest, 0);
    });
    Enter(100101);
    PlayToEnd();
    // This reads the client's own count, and the fresh login after it brings in the server's.
    for (int quest : QUESTS) EXPECT_EQ(ProgressOf(QuestRowOf(quest)), 1) << quest;
    ExpectFreshLoginAgrees();
}

TEST_F(QuestsInBattle, ALevelsRewardNeedsThatLevelAndItsPackAndIsPaidOnce) {
    constexpr int PLAYER_LEVEL_ITEM1 = 4016;
    LogIn("new");
    // One achievement is turned by editing its row into whatever quest a call of claim needs, so
    // no fitting row has to exist in the table.
    auto& quest = Edit<DataQuest_Achievement>(FIRST_BATTLE_ACHIEVEMENT).excelData;
    auto claim = [&](int category, int level) {
        quest.type = static_cast<int>(PLAYER_LEVEL);
        quest.category = category;
        quest.require = level;
        NetworkManager::SendPacket_QuestReward(FIRST_BATTLE_ACHIEVEMENT);
        bool isGranted = AwaitReply();
        Seconds(2);
        SSSceneManager::CloseAllPopUp();
        Seconds(1);
        return isGranted;
    };
    int plain = static_cast<int>(_tagQUESTCATEGORY::PLAYER_LEVEL), owned = AmountOwned(quest.rewarditem);
    // The new account is at level 1: level 2 is out of reach, and level 1 through the category of
    // the pack is refused without that pack. Only the plain claim for level 1 goes through, and
    // only once, so the reward arrives a single time.
    EXPECT_FALSE(claim(plain, 2));
    EXPECT_FALSE(claim(PLAYER_LEVEL_ITEM1, 1));
    EXPECT_TRUE(claim(plain, 1));
    EXPECT_FALSE(claim(plain, 1));
    EXPECT_EQ(AmountOwned(quest.rewarditem), owned + quest.count);
    ExpectFreshLoginAgrees();
}

}  // namespace
