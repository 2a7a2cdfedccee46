/*
 * Covers the change from the menus to a battle. OnSet shows the picture, closes the popups and
 * opens the battle; once that is active, slideOut waits a little and closes this scene. The flag
 * bGameLoadingTip is true for as long as the cover stands.
 */
#include "boot/loading/LoadingScreen.h"

#include "engine/objects/ComponentClass.h"
#include "engine/sound/Music.h"
#include "framework/Memory.h"
#include "framework/overlays/UILoading.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/scenes/SceneLayers.h"
#include "state/stage/PreLocalStatus.h"

using PreLocalStatus::g_SelectStageInfo;

COMPONENT(LoadingScreen, SSController) FIELDS(canvas_ready, waitTimeMin) NEEDS(canvas_ready);

void LoadingScreen::OnSet(const Value& data) {
    SSController::OnSet(data);
    constexpr float OVER_THE_BATTLE = 0.7f;
    SceneLayers::SetLayer(GetObject(), OVER_THE_BATTLE);
    g_SelectStageInfo->bGameLoadingTip = true;
    UILoading::ShowLoading(false);
    canvas_ready->SetActive(true);
    Music::Pause();
    Guard("Fill", [&] { Fill(data); });  // the battle is paid for, whatever its picture does
    ClosePopups();
    // Its own name is among the kept scenes, so that the clearing in OpenBattle does not end the
    // screen that has to wait for the battle.
    OpenBattle({GetObject().Name()}, Safe([this](SSController&) { StartRoutine(slideOut()); }));
}

void LoadingScreen::OnDisable() {
    SSController::OnDisable();
    // Cleared here too, in case the screen is disabled before slideOut gets that far.
    g_SelectStageInfo->bGameLoadingTip = false;
}

void LoadingScreen::ClosePopups() {
    SSSceneManager::CheckSceneClose("ZiVuriPopup_Select_ExploreStage");
    SSSceneManager::CheckSceneClose("ZiVuriPopup_Start_Explore");
}

void LoadingScreen::OpenBattle(std::vector<std::string> kept, SSCallBackDelegate onActive) {
    SSSceneManager::HideMenu();
    kept.push_back("ZiVuriLobbyMenu");
    // The old scenes go and their memory is cleared before the battle loads, which keeps the two
    // from being held together.
    SSSceneManager::DestroyInactiveScenes(kept);
    UtilFunction::ClearMemory();
    SSSceneManager::Screen("ZiVuriPlay02", {}, std::move(onActive));
}

Routine LoadingScreen::slideOut() {
    co_await Seconds(waitTimeMin);
    canvas_ready->SetActive(false);
    g_SelectStageInfo->bGameLoadingTip = false;
    SSSceneManager::CheckSceneClose(GetObject().Name());
}
