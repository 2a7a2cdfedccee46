/*
 * Plays one sound when a popup is enabled and another when it is disabled.
 */
#include "ui/widgets/UiSoundPopup.h"

#include "engine/objects/ComponentClass.h"
#include "framework/AppState.h"
#include "framework/AudioController.h"
#include "framework/scenes/SSSceneManager.h"

COMPONENT(UiSoundPopup, Component) FIELDS(soundOpen, soundClose);

void UiSoundPopup::OnEnable() {
    StartRoutine(LateAudio());
}

Routine UiSoundPopup::LateAudio() {
    // Code that enables the popup can still call SetOpenSound in the same frame; playing at once
    // would miss that name.
    co_await EndOfFrame();
    AudioPlay(soundOpen);
}

void UiSoundPopup::OnDisable() {
    AudioPlay(soundClose);
}

void UiSoundPopup::AudioPlay(const std::string& soundFile) {
    if (IsEnabled() && !soundFile.empty() && SSSceneManager::Instance() && !UtilFunction::isShuttingDown())
        AudioController::PlayEffect(soundFile);
}
