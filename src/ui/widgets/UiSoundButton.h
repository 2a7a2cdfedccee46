#pragma once
#include <string>
#include <vector>

#include "engine/base/Record.h"
#include "engine/objects/Component.h"

class Button;

/// Gives the buttons of a scene their sounds; without a list, that on its own object.
class UiSoundButton : public Component {
public:
    struct st_UiButton : Record {
        Ref<Button> uiButton;
        std::string soundFile = "Button_Effect";
    };

    void OnStart() override;
    void Play();  // the usual sound

protected:
    std::vector<st_UiButton> listButton;
};
