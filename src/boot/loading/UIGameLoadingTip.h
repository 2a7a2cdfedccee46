#pragma once
#include "framework/overlays/Overlay.h"

/// The way into a battle as an overlay, without a hero. It stays for some seconds, however fast that loads.
class UIGameLoadingTip : public Overlay {
public:
    static Ref<UIGameLoadingTip> Instance() { return One<UIGameLoadingTip>("UIGameLoadingTip"); }

    void ShowGameLoading();
    bool IsShowing() const;

    bool IsFullView() const override { return true; }
    void HideAtOnce() override;

protected:
    Ref<Object> _screen;
    float waitTimeMin = 5;

private:
    Routine slideOut(double waitEndTime);
};
