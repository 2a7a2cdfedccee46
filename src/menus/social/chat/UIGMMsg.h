#pragma once
#include "framework/overlays/Overlay.h"

class CanvasGroup;
class Label;

/// What the operators say to all players, for a while over whatever is shown. Another screen takes it away. A
/// story is heard to its end first, a popup may be read for a moment.
class UIGMMsg : public Overlay {
public:
    static Ref<UIGMMsg> Instance() { return One<UIGMMsg>("UIGMMsg"); }

    /// `duration` in seconds of real time; `posY` in units above the middle of the screen.
    static void ShowToolTip(const std::string& text, float duration, float posY = 185);
    static void HideTooltip() { Hide("UIGMMsg"); }
    static bool IsShowingToolTip();
    /// Whether a tap makes it go at once; else touches reach what lies behind it.
    static void IsClicked(bool isclick);

    void HideAtOnce() override;
    void OnUpdate() override;

protected:
    void OnCloseButton() { HideAtOnce(); }

    Ref<CanvasGroup> _screen;
    Ref<Label> _text;
    Ref<Object> _pos;

private:
    Routine ShowFor(float duration);

    struct Announcement {
        std::string text;
        float duration = 0, posY = 0;
        float waited = 0;  // seconds
    };
    static bool IsInTheWay(const Announcement& announcement);

    Announcement m_next, m_shown;  // the first without a text when nothing waits
};
