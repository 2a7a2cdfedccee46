#pragma once
#include "framework/motions/SSuGUIBaseAnimation.h"

enum class SSDirection { FROM_BOTTOM, FROM_TOP };

/// Slides in from above or below the screen, and out again.
class SSuGUIVerticalSlideAnimation : public SSuGUIBaseAnimation {
public:
    void PlayShow() override;
    void PlayHide() override;

protected:
    glm::vec2 Outside() const;

    SSDirection m_Direction = SSDirection::FROM_BOTTOM;
};
