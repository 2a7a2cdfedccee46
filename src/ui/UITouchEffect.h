#pragma once
#include "framework/Overlay.h"

/// Sparks where fingers touch, and the black screen that saves power.
class UITouchEffect : public Overlay {
public:
    static Ref<UITouchEffect> Instance() { return One<UITouchEffect>("UITouchEffect"); }

    static bool IsShowingWaiter();  // the black screen is shown
};
