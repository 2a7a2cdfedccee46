#pragma once
#include "engine/objects/Component.h"

/// Fades the picture of its object in or out each time that it is shown.
class UIImageAnimationFade : public Component {
public:
    void OnEnable() override;

protected:
    bool m_bFadeIn = true;
    float m_nStartTime = 1, m_duration = 1;  // seconds of game time before and during it
};
