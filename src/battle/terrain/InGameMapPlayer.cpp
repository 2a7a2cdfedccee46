/*
 * Keeps the play status on a component that static calls look up in the scene, so callers need no
 * reference to it. Where the scene has none, a new status is dropped and reading gives Ready.
 */
#include "battle/terrain/InGameMapPlayer.h"

#include "battle/camera/InGameCamera.h"
#include "engine/objects/ComponentClass.h"
#include "engine/objects/Scenes.h"
#include "framework/Application.h"
#include "framework/scenes/SSSceneManager.h"

COMPONENT(InGameMapPlayer, Component) HANDLERS(goBackToLobby);

InGameMapPlayer::PlayStatusMode InGameMapPlayer::playStatus() {
    Ref<InGameMapPlayer> player = Scenes::FindComponent<InGameMapPlayer>();
    return player ? player->_playStatus : PlayStatusMode::Ready;
}

void InGameMapPlayer::SetPlayStatus(PlayStatusMode status) {
    if (auto player = Scenes::FindComponent<InGameMapPlayer>()) player->ChangeStatus(status);
}

void InGameMapPlayer::goBackToLobby() {
    if (!SSSceneManager::Instance()) return UtilFunction::AppQuit();
    // The camera's audio is ended before the screen changes; without a scene manager there is no
    // lobby to show, and the application quits instead.
    if (auto camera = InGameCamera::GetInstance()) camera->Audio_Destroy();
    SSSceneManager::Screen("ZiVuriScreen02");
}
