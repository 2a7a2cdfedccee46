#pragma once
#include "framework/overlays/Overlay.h"

class Label;

/// A line of the log over the screen. It is switched off: what is written to it only hides it.
class UIDebugLog : public Overlay {
public:
    static Ref<UIDebugLog> Instance() { return One<UIDebugLog>("UIDebugLog"); }

    static void SetLog(const std::string& text);
    static void SetSubLog(const std::string& text);

    bool IsFullView() const override { return true; }
    void OnCreate() override { HideAtOnce(); }
    void HideAtOnce() override;

protected:
    Ref<Object> _transform;
    Ref<Label> _text1, _text2;
};
