#pragma once
#include <string>
#include <vector>

#include "engine/objects/Object.h"

class Animator;
class Label;

/// The animated layer of the title and of the loading screens. Its gauge, the kit's LoadingGauge, sweeps by
/// itself: it shows that something goes on, not how far that is.
class GameLoadingUI : public Component {
public:
    void OnCreate() override;

    void ShowCopylight();
    void HideCopylight();
    /// What stays hidden while the title comes in.
    void ShowHiddenUIobj() { ShowObjects(true); }
    void HideHiddenUIobj() { ShowObjects(false); }
    void SetAniValue(const std::string& strPara, bool isValue);

protected:
    Ref<Label> text_Copylight;
    Ref<Animator> ani_Title;
    std::string ani_Name = "Title_Init";
    std::vector<Ref<Object>> ShowHideUI;

private:
    void ShowObjects(bool areShown);
    void OnLanguageChanged(const std::string& language, const List& parameters);
};

/// Beside the title's animator, for its clips to call.
class GameLoadingUI_Animator : public Component {
protected:
    void ShowUI() { GetObject().FindAbove<GameLoadingUI>()->ShowHiddenUIobj(); }
    void HideUI() { GetObject().FindAbove<GameLoadingUI>()->HideHiddenUIobj(); }
};
