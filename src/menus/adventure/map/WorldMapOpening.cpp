/*
 * Runs what happens after the world map appears: the intro, the celebration of a completed star,
 * the news of a new mode, and at last the marker and the buttons. Check_Open_Star picks the step
 * to begin with, and the steps then hand over to one another up to WaitNewAreaNavi. They share the
 * deadline fTimeAniArea, by which they wait for the intro. The pending news lies in
 * g_SelectStageInfo and is reset once shown. While the celebration holds the screen,
 * OpenStar_Panel is active, and GiveScreenBack undoes that from wherever the sequence ends.
 */
#include "menus/adventure/map/WorldMapOpening.h"

#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "engine/base/Format.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "framework/AudioController.h"
#include "framework/Logging.h"
#include "framework/elements/UiElements.h"
#include "framework/overlays/UISceneAnimWaiter.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/scenes/TutorialGate.h"
#include "menus/adventure/Progress.h"
#include "menus/adventure/map/SelectAreaCard.h"
#include "menus/adventure/map/WorldArrow.h"
#include "menus/adventure/map/ZiVuriScreen_Area.h"
#include "net/NetworkManager.h"
#include "net/Tuning.h"
#include "state/stage/PreLocalStatus.h"
#include "util/event/EventPopups.h"
#include "util/stage/StageQueries.h"

using namespace UtilFunction;
using PreLocalStatus::g_SelectStageInfo;
using ResManagerMessage::GetMsg;

COMPONENT(WorldMapOpening, Component)
FIELDS(Button_Panel, UIFX_S_Area, OpenStar_Panel, UIFX_world_star, UIFX_world_open, m_openedPart, comptext_1,
       opentext_1)
NEEDS(Button_Panel, UIFX_S_Area, OpenStar_Panel, UIFX_world_star, UIFX_world_open, m_openedPart, comptext_1,
      opentext_1);

namespace {

constexpr float INTRO_SECONDS = 1.5f, STAR_SECONDS = 4, OPENED_SECONDS = 3.75f;
// Identifies the waiter, so showing and hiding it have to use this same name.
constexpr char INTRO_WAITER[] = "UIFX_S_Area";

std::string NameWithDifficulty(const DataStage_AreaBase::groupData& area) {
    constexpr int BEFORE_FIRST_DIFFICULTY = 90900;
    // Difficulty 2 reads message 90902.
    return area.excelData.areaname + " " + GetMsg(BEFORE_FIRST_DIFFICULTY + area.excelData.difficulty);
}

}  // namespace

bool CheckSeason2Tutorial() {
    constexpr int c_season2OpenTutorialIndex1 = 55001, c_season2OpenTutorialIndex2 = 55002;
    int lesson = TutorialGate::CurrentTutorialIndex();
    return lesson == c_season2OpenTutorialIndex1 || lesson == c_season2OpenTutorialIndex2;
}

void WorldMapOpening::OnCreate() {
    m_screen = GetObject().Get<ZiVuriScreen_Area>();
    Button_Panel->SetActive(false);
}

void WorldMapOpening::OnDisable() {
    // Zero means that no intro is timed, so the next opening sets a fresh deadline. The waiter and
    // the celebration are released here as well, since a sequence cut short cannot do it itself.
    fTimeAniArea = 0;
    UISceneAnimWaiter::ShowSceneAnimWaiter(false, INTRO_WAITER);
    GiveScreenBack();
}

void WorldMapOpening::PlayIntro() {
    StartRoutine(WaitAnimation_UIFX_S_Area());
}

Routine WorldMapOpening::WaitAnimation_UIFX_S_Area() {
    while (!m_screen->IsCheckTutorial) co_await NextFrame();
    if (TutorialGate::IsShowTutorial()) {
        // Before the end of the first season the buttons stay hidden here, and WaitNewAreaNavi
        // shows them when the lesson is over.
        if (IsStageCleared(WorldArrow::c_season1LastStage)) ShowButtons();  // the lesson points at one
        co_return;
    }
    UISceneAnimWaiter::ShowSceneAnimWaiter(true, INTRO_WAITER);
    // Switched off first so that switching it on is a real change even if the effect was still
    // active.
    UIFX_S_Area->SetActive(false);
    UIFX_S_Area->SetActive(true);
    fTimeAniArea = LogTime() + INTRO_SECONDS;
    co_await WaitForIntro();
    UISceneAnimWaiter::ShowSceneAnimWaiter(false, INTRO_WAITER);
    ShowButtons();
}

Routine WorldMapOpening::WaitForIntro() {
    // Waits at least one frame and reads the deadline anew each time, so an intro that starts
    // meanwhile lengthens the wait.
    do co_await NextFrame();
    while (!m_screen->IsCheckTutorial || LogTime() < fTimeAniArea);
}

// Can be called again while a sequence runs: the old one is stopped, and the screen it may have
// held is given back before another begins. Without news it goes straight to the marker.
void WorldMapOpening::Check_Open_Star(bool tellsNews) {
    SetUI_StopCoroutine(m_sequence);
    GiveScreenBack();
    // Gives the map its moment even when the intro has not set a deadline; one already set is left
    // alone.
    if (tellsNews && fTimeAniArea == 0) fTimeAniArea = LogTime() + INTRO_SECONDS;
    if (!tellsNews)
        m_sequence = StartRoutine(WaitNewAreaNavi());
    else if (g_SelectStageInfo->Open_Clear_All_Stage_AreaId > 0)
        m_sequence = StartRoutine(WaitEffectOpenStar());
    else
        m_sequence = StartRoutine(Check_Open_Area_Mode(true));
}

Routine WorldMapOpening::WaitEffectOpenStar() {
    constexpr int FIRST_AREA_ABOVE = 8;
    co_await WaitForIntro();
    // Leaves the pending star in place, so it can still be celebrated after the lesson.
    if (TutorialGate::IsShowTutorial()) co_return;

    int place = g_SelectStageInfo->Open_Clear_All_Stage_AreaId;
    int stars = g_SelectStageInfo->Open_Clear_All_Stage_Star;
    Ref<SelectAreaCard> card = m_screen->StoryCard(place);
    auto done = FindRowOf<DataStage_AreaBase>(Adventure::AreaIndex(stars, place));
    // The star number is checked against the card because it becomes an index below: 2 picks
    // StarImg[1], and 0 would fall outside.
    if (card && done && stars >= 1 && stars <= std::ssize(card->StarImg)) {
        // Jumps without a timed scroll, so that the card is in view before the star flies to it.
        // Places from 8 on lie in the upper half.
        GetObject().Get<WorldArrow>()->Move_WorldArrow(place >= FIRST_AREA_ABOVE, false);
        while (SSSceneManager::IsWaitSceneCoroutine()) co_await NextFrame();
        SSSceneManager::HideMenu();
        // Added after the wait above has ended; added earlier, the loop would wait for this very
        // key.
        SSSceneManager::AddWaitSceneCoroutine(GetObject().Name());
        UIFX_world_star->SetActive(false);
        UIFX_world_open->SetActive(false);
        OpenStar_Panel->SetActive(true);
        co_await ShowStarOn(card->StarImg[static_cast<size_t>(stars - 1)]);
        ShowOpened(*done);
        co_await Seconds(OPENED_SECONDS);
        GiveScreenBack();
    } else {
        LogError(
            Format("*** Error , name={0}::Check_OpenStar(), Open_Clear_All_Stage_AreaId={1}, "
                   "Open_Clear_All_Stage_Star={2}",
                   GetObject().Name(), place, stars));
    }
    // Reset before the redraw, since the cards hold back their marker as long as the area is above
    // 0. It also happens after the error, so bad values are not tried again.
    g_SelectStageInfo->Open_Clear_All_Stage_AreaId = g_SelectStageInfo->Open_Clear_All_Stage_Star = 0;
    m_screen->DrawUI();  // the marker was held back for this
    // No event popup follows a celebration, but a new mode is still announced.
    co_await Check_Open_Area_Mode(false);
}

Routine WorldMapOpening::ShowStarOn(Ref<Object> star) {
    co_await Seconds(0.1f);
    AudioController::PlayEffect("World_star");
    UIFX_world_star->SetActive(true);
    for (float end = LogTime() + STAR_SECONDS; LogTime() < end;) {
        // Set again every frame so that the effect stays on the star if the map moves below it.
        UIFX_world_star->SetWorldPosition(star->WorldPosition());
        co_await NextFrame();
    }
    UIFX_world_star->SetActive(false);
}

// The next area is the same place one difficulty higher: after 206 comes 306. Without such a row
// the text is empty and the opened part hidden.
void WorldMapOpening::ShowOpened(const DataStage_AreaBase::groupData& done) {
    int difficulty = done.excelData.difficulty;
    auto next =
        FindRowOf<DataStage_AreaBase>(Adventure::AreaIndex(difficulty + 1, done.excelData.ui_area_id));
    comptext_1->SetText(NameWithDifficulty(done));
    opentext_1->SetText(next ? NameWithDifficulty(*next) : "");
    // Finishing the first difficulty announces the second only if the stage named by the tuning
    // value is cleared; from the second on, the row alone is enough.
    m_openedPart->SetActive(next &&
                            (difficulty > 1 || IsStageCleared(Tuning("c_adventure_mode_open_stage"))));
    if (difficulty < Adventure::DIFFICULTIES)
        AudioController::PlayEffect(difficulty == 1 ? "World_open_01" : "World_open_02");
    UIFX_world_open->SetActive(true);
}

// The active panel serves as the sign that the screen is held, which makes repeated calls
// harmless: the key is removed and the menu shown once for each celebration.
void WorldMapOpening::GiveScreenBack() {
    if (!OpenStar_Panel->ActiveSelf()) return;
    OpenStar_Panel->SetActive(false);
    SSSceneManager::RemoveWaitSceneCoroutine(GetObject().Name());
    SSSceneManager::ShowMenu();
}

Routine WorldMapOpening::Check_Open_Area_Mode(bool showEventPopup) {
    if (m_screen->CheckSceneWaitKey()) co_await NextFrame();
    // Reading the mode also resets it, so it is announced once, and the redraw below finds no
    // pending news that would hold back the marker.
    if (int mode = std::exchange(g_SelectStageInfo->Open_Area_Mode, 0); mode > 0) {
        AudioController::PlayEffect("POPUP_open_newmode");
        SSSceneManager::PopUp("ZiVuriPopup_TutorialStory", List{Format("UIFX_map_open_{0}", mode), Value()});
        m_screen->DrawUI();
    } else if (showEventPopup) {
        // Events get their turn only when there is no new mode to announce.
        NetworkManager::ShowWorldMapEventPopup();
    }
    co_await WaitNewAreaNavi();
}

// The common end of the sequences. In the lessons on the second season the cards keep their marker
// but lose its glow.
Routine WorldMapOpening::WaitNewAreaNavi() {
    co_await WaitForIntro();
    bool isInLesson = TutorialGate::IsShowTutorial();
    for (auto& card : m_screen->SelectAreaList)
        card->ShowNewAreaEffect(!(isInLesson && CheckSeason2Tutorial()));
    // An earlier lesson keeps the buttons away until it ends. Once the first season is over they
    // appear even during a lesson.
    while (TutorialGate::IsShowTutorial() && !IsStageCleared(WorldArrow::c_season1LastStage))
        co_await NextFrame();
    ShowButtons();
}
