#pragma once
#include "framework/overlays/Overlay.h"

/// Covers the screen on the way into a battle and out of it. Unlike `UILoadScene` it stays until the screen
/// that comes hides it.
class UILoading : public Overlay {
public:
    static Ref<UILoading> Instance() { return One<UILoading>("UILoading"); }

    static void ShowLoading(bool showOrNot);
    static bool IsShowingLoading();

    bool IsFullView() const override { return true; }
    void HideAtOnce() override;

protected:
    Ref<Object> _screen;
};
