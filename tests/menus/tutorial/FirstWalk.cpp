/*
 * Walks through the tutorial as a player would, tapping where it points and otherwise closing
 * popups or fighting. PlayUntil is the loop behind it: in each round it tries Follow, then
 * TapAway, then Fight, and the first that acts ends the round. Each returns whether it did
 * something, and from this the loop tells progress from being stuck. The steps that were followed
 * are kept for the error text.
 */
#include "tests/menus/tutorial/FirstWalk.h"

#include "battle/camera/InGameCameraControl.h"
#include "battle/field/PlayerManager.h"
#include "battle/field/map/MapManager.h"
#include "engine/base/Clock.h"
#include "engine/base/Format.h"
#include "engine/board/BoardCamera.h"
#include "engine/screen/Graphic.h"
#include "engine/screen/Screens.h"
#include "engine/screen/input/Touch.h"
#include "framework/scenes/TutorialGate.h"
#include "menus/tutorial/engine/LessonDirector.h"
#include "menus/tutorial/engine/LessonDirectorScript.h"
#include "state/hero/HeroData.h"
#include "state/hero/HeroStore.h"
#include "tests/tours/ScreenCheck.h"
#include "util/stage/StageQueries.h"

using namespace TutorialGate;

void FirstWalk::Begin() {
    Start();
    Enter();
}

// Two clocks guard the walk. Any act renews acted, but only a followed step renews guided. Closing
// popups and fighting for 400 seconds therefore still fails, although it never idles for 25. It
// throws, so the calling test ends there.
void FirstWalk::PlayUntil(const std::function<bool()>& isSo) {
    constexpr double LONGEST_UNGUIDED = 400, LONGEST_IDLE = 25;
    double guided = Clock::RealTime(), acted = guided;
    while (!isSo()) {
        double now = Clock::RealTime();
        if (now > guided + LONGEST_UNGUIDED || now > acted + LONGEST_IDLE || HasFailure())
            throw std::runtime_error(Format("The child is lost on {0}, after step {1}.",
                                            SSSceneManager::GetTopSceneName(),
                                            followed.empty() ? 0 : followed.back()));
        if (Follow())
            guided = acted = Clock::RealTime();
        else if (TapAway() || Fight())
            acted = Clock::RealTime();
        Seconds(0.4f);
    }
}

void FirstWalk::PlayToStep(int index) {
    // Asks for the exact index, so the step must still be current when the loop looks, about every
    // 0.4 seconds of play.
    PlayUntil([=] { return CurrentTutorialIndex() == index; });
}

void FirstWalk::ExpectAllWasLearnt() {
    // Lets the last request be answered first, as the checks below read what it stored.
    AwaitReply();
    Ptr<HeroData> borin = UserData::dHeroDatas->GetDataByHeroID(BORIN);
    EXPECT_TRUE(UtilFunction::IsStageCleared(100102));
    EXPECT_EQ(UserData::dHeroDatas->Datas.Count(), 6u) << "five, one summoned, and the fairy gone";
    EXPECT_GT(borin->Level, UserData::dHeroDatas->GetDataByHeroID(1104)->Level);
    EXPECT_EQ(borin->dRuneDatas->Datas.Count(), 1u);
    EXPECT_FALSE(IsShowTutorial());
}

bool FirstWalk::Follow() {
    int index = CurrentTutorialIndex();
    Ptr<frameClass> frame = Quillmark::LessonDirector::tutorial::Now().ldObject->frame_data;
    // A step that opens a popup is not tapped here; the popup is left to the other two.
    if (!frame || frame->OpensPopup()) return false;
    if (gallery) Seconds(2), gallery->Add(std::to_string(index), Capture());
    // Taking the picture waits two seconds, in which the tutorial may have moved on. The place to
    // tap would then be that of another step.
    if (CurrentTutorialIndex() != index) return false;
    Ref<Object> hand = Find("Canvas_Tutorial/Arrow UI");
    // Without an arrow any place will do, so it taps the middle of the screen.
    glm::vec2 there = hand ? glm::vec2(hand->WorldPosition()) : Screens::Size() / 2.f;
    // The tap has to land on the tutorial itself. While something else lies on top, it would press
    // that instead, so the step is left for the next round.
    if (Touch::Find(there)->GetObject().Path().find("Canvas_Tutorial") == std::string::npos)
        return false;  // yet
    if (Ref<Object> bubble = Find("Canvas_Tutorial/Text UI"); bubble && hand) {
        EXPECT_FALSE(PixelsOf(*bubble).Contains(there)) << index << " hides its target";
    }
    followed.push_back(index);
    TapAt(there);
    if (!hand && CurrentTutorialIndex() == index) TapAt(there);  // the first has shown the rest of the line
    EXPECT_NE(CurrentTutorialIndex(), index) << "does not end with a tap where it points";
    return true;
}

bool FirstWalk::TapAway() {
    std::string top = SSSceneManager::GetTopSceneName();
    bool isShow = top == "ZiVuriPlay02" || top == "ZiVuriPopup_BattleResult" || top == "ZiVuriScreen_GetHero";
    // These three screens wait for a tap without counting as popups, so they are let through even
    // when the count is 0.
    if (!isShow && SSSceneManager::GetPopUpCount() == 0) return false;
    // These are the tutorial's to close.
    if (top == "ZiVuriScreen_MainQuest" || top.starts_with("ZiVuriPopup_Rune_")) return false;
    if (top == "OpTypedPopup" && IsWaitTutorial()) return false;
    // The first button that is found wins, so the order is a preference. In a battle usually none
    // is found, and the turn falls to Fight.
    for (std::string way : {"LvUpTourch", "Touch", "GetButton", "CloseButton", "YesButton", "OkButton",
                            "TouchButton", "ZiVuriScreen_GetHero/NextButton"}) {
        // An entry that already begins with the top screen's name is a full path and is used as it
        // is. Others are looked up below it: OkButton becomes OpTypedPopup/OkButton.
        Ref<Object> button = Find(way.starts_with(top) ? way : top + "/" + way);
        if (!button) continue;
        LookAt(button);
        TapAt(PixelsOf(*button).Center());
        return true;
    }
    return false;
}

bool FirstWalk::Fight() {
    if (SSSceneManager::GetTopSceneName() != "ZiVuriPlay02") return false;
    if (!IsShown("PassButton")) return TapAt({1, 1}), true;  // keeps the screen awake
    auto tapHex = [this](const Ref<Hex>& hex) {
        TapAt(InGameCameraControl::GetInstance()->camera->ToScreen(hex->WorldPosition()));
    };
    Ref<PlayerBase> own = PlayerManager::GetInstance()->GetCurrentTurnPlayer(), enemy;
    // Takes the first enemy at hand and replaces it by one that can be attacked. If none can, the
    // first stays and serves as the goal to walk to.
    for (Ref<PlayerBase> unit : PlayerManager::GetAllUnit())
        if (!unit->m_bPlayerTeam && (!enemy || unit->m_sCurHex->m_bAttackable)) enemy = unit;
    if (!enemy) return true;
    if (enemy->m_sCurHex->m_bAttackable) return tapHex(enemy->m_sCurHex), true;
    Ref<Hex> nearest = std::ranges::min(MapManager::GetInstance()->m_lMoveAbleHexs, {}, [&](auto& hex) {
        return glm::distance(hex->WorldPosition(), enemy->GetObject().WorldPosition());
    });
    if (nearest != own->m_sCurHex) tapHex(nearest), Seconds(2);
    // Looked for again after the move, since the button may be gone by then.
    if (Ref<Object> pass = Find("PassButton")) TapAt(PixelsOf(*pass).Center());
    return true;
}
