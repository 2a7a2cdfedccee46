#pragma once
#include <vector>

#include "framework/Overlay.h"

class ClipPlayer;
class Label;

/// Blocks input while scenes move, and a few long animations of screens; who waits is known by name. It lets
/// go of all after 10 seconds without a new one.
class UISceneAnimWaiter : public Overlay {
public:
    static Ref<UISceneAnimWaiter> Instance() { return One<UISceneAnimWaiter>("UISceneAnimWaiter"); }

    static void ShowSceneAnimWaiter(bool showWater, const std::string& snName);
    static void ClearWaiter();
    static bool IsShowingWaiter();

    bool IsFullView() const override { return true; }
    void OnCreate() override;
    void OnUpdate() override;

protected:
    void CheakWaiter();
    bool PlayingLongAnim() const;

    Ref<Object> _screenWaiter;
    Ref<ClipPlayer> _aniImage;
    Ref<Label> _text;
    std::vector<std::string> listSceneWait;
    float _lastTime = 0;  // seconds since somebody last asked
};
