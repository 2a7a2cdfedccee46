#pragma once
#include <vector>

#include "engine/base/Color.h"
#include "framework/Overlay.h"

class ClipPlayer;
class Image;
class Label;
class TweenAlpha;

/// Covers the screen while another one loads: shown by who is about to open it, with its name. Goes by itself
/// when all that were named are shown, or after 5 seconds.
class UILoadScene : public Overlay {
public:
    static Ref<UILoadScene> Instance() { return One<UILoadScene>("UILoadScene"); }

    static void ShowWaiter(const std::string& sceneName, const std::string& text = {});
    /// That scene will not come after all; with an empty name, none will.
    static void SceneHideWaiter(const std::string& sceneName);
    static bool IsShowWaiter();
    static float BlackDuration();  // of the fade to black before a battle's result

    bool IsFullView() const override { return true; }
    void OnCreate() override;
    void OnEnable() override;
    void OnUpdate() override;

protected:
    void Show(const std::string& sceneName, const std::string& text);
    void ShowBlack();
    void StopAwaiting(const std::string& sceneName);
    void OnSceneShow(const std::string& sceneName);
    void StartHiding();
    Routine HideRoutine();

    Ref<Object> _screen;
    Ref<ClipPlayer> _ani;
    Ref<Label> _text;
    Ref<Image> _bgImage, _blackImage, m_BlackFront;
    Color _blackImgColor;
    bool m_bModeBlack = false;
    std::vector<std::string> listScene;  // awaited
    float _lastTime = 0;                 // seconds since somebody last asked
};
