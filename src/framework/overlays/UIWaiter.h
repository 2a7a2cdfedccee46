#pragma once
#include "framework/overlays/Overlay.h"

class CanvasGroup;
class Label;

/// The spinner while a request waits for its reply. It blocks at once, is seen after half a second, and gives
/// up after 10.5 seconds.
class UIWaiter : public Overlay {
public:
    static Ref<UIWaiter> Instance() { return One<UIWaiter>("UIWaiter"); }

    /// `snDesc`: who asks, for the log. Without `bUseMaxDelay` it gives up after 30 seconds.
    static void ShowWaiter(bool showOrNot, const std::string& snDesc, const std::string& showText = {},
                           bool bUseMaxDelay = true);
    static void HideWaiter();  // at once
    static void SetText(const std::string& showText);
    static bool IsShowingWaiter();

    bool IsFullView() const override { return true; }
    void OnCreate() override;
    void OnUpdate() override;

protected:
    void Show(const std::string& snDesc, const std::string& showText, bool bUseMaxDelay);
    void SetCaption(const std::string& showText);
    Routine DrawLoading();
    Routine WaitDisable();

    Ref<Object> _screen;        // shown from the first moment, and takes all touches
    Ref<CanvasGroup> _visible;  // the spinner and its ground
    Ref<Label> _text;

private:
    bool m_isShown = false;  // _screen stays a little longer
    std::string _sceneDesc;
    float _lastTime = 0;  // seconds shown
    bool _bUseMaxDelay = true;
    Ptr<RunningRoutine> m_appearing;  // or disappearing
};
