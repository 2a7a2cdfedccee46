#pragma once
#include <vector>

#include "framework/overlays/Overlay.h"

class CanvasGroup;
class Label;

/// Covers the screen while another one loads: shown by who is about to open it, with its name. It goes by
/// itself when all that were named are shown, or after 5 seconds.
class UILoadScene : public Overlay {
public:
    static Ref<UILoadScene> Instance() { return One<UILoadScene>("UILoadScene"); }

    static void ShowWaiter(const std::string& sceneName, const std::string& text = {});
    /// That scene will not come after all; with an empty name, none will.
    static void SceneHideWaiter(const std::string& sceneName);
    static void StopAwaiting(const std::string& sceneName);  // the same, where nobody may be waiting
    static bool IsShowWaiter();
    static float BlackDuration();  // of the fade to black before a battle's result

    bool IsFullView() const override { return true; }
    void OnCreate() override;
    void OnEnable() override;
    void OnUpdate() override;

protected:
    void Show(const std::string& sceneName, const std::string& text);
    void HideWaiter(const std::string& sceneName);
    void OnSceneShow(const std::string& sceneName);
    void StartHiding();
    Routine FadeOut();

    Ref<Object> _screen;
    Ref<CanvasGroup> _loading;      // the picture with its animation and the caption
    Ref<CanvasGroup> m_BlackFront;  // in its place before a battle's result; a tween fades it in
    Ref<Label> _text;

private:
    CanvasGroup& Front() const { return m_bModeBlack ? *m_BlackFront : *_loading; }

    bool m_bModeBlack = false;
    std::vector<std::string> listScene;  // awaited
    float _lastTime = 0;                 // seconds since somebody last asked
    Ptr<RunningRoutine> m_hiding;
};
