#include "menus/events/NextEvent.h"

#include "framework/overlays/UILoadScene.h"
#include "framework/overlays/UISceneAnimWaiter.h"
#include "framework/scenes/SSController.h"
#include "framework/scenes/SSSceneManager.h"
#include "util/event/EventPopups.h"

/// Who goes on from a greeting, to a preview or a shop, meets the next one when he is home again: this ends
/// with the home screen's routines.
static Routine GreetOnceAtRest() {
    constexpr float TO_GO_ON = 0.1f;  // what the player has tapped may open another screen
    co_await RealSeconds(TO_GO_ON);
    while (UILoadScene::IsShowWaiter() || UISceneAnimWaiter::IsShowingWaiter()) co_await NextFrame();
    if (SSSceneManager::GetPopUpCount() > 0) co_return;
    NetworkManager::CallbackHandlerNextPopup();
}

void NextEvent() {
    if (auto home = SSSceneManager::Get_BeforeScreen("ZiVuriScreen02")) home->StartRoutine(GreetOnceAtRest());
}
