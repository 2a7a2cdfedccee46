#pragma once
#include "framework/Overlay.h"

/// A short message over everything, which goes by itself.
class UIToastMsg : public Overlay {
public:
    static Ref<UIToastMsg> Instance() { return One<UIToastMsg>("UIToastMsg"); }

    /// `duration` in seconds of game time; `posY` from the middle of the screen.
    static void ShowToolTip(const std::string& text, float duration = 2, float posY = 0);
    static void HideTooltip();
};
