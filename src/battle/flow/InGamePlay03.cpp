/*
 * Connects the battle screen to the scene system: it hides the menu while shown, turns the back
 * key and the pause button into HUD cues, and objects to leaving while the outcome is open. Giving
 * up and the plain result popup also start here.
 */
#include "battle/flow/InGamePlay03.h"

#include "battle/end/BattleEnd.h"
#include "battle/field/GameManager.h"
#include "battle/flow/ScreenCues.h"
#include "data/ResManagerMessage.h"
#include "engine/objects/ComponentClass.h"
#include "framework/UtilEventManager.h"
#include "framework/overlays/UILoading.h"
#include "framework/scenes/SSSceneManager.h"
#include "ui/popups/OpTypedPopupResult.h"

COMPONENT(InGamePlay03, SSController) HANDLERS(OnPauseButtonTap, OnExitButtonTap, OnGameResult);

void InGamePlay03::OnEnable() {
    SSController::OnEnable();
    UtilEventManager::hitCheckGameMenu(GetObject().Name());
}

void InGamePlay03::OnShow() {
    SSController::OnShow();
    SSSceneManager::HideMenu();
}

void InGamePlay03::OnHide() {
    SSController::OnHide();
    SSSceneManager::ShowMenu();
}

void InGamePlay03::OnKeyBack() {
    if (CheckSceneWaitKey()) return;
    // The back key means pause only when no popup is open; otherwise the base class deals with it.
    if (SSSceneManager::Instance() && SSSceneManager::GetPopUpCount() == 0) return OnPauseButtonTap();
    SSController::OnKeyBack();
}

/// A battle has ways out of its own, which report it. It does not go on under another screen.
Objection InGamePlay03::OnLeave(Leaving how) {
    // An empty objection lets the screen go. A replay may be closed even while its outcome is
    // open.
    if (!BattleEnd::IsOutcomeOpen() || (how == Leaving::CLOSED && GameManager::IsReplay())) return {};
    return {ResManagerMessage::GetMsg("Battle_NotNow")};
}

void InGamePlay03::OnPauseButtonTap() {
    if (!SSSceneManager::Instance()) return;
    bool isLooking = GameManager::GetInstance()->GetGamePlayerStatus() == GamePlayStutas::Info;
    Cue<>& button = isLooking ? g_Screen->OnInfoBtnClick : g_Screen->OnExitClick;
    // With no listener the base class handles the key. Calling this class's own OnKeyBack() would
    // lead straight back here and never end.
    if (button.IsEmpty()) return SSController::OnKeyBack();
    button();
}

void InGamePlay03::OnExitButtonTap() {
    if (SSSceneManager::Instance()) BattleEnd::EndGame(_tagGAME_RESULT_TYPE::LOSE, false);
}

void InGamePlay03::OnGameResult(int resultStar) {
    auto goHome = [](auto&&...) {
        SSSceneManager::CheckSceneClose("OpTypedPopup");
        UILoading::ShowLoading(true);
        SSSceneManager::Screen("ZiVuriScreen02");
    };
    SSSceneManager::PopUp("OpTypedPopup", Ptr(new OpTypedPopupResult(resultStar, goHome)));
}
