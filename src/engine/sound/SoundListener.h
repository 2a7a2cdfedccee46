#pragma once
#include "engine/objects/Component.h"

/// The player's ear. As a rule the camera's object has it; sounds that come from a place are heard from here,
/// nearer ones louder.
class SoundListener : public Component {
public:
    void OnEnable() override;
    void OnDisable() override;

    /// The one that is active, the last enabled of several; empty when there is none.
    static Ref<SoundListener> Current();
};
