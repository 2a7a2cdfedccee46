#pragma once
#include <string>

#include "engine/objects/Component.h"

class Label;

/// Runs a text that is wider than its window through it, again and again. It stands on the window, which has
/// a mask; one that fits stays where it is.
class UITextSlideShow : public Component {
public:
    void Init(const std::string& text);
    void PlaySlideShow();
    void StopSlideShow() { StopAllRoutines(); }
    void ShowObjectInfo();  // its values as lines of the log

    void OnEnable() override;

protected:
    Routine PlaySlide();
    void SetMoved(float moved);  // to the left

    Ref<Label> m_text;                      // at the window's left edge
    float m_preDelay = 2, m_postDelay = 2;  // seconds of game time before and after each run
    float m_speed = 18;                     // units a second that it gains in a second
};
