#pragma once
#include "framework/overlays/Overlay.h"

class CanvasGroup;
class Label;

/// A short message over everything, which goes by itself. A new one takes the place of the last.
class UIToastMsg : public Overlay {
public:
    static Ref<UIToastMsg> Instance() { return One<UIToastMsg>("UIToastMsg"); }

    /// `duration` in seconds of game time; `posY` in units above the middle of the screen.
    static void ShowToolTip(const std::string& text, float duration = 2, float posY = 0);
    /// For two real seconds, also while a battle runs fast.
    static void ShowAtAnySpeed(const std::string& text);
    static void ShowAtAnySpeed(int message);
    static void HideTooltip();
    static bool IsShowingToolTip();
    /// Whether a tap makes it go at once; else touches reach what lies behind it.
    static void IsClicked(bool isclick);

    void HideAtOnce() override;

protected:
    void Show(const std::string& text, float duration, float posY);
    Routine Toast(float duration);
    void OnCloseButton() { HideAtOnce(); }

    Ref<CanvasGroup> _screen;
    Ref<Label> _text;
    Ref<Object> _pos;  // moves up and down
};
