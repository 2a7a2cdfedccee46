#pragma once
#include <string>
#include <string_view>

#include "engine/base/Ptr.h"
#include "framework/elements/Element.h"

class Button;
class Image;
class ModelView;
class Slider;
class Sprite;
class Label;
class Toggle;

/// How screens set their parts. What is given a missing or destroyed element does nothing.
namespace UtilFunction {

void SetUI_Text(const Ref<Label>& uiText, std::string_view strText);
void SetUI_TextNumber(const Ref<Label>& uiText, int num);                      // 1,234,567
void SetUI_TextNumberMark(const Ref<Label>& uiText, int num);                  // +1,234
void SetUI_ButtonText(const Ref<Button>& uiButton, std::string_view strText);  // its first text
void SetUI_ToggleText(const Ref<Toggle>& uiToggle, std::string_view strText);

void SetUI_ButtonImage(const Ref<Button>& uiButton, const Ptr<Sprite>& img);
void SetUI_ImageEnabled(const Ref<Image>& uiImage, const Ptr<Sprite>& img);      // without a sprite: disabled
void SetUI_ImageSizeEnabled(const Ref<Image>& uiImage, const Ptr<Sprite>& img);  // and as large as that is
void SetUI_NativeSize(const Ref<Image>& uiImage);
void SetUI_SetImage(const Ref<Image>& uiImage, std::string_view path);  // an unknown name changes nothing

void SetUI_Enable(const Ref<Component>& comp, bool isActive);
void SetUI_Slider(const Ref<Slider>& uiSlider, float fValue);
void SetUI_SliderMaxMin(const Ref<Slider>& uiSlider, float maxValue, float minValue, float fValue);

void SetUI_ActiveSelf(const Element& element, bool isActive);
bool GetUI_ActiveSelf(const Element& element);
bool GetUI_ActiveInHierarchy(const Element& element);  // and whether all above it are
/// Lets go of the model while it is hidden. A view without a model stays as it is.
void SetUIObject3d_ActiveSelfAndCleanup(const Ref<ModelView>& view, bool isActive);

/// Children named "Enable" and "Disable" are shown as it says. With `isDisableOpacity` a disabled one is also
/// pale, but for what is named "Disable" or "Skip…".
void SetUI_ButtonInteractable(const Ref<Button>& uiButton, bool isActive, bool isDisableOpacity = true);
void SetUI_ToggleInteractable(const Ref<Toggle>& uiToggle, bool isActive, bool bIgnoreAlpahZero = false);

/// The scale that the element has on its canvas, whatever stands between them.
void SetUI_FixedScale(const Element& rect, float nFiexedScale);

/// Starts the routine on that component when its object is shown; else it never runs.
Ptr<RunningRoutine> CheckEnableStartCoroutine(const Ref<Component>& comp, Routine routine);
void SetUI_StopCoroutine(Ptr<RunningRoutine>& lastRoutine);

}  // namespace UtilFunction
