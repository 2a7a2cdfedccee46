#pragma once
#include <vector>

#include "framework/overlays/Overlay.h"

/// Blocks input while scenes move, and during a few long animations of screens; who waits is known by name.
/// It lets go of all after 10 seconds without a new one.
class UISceneAnimWaiter : public Overlay {
public:
    static Ref<UISceneAnimWaiter> Instance() { return One<UISceneAnimWaiter>("UISceneAnimWaiter"); }

    /// Without `hasSpinner` for a wait in which there is something to watch.
    static void ShowSceneAnimWaiter(bool showWater, const std::string& snName, bool hasSpinner = true);
    static void ClearWaiter();
    static bool IsShowingWaiter();

    bool IsFullView() const override { return true; }
    void OnCreate() override;
    void OnUpdate() override;

protected:
    void CheakWaiter();

    Ref<Object> _screenWaiter;  // its clips play as long as it is shown
    Ref<Object> m_spinner;

private:
    std::vector<std::string> listSceneWait;
    float _lastTime = 0;  // seconds since somebody last asked
};
