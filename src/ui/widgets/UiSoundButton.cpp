#include "ui/widgets/UiSoundButton.h"

#include "engine/base/Describe.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/controls/Button.h"
#include "framework/AudioController.h"

using st_UiButton = UiSoundButton::st_UiButton;
DESCRIBE(st_UiButton, uiButton, soundFile)
COMPONENT(UiSoundButton, Component) FIELDS(listButton);

void UiSoundButton::OnStart() {
    if (listButton.empty()) listButton.emplace_back();
    for (auto& entry : listButton) {
        Ref<Button> button = entry.uiButton ? entry.uiButton : GetObject().Get<Button>();
        if (button && !entry.soundFile.empty())
            button->click.Add(Safe([sound = entry.soundFile] { AudioController::PlayEffect(sound); }));
    }
}
