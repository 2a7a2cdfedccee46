#pragma once
#include <string>

#include "engine/objects/Component.h"

/// The sounds with which a popup opens and closes. Disabled, it keeps silent.
class UiSoundPopup : public Component {
public:
    /// A popup may still choose another one while it is being opened.
    void SetOpenSound(const std::string& soundName) { soundOpen = soundName; }

    void OnEnable() override;
    void OnDisable() override;

protected:
    Routine LateAudio();
    void AudioPlay(const std::string& soundFile);

    std::string soundOpen = "FE_popup";
    std::string soundClose;
};
