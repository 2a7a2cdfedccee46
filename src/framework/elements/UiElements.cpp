/*
 * Sets texts, pictures, sliders and visibility of screen elements, and shows whether buttons and
 * toggles can be used. The setters check their element first, so screens can pass on what a search
 * gave them. Setters for pictures build on each other, from choosing the sprite over enabling the
 * image to its size. Buttons and toggles share one path that makes their texts and pictures pale,
 * after their interactable state has been set.
 */
#include "framework/elements/UiElements.h"

#include "data/ResManager.h"
#include "engine/base/Format.h"
#include "engine/board/ModelView.h"
#include "engine/screen/Canvas.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Button.h"
#include "engine/screen/controls/Slider.h"
#include "engine/screen/controls/Toggle.h"
#include "framework/elements/Hierarchy.h"
#include "framework/values/TextHelpers.h"

namespace {

constexpr float DISABLED_ALPHA = 125 / 255.f;

void SetFirstText(const Ref<Selectable>& element, std::string_view text) {
    if (element) UtilFunction::SetUI_Text(element->GetObject().FindIn<Label>(), text);
}

/// For all texts or pictures of the element, except those whose names say that they keep their own.
template <class T>
void SetAlphas(Object& element, float alpha, bool ignoresUnseen) {
    for (auto& graphic : element.FindAllIn<T>()) {
        const std::string& name = graphic->GetObject().Name();
        // These keep their alpha in both directions: they are neither made pale nor set back to 1.
        if (name == "Disable" || name.starts_with("Skip")) continue;
        // A graphic at alpha 0 was hidden on purpose; without this it would appear as soon as the
        // element changes its state.
        if (ignoresUnseen && graphic->Alpha() == 0) continue;
        graphic->SetAlpha(alpha);
    }
}
// Both callers set the interactable state first, so the comparison of sprites below is made for
// the new state. A usable element gets alpha 1, not the alpha it had before.
void ShowUsable(Selectable& element, bool isActive, bool ignoresUnseen) {
    element.SetDisabledColor({});  // else it would fade twice
    Ref<Image> ground = element.Target();
    bool hasDisabledSprite = ground && ground->ShownSprite() != ground->GetSprite();  // which says it already
    // A disabled element without a sprite of its own for that gets 125 / 255, about 0.49.
    float alpha = isActive || hasDisabledSprite ? 1 : DISABLED_ALPHA;
    SetAlphas<Label>(element.GetObject(), alpha, ignoresUnseen);
    SetAlphas<Image>(element.GetObject(), alpha, ignoresUnseen);
}

}  // namespace

namespace UtilFunction {

void SetUI_Text(const Ref<Label>& uiText, std::string_view strText) {
    if (uiText) uiText->SetText(strText);
}
void SetUI_TextNumber(const Ref<Label>& uiText, int num) {
    SetUI_Text(uiText, GetNumberComma(num));
}
void SetUI_TextNumberMark(const Ref<Label>& uiText, int num) {
    // The three parts are for numbers above 0, below 0 and 0 itself: 1234 gives +1,234, -1234
    // gives -1,234 and 0 gives +0.
    SetUI_Text(uiText, Format("{0:+#,0;-#,0;+0}", num));
}
void SetUI_ButtonText(const Ref<Button>& uiButton, std::string_view strText) {
    SetFirstText(uiButton, strText);
}
void SetUI_ToggleText(const Ref<Toggle>& uiToggle, std::string_view strText) {
    SetFirstText(uiToggle, strText);
}

void SetUI_ButtonImage(const Ref<Button>& uiButton, const Ptr<Sprite>& img) {
    if (!uiButton) return;
    Ref<Image> image = uiButton->Target();
    // A button without a target picture falls back to the first image found in it.
    if (!image) image = uiButton->GetObject().FindIn<Image>();
    if (image) image->SetSprite(img);
}
void SetUI_ImageEnabled(const Ref<Image>& uiImage, const Ptr<Sprite>& img) {
    if (!uiImage) return;
    uiImage->SetSprite(img);
    // An image without a sprite is switched off, as it would otherwise be drawn as a plain area.
    uiImage->SetEnabled(static_cast<bool>(img));
}
void SetUI_ImageSizeEnabled(const Ref<Image>& uiImage, const Ptr<Sprite>& img) {
    SetUI_ImageEnabled(uiImage, img);
    // The size is taken from the sprite, so this has to follow the setting of it. Without one the
    // old size stays.
    SetUI_NativeSize(uiImage);
}
void SetUI_NativeSize(const Ref<Image>& uiImage) {
    if (uiImage && uiImage->GetSprite()) uiImage->SetNativeSize();
}
void SetUI_SetImage(const Ref<Image>& uiImage, std::string_view path) {
    // The sprite is looked up before the image is touched, so a failed search leaves the old
    // picture in place.
    if (Ptr<Sprite> sprite = ResManager::GetResSprite(path)) SetUI_ImageSizeEnabled(uiImage, sprite);
}

void SetUI_Enable(const Ref<Component>& comp, bool isActive) {
    if (comp) comp->SetEnabled(isActive);
}
void SetUI_Slider(const Ref<Slider>& uiSlider, float fValue) {
    if (uiSlider) uiSlider->SetValue(fValue);
}
void SetUI_SliderMaxMin(const Ref<Slider>& uiSlider, float maxValue, float minValue, float fValue) {
    if (!uiSlider) return;
    uiSlider->SetMax(maxValue);
    uiSlider->SetMin(minValue);
    // The value comes last, so that it meets the new range: 150 of 200 would not fit a slider that
    // still ended at 100.
    uiSlider->SetValue(fValue);
}

void SetUI_ActiveSelf(const Element& element, bool isActive) {
    SetActiveObject(element, isActive);
}
bool GetUI_ActiveSelf(const Element& element) {
    // A missing element counts as not active.
    return element && element->ActiveSelf();
}
bool GetUI_ActiveInHierarchy(const Element& element) {
    return element && element->ActiveInScene();
}
void SetUIObject3d_ActiveSelfAndCleanup(const Ref<ModelView>& view, bool isActive) {
    if (view && !view->Template().empty()) SetActiveObject(view, isActive);
}

void SetUI_ButtonInteractable(const Ref<Button>& uiButton, bool isActive, bool isDisableOpacity) {
    if (!uiButton) return;
    uiButton->SetInteractable(isActive);
    // The two groups of children are switched against each other, so exactly one of them is active
    // after the call.
    for (auto& child : ListFindChildByName(uiButton, "Enable")) child->SetActive(isActive);
    for (auto& child : ListFindChildByName(uiButton, "Disable")) child->SetActive(!isActive);
    if (isDisableOpacity) ShowUsable(*uiButton, isActive, false);
}
void SetUI_ToggleInteractable(const Ref<Toggle>& uiToggle, bool isActive, bool bIgnoreAlpahZero) {
    if (!uiToggle) return;
    uiToggle->SetInteractable(isActive);
    // Unlike a button, a toggle has no children switched here, and its paleness cannot be turned
    // off.
    ShowUsable(*uiToggle, isActive, bIgnoreAlpahZero);
}

void SetUI_FixedScale(const Element& rect, float nFiexedScale) {
    Ref<Object> parent = rect ? rect->Parent() : Ref<Object>();
    Ref<Canvas> canvas = FindParentByComponent<Canvas>(rect);
    if (!parent || !canvas) return;
    glm::vec3 between = parent->WorldScale(), whole = canvas->GetObject().WorldScale();
    // The parent's scale is divided by, so it must not be 0 on any axis; a canvas at 0 would give
    // the element a scale of 0 that stays.
    if (between.x * between.y * between.z == 0 || whole.x * whole.y * whole.z == 0) return;
    // Dividing by the parent's scale cancels all that lies between: for 1 on a canvas of 2 under a
    // parent of 4 the local scale is 0.5, and 4 * 0.5 gives the 2 of the canvas.
    rect->SetScale(nFiexedScale * whole / between);
}

Ptr<RunningRoutine> CheckEnableStartCoroutine(const Ref<Component>& comp, Routine routine) {
    // Without a component the routine is dropped and the result is null, which SetUI_StopCoroutine
    // accepts.
    return comp ? comp->StartRoutine(std::move(routine)) : nullptr;
}
void SetUI_StopCoroutine(Ptr<RunningRoutine>& lastRoutine) {
    if (lastRoutine) lastRoutine->Stop();
    // The caller's own variable is cleared, so a second stop does nothing.
    lastRoutine = nullptr;
}

}  // namespace UtilFunction
