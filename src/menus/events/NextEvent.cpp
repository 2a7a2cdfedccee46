#include "menus/events/NextEvent.h"

#include "framework/overlays/UILoadScene.h"
#include "framework/overlays/UISceneAnimWaiter.h"
#include "framework/scenes/InputShields.h"
#include "framework/scenes/SSController.h"
#include "framework/scenes/SSSceneManager.h"
#include "util/event/EventPopups.h"

static bool AreScenesMoving() {
    return UILoadScene::IsShowWaiter() || UISceneAnimWaiter::IsShowingWaiter();
}

/// Who goes on from a greeting, to a preview or a shop, meets the next one when he is home again: this ends
/// with the home screen's routines.
static Routine GreetOnceAtRest() {
    constexpr float A_MOMENT = 0.1f, UNTIL_BUSY_SIGN = 0.4f;
    co_await RealSeconds(A_MOMENT);  // what the player has tapped may open another screen
    while (AreScenesMoving()) co_await NextFrame();
    if (SSSceneManager::GetPopUpCount() > 0) co_return;
    NetworkManager::CallbackHandlerNextPopup();
    co_await RealSeconds(UNTIL_BUSY_SIGN);  // the mailbox comes with a reply
}

void NextEvent() {
    auto home = SSSceneManager::Get_BeforeScreen("ZiVuriScreen02");
    if (!home) return;
    bool isAnotherDue = NetworkManager::HasNextPopup();
    auto greeting = home->StartRoutine(GreetOnceAtRest());
    SSSceneManager::Instance()->shields->StayDarkWhile([isAnotherDue, greeting] {
        return isAnotherDue && greeting->IsRunning() && !AreScenesMoving() &&
               SSSceneManager::GetPopUpCount() == 0;
    });
}
