/*
 * Adds to the general scene manager what this game needs: a title during loading, a lost
 * connection on pause, and the forced close. Each overridden method also calls the one of
 * SSSceneManager, which does the work with scenes. BeginWithPage changes the first screen and
 * therefore has to run before that one is loaded.
 */
#include "boot/ZiVuriManager.h"

#include "engine/objects/ComponentClass.h"
#include "engine/screen/input/Input.h"
#include "framework/Memory.h"
#include "framework/elements/Hierarchy.h"
#include "framework/overlays/GameUI_Notice.h"
#include "framework/sdk/LPPlugController.h"
#include "net/NetworkManager.h"

COMPONENT(ZiVuriManager, SSSceneManager) FIELDS(GameLoading);

void ZiVuriManager::OnEnable() {
    SSSceneManager::OnEnable();
    Listen(LPPlugController::Instance()->OnForceClose, &ZiVuriManager::OnForceClose);
}

void ZiVuriManager::OnStart() {
    // The notices are looked up and the memory is cleared before the base class starts its own
    // work.
    GameUI_Notice::FindObjects();
    UtilFunction::ClearMemory();  // of the scenes before it
    SSSceneManager::OnStart();
}

void ZiVuriManager::OnUpdate() {
    SSSceneManager::OnUpdate();
    // Goes through all events of the frame, as a pause may stand among others.
    for (const InputEvent& event : Input::Events())
        if (event.kind == InputEvent::PAUSE) NetworkManager::Disconnect();  // the next request connects anew
}

void ZiVuriManager::DestroyGameLoading() {
    // The field is emptied first, so a second call hands on only an empty reference.
    UtilFunction::DestroyObject(std::exchange(GameLoading, {}));
}

void ZiVuriManager::BeginWithPage(const std::string& page) {
    // Home is changed as well, so that going home leads back to the page and not into the game.
    m_FirstSceneName = m_HomeSceneName = page;
    // No login screen will come to take the title away.
    DestroyGameLoading();
}

void ZiVuriManager::OnForceClose(const std::string& msg) {
    NetworkManager::OnForceClose(msg);
}
