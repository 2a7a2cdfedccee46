/*
 * Pauses the music while the screen is enabled and lets FinishScene close it once per OnSet, which
 * resets the flag.
 */
#include "menus/shared/items/RevealScreen.h"

#include "engine/sound/Music.h"
#include "engine/sound/Sounds.h"
#include "framework/overlays/GameUI_Notice.h"
#include "framework/scenes/SSSceneManager.h"

void RevealScreen::OnEnable() {
    MenuScene::OnEnable();
    Music::Pause();
}

void RevealScreen::OnDisable() {
    MenuScene::OnDisable();
    SSSceneManager::Audio_BeforeMusic();
}

void RevealScreen::OnSet(const Value& data) {
    MenuScene::OnSet(data);
    isSceneClose = false;
    StopAllRoutines();
}

void RevealScreen::OnKeyBack() {
    if (!CheckSceneWaitKey()) FinishScene();
}

void RevealScreen::FinishScene() {
    // The flag is set only once IsOpenShow holds, so a tap that comes too early is ignored without
    // using up the one close.
    if (!IsOpenShow || std::exchange(isSceneClose, true)) return;
    StopAllRoutines();
    Sounds::StopAllButMusic();
    GameUI_Notice::EnableBlackBG(true);
    SSSceneManager::CheckSceneClose(GetObject().Name(), true, Finish());
}
