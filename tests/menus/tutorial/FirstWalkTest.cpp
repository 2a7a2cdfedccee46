/*
 * Plays the tutorial from its first step to its last and checks that it can be finished,
 * interrupted and taken up again. Begin() starts a session, PlayUntil() and PlayToStep() carry it
 * on until a condition or a step is reached, and OnServer() reads or changes the account behind
 * the client's back. Where a test has changed the account that way, it calls Begin() again before
 * it plays on, so that the client meets the new state. The list in followed tells afterwards which
 * steps the walk has met.
 */
#include "battle/camera/InGameCameraControl.h"
#include "battle/end/BattleEnd.h"
#include "battle/field/PlayerManager.h"
#include "data/RowOf.h"
#include "data/quest/DataQuest_Tutorial.h"
#include "engine/base/Format.h"
#include "engine/board/BoardCamera.h"
#include "engine/objects/Frame.h"
#include "engine/screen/Graphic.h"
#include "engine/screen/Screens.h"
#include "engine/screen/input/Touch.h"
#include "framework/scenes/TutorialGate.h"
#include "framework/settings/PlayerPrefManager.h"
#include "menus/shared/heroes/HeroItemList.h"
#include "sandbox/item/Grant.h"
#include "sandbox/quest/Lessons.h"
#include "sandbox/stage/Progress.h"
#include "state/account/SessionChoices.h"
#include "state/stage/PreLocalStatus.h"
#include "tests/menus/tutorial/FirstWalk.h"
#include "tests/tours/ScreenCheck.h"
#include "util/stage/StageQueries.h"

using namespace TutorialGate;

namespace {

// FIRST_VICTORY also tells the two battles apart: while it is not complete, a running battle is
// the first one.
constexpr int OPENING = 50711, WELCOME = 50101, TO_ADVENTURE = 50102, FIRST_VICTORY = 50107;

// The walk without any disturbance. Afterwards the shortcut must lead to the hero's third tab, a
// fresh login must agree with what the client believes, and a second session must bring no step
// back.
TEST_F(FirstWalk, LeadsAChildThroughBattlesSummonLevelQuestAndRune) {
    gallery = Gallery::IfAsked("first_walk");
    Begin();
    bool hasHeardATip = false;
    // The condition is asked again and again during the walk, so it can also note what is only
    // seen in passing. After the walk the battle and its speech are gone.
    PlayUntil([&] {
        hasHeardATip |= IsShown("ZiVuriPlay02/Speech");
        return IsTutorialComplete(FAREWELL);
    });
    if (gallery) gallery->WriteSheets();
    EXPECT_TRUE(hasHeardATip);
    ExpectAllWasLearnt();

    Tap("MainQuestButton");
    Seconds(2);
    Tap("ShortcutButton");  // to the only quest that is left, a rune's enhancement
    Until([] { return SSSceneManager::GetTopSceneName() == "ZiVuriScreen_HeroInfo"; });
    Seconds(2);
    EXPECT_TRUE(IsShown("TabPage3"));
    ExpectFreshLoginAgrees();

    for (int index : followed) EXPECT_TRUE(IsTutorialComplete(index)) << index << " would come again";
    Begin();
    // Gives a step that starts late the time to show itself, before its absence is taken for
    // granted.
    Seconds(5);
    EXPECT_FALSE(IsShowTutorial());
}

// The language is chosen before Begin(), so that the session starts with it. One syllable in the
// welcome is proof enough of the Korean text; the rest of the walk shows that no step gets stuck
// in that language.
TEST_F(FirstWalk, SpeaksKoreanToAKoreanChild) {
    gallery = Gallery::IfAsked("first_walk_korean");
    PlayerPrefManager::Setting_Language = "Korean";
    Begin();
    UserData::m_bSaveIngameAuto = true;
    PlayToStep(WELCOME);
    Seconds(3);
    EXPECT_NE(Text("Canvas_Tutorial/Text UI/Line").find("네"), std::string::npos);
    PlayUntil([] { return IsTutorialComplete(FAREWELL); });
    if (gallery) gallery->WriteSheets();
}

// Each of the two battles is lost once, and each defeat must lead to its own retry step, from
// which the walk still reaches the end with everything learnt.
TEST_F(FirstWalk, HelpsTheChildUpAfterADefeatInEitherBattle) {
    constexpr int FIRST_RETRY = 50108, SECOND_RETRY = 50118;
    gallery = Gallery::IfAsked("first_walk_defeats");
    Begin();
    for (auto [step, isSecond] : {std::pair{FIRST_RETRY, false}, {SECOND_RETRY, true}}) {
        // Waits for a battle under way. In the first round FIRST_VICTORY must still be open, in
        // the second it must be complete; without this the second defeat could fall into the
        // repeated first battle.
        PlayUntil([&, isSecond = isSecond] {
            return SSSceneManager::GetTopSceneName() == "ZiVuriPlay02" && IsShown("PassButton") &&
                   IsTutorialComplete(FIRST_VICTORY) == isSecond;
        });
        // Declares the running battle lost, since the walk itself plays to win.
        BattleEnd::EndGame(_tagGAME_RESULT_TYPE::LOSE, false);
        PlayToStep(step);
    }
    PlayUntil([] { return IsTutorialComplete(FAREWELL); });
    if (gallery) gallery->WriteSheets();
    ExpectAllWasLearnt();
}

// A hero given in the middle of the tutorial must not make the altar's step drop out: it has to be
// met exactly once.
TEST_F(FirstWalk, LeadsToTheAltarWhoeverHasAHeroAsAGift) {
    constexpr int AFTER_THE_MILL = 50201, TO_THE_ALTAR = 50203, GIFT = 1301;
    Begin();
    UserData::m_bSaveIngameAuto = true;
    PlayToStep(AFTER_THE_MILL);
    OnServer([](Account& player) { GrantHero(player, GIFT); });
    // The hero was added on the server only, so a new session is needed for the client to learn of
    // it.
    Begin();
    PlayUntil([&] {
        // Checked at each poll, as the popup may come and go during the walk: it must not open
        // before the step to the altar is complete.
        EXPECT_FALSE(IsOpen("ZiVuriPopup_GetRune") && !IsTutorialComplete(TO_THE_ALTAR))
            << "the scroll was won in the mill";
        return IsTutorialComplete(FAREWELL);
    });
    EXPECT_EQ(std::ranges::count(followed, TO_THE_ALTAR), 1);
}

// Breaks off the session at each moment not seen before and starts anew. Since every round either
// adds a moment to the set or reaches the end, the loop comes to a close.
TEST_F(FirstWalk, GoesOnThoughTheGameIsEndedAtEveryStepAndInEveryBattle) {
    std::set<std::string> ended;
    // True only at the first sight of a moment, because insert() reports whether the key was new.
    // If step 50101 is shown, the session ends there; when it shows again in the next session, the
    // key is known and the walk goes on. A battle has one key before the first victory and one
    // after it.
    auto isNewMoment = [&] {
        if (IsShown("ZiVuriPlay02/PassButton"))
            return ended.insert(Format("battle {0}", IsTutorialComplete(FIRST_VICTORY))).second;
        // IsShowTutorial() is asked first, so that no index is noted while no step is on the
        // screen.
        return IsShowTutorial() && ended.insert(std::to_string(CurrentTutorialIndex())).second;
    };
    do {
        Begin();
        UserData::m_bSaveIngameAuto = true;
        PlayUntil([&] { return IsTutorialComplete(FAREWELL) || isNewMoment(); });
    } while (!IsTutorialComplete(FAREWELL));
    // Guards the test itself: with few interruptions the walk would succeed without having proved
    // much.
    EXPECT_GT(ended.size(), 30u);
    ExpectAllWasLearnt();
}

// Recreates a session that ended after the server had carried out a deed but before it had noted
// the lesson. The next round's Begin() then meets an account with the deed done and its step open,
// and must get past it.
TEST_F(FirstWalk, GoesOnThoughTheGameIsEndedBetweenADeedAndItsReport) {
    constexpr int SUMMONED = 50205, FED = 50304, CLAIMED = 50405, EQUIPPED = 50508;
    for (int deed : {FIRST_VICTORY, SUMMONED, FED, CLAIMED, EQUIPPED, FAREWELL}) {
        Begin();
        UserData::m_bSaveIngameAuto = true;
        PlayUntil([=] { return IsTutorialComplete(deed); });
        // The report must have arrived before it is erased; a late one would put the records back.
        AwaitReply();
        // After the last step there is nothing left to resume, so its records stay for the check
        // below.
        if (deed == FAREWELL) break;
        OnServer([=](Account& player) {
            // Completing one step may save several indices, so all that its row lists in
            // listSaveData are removed together.
            auto isUnreported = [=](auto& done) {
                return std::ranges::count(RowOf<DataQuest_Tutorial>(deed)->listSaveData,
                                          done->nTutorialIndex) > 0;
            };
            // If nothing were erased, the round would not have interrupted anything.
            EXPECT_GT(std::erase_if(FinishedLessons(player).Datas, isUnreported), 0u) << deed;
        });
    }
    ExpectAllWasLearnt();
    // The walk was resumed several times, yet never thrown back to the welcome.
    EXPECT_EQ(std::ranges::count(followed, WELCOME), 1);
}

// Plays on after the tutorial through the stages 100103 to 100110 with what the child has earned,
// and stops at the first one that is not cleared.
TEST_F(FirstWalk, LeavesTheChildStrongEnoughToOpenTheSecondArea) {
    constexpr int THIRD_STAGE = 100103, DRAGONS_LAIR = 100110;
    Begin();
    UserData::m_bSaveIngameAuto = true;
    PlayUntil([] { return IsTutorialComplete(FAREWELL); });
    AwaitReply();
    for (const char* way : {"AdventureButton", "Area_1", "EnterButton"}) {
        Tap(way);
        Seconds(4);
    }
    bool hasSeenAmberwood = false;
    for (int stage = THIRD_STAGE; stage <= DRAGONS_LAIR; ++stage) {
        Tap("StartButton");
        PlayUntil([&] {
            // Noted while playing, since PlayUntil() also taps away what is put before it, this
            // announcement included.
            hasSeenAmberwood |= IsShown("Unlocked") && Text("Unlocked/Band/Title") == "Amberwood";
            return IsShown("Exits") && SSSceneManager::GetPopUpCount() == 0;
        });
        Seconds(1);
        ASSERT_TRUE(UtilFunction::IsStageCleared(stage)) << stage;
        // The last stage is left for the world, where the next area is announced; the others lead
        // straight to their successor.
        Tap(stage < DRAGONS_LAIR ? "NextButton" : "WorldButton");
        Seconds(4);
    }
    EXPECT_TRUE(hasSeenAmberwood);
    // Only waits and taps nothing, so that the announcement is still there to be read.
    Until([&] { return IsShown("Unlocked"); }, 20);
    EXPECT_EQ(Text("Unlocked/Band/Title"), "Rune Caverns");
}

// Forgetting the lessons from ARENA upwards also covers BOOK and THE_NORTH, whose numbers are
// higher. Each place is then opened for the first time, and its step must be complete in the
// client and on the server.
TEST_F(FirstWalk, LaterPlacesAreExplainedAtTheFirstVisit) {
    constexpr int ARENA = 50801, BOOK = 51003, THE_NORTH = 55002;
    GoHome("advanced", [](Account& player) {
        std::erase_if(FinishedLessons(player).Datas,
                      [](auto& done) { return done->nTutorialIndex >= ARENA; });
    });
    Tap("AdventureButton");
    PlayUntil([] { return IsTutorialComplete(THE_NORTH); });
    for (auto [scene, step] :
         {std::pair{"ZiVuriScreen_Arena_Lobby", ARENA}, {"ZiVuriPopup_HeroBook", BOOK}}) {
        Seconds(2);
        SSSceneManager::AddScreen(scene);
        PlayUntil([step = step] { return IsTutorialComplete(step); });
    }
    AwaitReply();
    OnServer([](Account& player) {
        for (int step : {ARENA, BOOK, THE_NORTH}) EXPECT_TRUE(FinishedLessons(player).GetData(step)) << step;
    });
}

// The area screen is opened as it is after a victory, with the fields that tell of a completed
// area filled in by hand. The speech about the north must come here too, and lead on to the step
// after it.
TEST_F(FirstWalk, ShowsTheNorthAlsoToWhoHasJustWonTheLastStarOfAnArea) {
    constexpr int SPEECH = 55001;
    GoHome("advanced", [](Account& player) {
        std::erase_if(FinishedLessons(player).Datas,
                      [](auto& done) { return done->nTutorialIndex >= SPEECH; });
    });
    PreLocalStatus::g_SelectStageInfo->Open_Clear_All_Stage_AreaId = 7;
    PreLocalStatus::g_SelectStageInfo->Open_Clear_All_Stage_Star = 1;
    SSSceneManager::Screen("ZiVuriScreen_Area", List{true});
    PlayToStep(SPEECH + 1);  // which points at the arrow
}

// Rewrites two rows of the tutorial's table to try what a step can carry: a story, a condition to
// wait for, a place to lead to, and a gift.
TEST_F(FirstWalk, AStepMayTellAStoryShowAGiftWaitForMailAndLeadToAHero) {
    constexpr int BOOK = 51003, ON_THE_MAP = 55001, AFTER_THE_MILL = 10250, WORN_SCROLL = 900011;
    GoHome("advanced", [](Account& player) {
        std::erase_if(FinishedLessons(player).Datas, [](auto& done) { return done->nTutorialIndex >= BOOK; });
    });
    // RowOf() hands out the rows as const; the cast lets the test change them in place, before the
    // steps that use them begin.
    auto row = [](int index) -> auto& {
        return const_cast<DataQuest_Tutorial::groupData&>(*RowOf<DataQuest_Tutorial>(index));
    };
    auto& step = row(ON_THE_MAP);
    step.excelData.story_Index = AFTER_THE_MILL;
    step.listBeforeMethod = {{"MailCount", 1, ""}};
    step.shortcutData = {"ZiVuriScreen_HeroInfo", BORIN, ""};
    Tap("AdventureButton");
    // Until() does not tap, so the story is seen before PlayUntil() taps it away.
    Until([&] { return IsShown("Left/Words"); });
    PlayUntil([] { return IsTutorialComplete(ON_THE_MAP); });
    Seconds(2);
    EXPECT_EQ(SSSceneManager::GetTopSceneName(), "ZiVuriScreen_HeroInfo");

    row(BOOK).excelData.reward_Item = WORN_SCROLL;
    SSSceneManager::AddScreen("ZiVuriPopup_HeroBook");
    Until([&] { return IsShown("ZiVuriPopup_GetRune"); });
    PlayUntil([] { return IsTutorialComplete(BOOK); });
}

// While a step points at a button, the dark lies over the others and the back key only brings a
// message. When the step is stopped, the button must return to its old parent and place, and the
// step must stay open.
TEST_F(FirstWalk, OnlyItsTargetCanBePressedAndThatGoesBackToItsPlace) {
    Begin();
    PlayToStep(WELCOME);
    Rect before = PixelsOf(*Find("AdventureButton"));
    std::string path = Find("AdventureButton")->Path();
    PlayToStep(TO_ADVENTURE);
    EXPECT_EQ(Touch::Find(PixelsOf(*Find("HeroButton")).Center())->GetObject().Name(), "DarkBackgroundUI");
    EXPECT_EQ(Touch::Find(PixelsOf(*Find("NaviButton")).Center())->GetObject().Name(), "DarkBackgroundUI");
    Seconds(1);
    Back();
    EXPECT_EQ(Text("UIToastMsg"), "You can't go back during the tutorial.");

    // On a wider screen the lifted button must keep its distance of 14 from the right edge. The
    // old size is set again before the comparison, because the remembered rectangle was measured
    // in it.
    Screens::SetSize({1536, 640});
    Frames(3);
    EXPECT_EQ(PixelsOf(*Find("AdventureButton")).max.x, 1536 - 14);
    Screens::SetSize({1138, 640});
    StopTutorial();
    Frames(3);
    EXPECT_EQ(Find("AdventureButton")->Path(), path);
    EXPECT_EQ(PixelsOf(*Find("AdventureButton")), before);
    EXPECT_FALSE(IsTutorialComplete(TO_ADVENTURE));
}

// Looks at each drawn frame of the whole walk and collects complaints in one string, so that a
// failure names all the steps concerned.
TEST_F(FirstWalk, NothingFlashesBetweenTwoSteps) {
    constexpr int TOO_LONG_FOR_A_FLASH = 30;  // frames
    Begin();
    std::string flashes;
    int lastStep = CurrentTutorialIndex(), bright = 0;
    Frame::Set(Frame::DRAW, [&] {
        int step = CurrentTutorialIndex();
        // A step that is gone without being complete has only flickered. Putting WELCOME in its
        // place keeps the same step from being reported again in the next frame.
        if (step == 0 && !IsTutorialComplete(lastStep))
            flashes += Format("{0} has only looked in. ", std::exchange(lastStep, WELCOME));
        if (IsShown("ZiVuriPopup_GetRune")) bright = TOO_LONG_FOR_A_FLASH;  // a gift lies in the light
        // Here bright still counts the frames up to the previous one. Five bright frames before
        // step 50102 are reported as a flash, while 30 or more pass as an intended pause.
        if (step > 0 && std::exchange(lastStep, step) != step && bright > 0 && bright < TOO_LONG_FOR_A_FLASH)
            flashes += Format("{0} frames before {1}. ", bright, step);
        Ref<Object> between = Find("UITutorial/Between");
        bright = between || IsShown("Canvas_Tutorial/DarkBackgroundUI") ? 0 : bright + 1;
        // The cover between two steps may be seen but must not catch a touch in the middle of the
        // screen.
        Ref<Graphic> touched = between ? Touch::Find(Screens::Size() / 2.f) : nullptr;
        EXPECT_FALSE(touched && &touched->GetObject() == between.Get()) << "after " << lastStep;
        EXPECT_FALSE(between && IsShown("ZiVuriScreen_GetHero"));
    });
    PlayUntil([] { return IsTutorialComplete(FAREWELL); });
    // The hook refers to local variables, so it is taken off before they go out of scope.
    Frame::Set(Frame::DRAW, {});
    EXPECT_EQ(flashes, "");
}

// The cover is laid in expectation of a next step. When that step cannot come because its target
// is hidden, the cover must vanish within a quarter of a second and leave the other buttons
// usable.
TEST_F(FirstWalk, TheDarkGoesWhenNoOtherStepFollows) {
    Begin();
    PlayToStep(WELCOME);
    Find("AdventureButton")->SetActive(false);  // of which the next one speaks
    Tap("EmptyBackgroundUI");
    Tap("EmptyBackgroundUI");
    EXPECT_TRUE(IsShown("UITutorial/Between"));
    Seconds(0.25f);
    EXPECT_FALSE(IsShown("UITutorial/Between"));
    Tap("HeroButton");
    EXPECT_TRUE(IsOpen("ZiVuriPopup_HeroExpansionMenu"));
    log.clear();
}

// Projects the feet of the hero whose turn it is through the battle's camera; that point must lie
// inside the frame of the lesson's hole.
TEST_F(FirstWalk, TheFirstBattleExplainsTheHeroWhoseTurnItIs) {
    constexpr char LESSON[] = "ZiVuriPopup_IngameTutorial_New";
    Begin();
    PlayUntil([=] { return SSSceneManager::GetTopSceneName() == LESSON; });
    Seconds(1);
    Tap("Touch");
    Seconds(1);
    glm::vec3 feet = PlayerManager::GetInstance()->GetCurrentTurnPlayer()->GetObject().WorldPosition();
    glm::vec2 seen = InGameCameraControl::GetInstance()->camera->ToScreen(feet);
    EXPECT_TRUE(PixelsOf(*Find("Hole/Frame")).Contains(seen));
}

// A tap on another hero in the list must neither choose it nor move the step on.
TEST_F(FirstWalk, NoCompanionCanBeGivenAwayInPlaceOfTheFairy) {
    constexpr int CHOOSE_THE_FAIRY = 50303;
    Begin();
    UserData::m_bSaveIngameAuto = true;
    PlayToStep(CHOOSE_THE_FAIRY);
    Seconds(1);
    Tap("HeroItem_001");
    EXPECT_EQ(CurrentTutorialIndex(), CHOOSE_THE_FAIRY);
    EXPECT_TRUE(Get<HeroItemList>("HeroList")->listHeroChoice.empty());
}

// Under a popup the step hides, and it returns once the popup is closed. If its target disappears,
// it ends with an entry in the log and frees the other buttons.
TEST_F(FirstWalk, AStepGivesWayToAPopupAndToALostTarget) {
    Begin();
    PlayToStep(TO_ADVENTURE);
    PopUp("ZiVuriScreen_Quest");
    EXPECT_FALSE(IsShowTutorial());
    Back();
    Until([] { return CurrentTutorialIndex() == TO_ADVENTURE; });

    Find("AdventureButton")->SetActive(false);
    Seconds(2);
    EXPECT_FALSE(IsShowTutorial());
    Tap("HeroButton");
    EXPECT_TRUE(IsOpen("ZiVuriPopup_HeroExpansionMenu"));
    EXPECT_TRUE(log.at(0).find("ChangePostion() #1") != std::string::npos) << log[0];
    log.clear();
}

// The connection is cut at the opening and again at the summon. The first time the step must still
// reach the server; the second time the question about the connection must be visible, with no
// cover left.
TEST_F(FirstWalk, ACutConnectionCanBeAnsweredWhileAStepIsSaved) {
    Begin();
    EXPECT_EQ(CurrentTutorialIndex(), OPENING);
    line.Cut();
    PlayToStep(TO_ADVENTURE);
    OnServer([](Account& player) { EXPECT_TRUE(FinishedLessons(player).GetData(OPENING)); });

    constexpr int SUMMON = 50205;  // whose "yes" stands where the next question comes
    UserData::m_bSaveIngameAuto = true;
    PlayToStep(SUMMON);
    line.Close();
    line.Cut();
    PlayUntil([] { return IsTutorialComplete(SUMMON); });
    EXPECT_TRUE(IsShown("OpTypedPopup") && !IsShown("UITutorial/Between"));
    log.clear();
}

// Six stages cleared elsewhere make most of the tutorial needless. After the new login only the
// two expected steps may come, and FAREWELL counts as complete although it is not among them.
TEST_F(FirstWalk, WhoHasGoneHisOwnWayIsNotCalledBack) {
    Begin();
    PlayToStep(WELCOME);
    OnServer([](Account& player) {
        for (int stage = 100101; stage <= 100106; ++stage) ClearStage(player, stage);
    });
    Begin();
    followed.clear();
    PlayUntil([] { return IsTutorialComplete(FAREWELL); });
    Seconds(5);
    EXPECT_EQ(followed, (std::vector{50201, 50719}));
    EXPECT_FALSE(IsShowTutorial());
    EXPECT_TRUE(UtilFunction::CheckGame_OpenGacha(false));
}

// At four steps that end with a request, the tap falls on the spot under the arrow while the
// connection is being cut. The walk must still reach the end with everything learnt.
TEST_F(FirstWalk, ALostReplyToATapThatEndsAStepIsHeardAfterAll) {
    constexpr int SUMMON = 50205, LEVEL = 50304, CLAIM = 50405, EQUIP = 50508;
    Begin();
    UserData::m_bSaveIngameAuto = true;
    for (int step : {SUMMON, LEVEL, CLAIM, EQUIP}) {
        PlayToStep(step);
        Seconds(1);
        CutDuring([&] { TapAt(glm::vec2(Find("Canvas_Tutorial/Arrow UI")->WorldPosition())); });
    }
    PlayUntil([] { return IsTutorialComplete(FAREWELL); });
    ExpectAllWasLearnt();
}

// Presses the back key in the gap after NextButton, as soon as a step shows or the scene no longer
// holds back keys. The walk must arrive in the next battle all the same.
TEST_F(FirstWalk, TheBackKeyDoesNotLeaveAStepThatIsAboutToBegin) {
    constexpr int NEXT_BATTLE = 50111, ITS_ENEMIES = 50115;
    Begin();
    UserData::m_bSaveIngameAuto = true;
    PlayToStep(NEXT_BATTLE);
    Tap("NextButton");
    Until([] { return IsShowTutorial() || !SSSceneManager::CheckSceneWaitKey(); });
    Back();
    PlayToStep(ITS_ENEMIES);
}

}  // namespace
