#pragma once
#include <vector>

#include "framework/overlays/Overlay.h"

class CanvasGroup;
class Label;

/// The busy sign: the spinner while a request waits for its reply. It blocks at once, is seen after half a
/// second, and stays as long as anybody waits. While the player is asked something, it makes way.
class UIWaiter : public Overlay {
public:
    static Ref<UIWaiter> Instance() { return One<UIWaiter>("UIWaiter"); }

    /// `snDesc`: who waits, and who ends his wait. Each is forgotten after 10.5 seconds, without
    /// `bUseMaxDelay` after 30; who says it again has as long once more. The last text is the one to be read.
    static void ShowWaiter(bool showOrNot, const std::string& snDesc, const std::string& showText = {},
                           bool bUseMaxDelay = true);
    static void HideWaiter();  // at once, whoever waits
    static bool IsShowingWaiter();

    bool IsFullView() const override { return true; }
    void OnCreate() override;
    void OnUpdate() override;

protected:
    void Refresh();
    Routine DrawLoading();
    Routine WaitDisable();

    Ref<Object> _screen;        // shown from the first moment, and takes all touches
    Ref<CanvasGroup> _visible;  // the spinner and its ground
    Ref<Label> _text;

private:
    struct Wait {
        std::string snDesc, text;
        float longest;
        float lastTime = 0;  // seconds
    };
    std::vector<Wait> m_waits;
    bool m_isShown = false;           // _screen stays a little longer
    Ptr<RunningRoutine> m_appearing;  // or disappearing
};
