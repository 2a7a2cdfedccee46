#pragma once
#include "framework/scenes/SSController.h"

class Canvas;
class InputField;
class Label;
class Toggle;
class UITextSizeAuto;
class UITextSlideShow;
class UiImageOffset;

/// Where a developer sees the widgets at work that scene files add to their elements: touches, moves, texts,
/// pictures, sounds, and what follows the window's shape.
class SmallWidgetsPage : public SSController {
public:
    void OnCreate() override;
    void OnEnable() override;

protected:
    void OnTouched(const std::string& what);
    void OnAgain();
    void OnText(const std::string& text);
    void OnSlideInfo();
    void OnLanguage(const std::string& language);
    void OnPart();
    void OnNotice(bool isShown);

    void ShowShape(Ref<Canvas> canvas, const List& listParams);

    Ref<Label> m_Answer;
    Ref<Object> m_Arrivals;  // asleep: each time a copy of it arrives
    Ref<InputField> m_Input;
    Ref<UITextSizeAuto> m_Speech;
    Ref<UITextSlideShow> m_Slide;
    std::vector<Ref<Toggle>> m_Languages;
    Ref<UiImageOffset> m_Part;
    Ref<Object> m_Notice;
    Ref<Label> m_Shape;

private:
    int m_touches = 0;
    Ref<Object> m_arrived;
};
