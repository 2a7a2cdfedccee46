/*
 * Adds sounds to the clicks of buttons: each listed button gets its own, and with an empty list
 * the button of the same object gets the default one.
 */
#include "ui/widgets/UiSoundButton.h"

#include "engine/base/Describe.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/controls/Button.h"
#include "framework/AudioController.h"

using st_UiButton = UiSoundButton::st_UiButton;
DESCRIBE(st_UiButton, uiButton, soundFile)
COMPONENT(UiSoundButton, Component) FIELDS(listButton);

void UiSoundButton::OnStart() {
    Ref<Button> own = GetObject().Get<Button>();
    if (own && listButton.empty()) own->click.Add(this, &UiSoundButton::Play);
    // Each handler keeps its own copy of the sound's name, so later changes to the list have no
    // effect.
    for (auto& entry : listButton)
        entry.uiButton->click.Add(Safe([sound = entry.soundFile] { AudioController::PlayEffect(sound); }));
}

void UiSoundButton::Play() {
    // The default is the name that a new entry starts with.
    AudioController::PlayEffect(st_UiButton().soundFile);
}
