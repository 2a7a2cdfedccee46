/*
 * Keeps whether a control is usable, held or under the pointer, and shows it by colour, sprite and
 * scale. The pointer handlers, SetInteractable, enabling and disabling all end in ShowState, which
 * works out the look anew from these flags.
 */
#include "engine/screen/controls/Selectable.h"

#include "engine/objects/ComponentClass.h"
#include "engine/screen/CanvasElements.h"
#include "engine/screen/CanvasGroup.h"
#include "engine/screen/Image.h"

COMPONENT(Selectable, ScreenPart)
FIELDS(m_IsInteractable, m_target, m_downColor, m_disabledColor, m_downSprite, m_disabledSprite, m_downScale);

void Selectable::SetInteractable(bool interactable) {
    if (m_IsInteractable == interactable) return;
    m_IsInteractable = interactable;
    ShowState();
}

bool Selectable::CanBeUsed() const {
    return m_IsInteractable && IsActive() && CanvasGroup::LetsUse(GetObject());
}

Ref<Image> Selectable::Target() const {
    return m_target ? m_target : GetObject().Get<Image>();
}

void Selectable::SetDisabledColor(const Color& color) {
    m_disabledColor = color;
    ShowState();
}

// Call it while the control is not held, since ShowState undoes the scaling with the current
// factor.
void Selectable::ShowHeldByScale(float scale) {
    m_downColor = Color();
    m_downSprite = nullptr;
    m_downScale = scale;
}

Color Selectable::StateColor() const {
    return m_color;
}

void Selectable::ShowState() {
    // Leaves out IsActive, unlike CanBeUsed: being switched off alone does not bring the disabled
    // look.
    bool canBeUsed = m_IsInteractable && CanvasGroup::LetsUse(GetObject());
    bool isDown = canBeUsed && IsHeld();
    Color color = !canBeUsed ? m_disabledColor : isDown && !m_downSprite ? m_downColor : Color();
    if (std::exchange(m_color, color) != color) CanvasElements::GroupsChanged();
    Ptr<Sprite> sprite = !canBeUsed ? m_disabledSprite : isDown ? m_downSprite : nullptr;
    // Without sprites for these states the image's override is left alone.
    Ref<Image> target = m_downSprite || m_disabledSprite ? Target() : nullptr;
    if (target) target->SetOverride(sprite);
    // m_isScaled lets each factor act once, 0.9 and later 1 / 0.9, so a scale set elsewhere
    // survives. The factor must not be 0.
    if (m_downScale != 1 && std::exchange(m_isScaled, isDown) != isDown)
        GetObject().SetScale(GetObject().Scale() * (isDown ? m_downScale : 1 / m_downScale));
}

void Selectable::OnEnable() {
    ShowState();
}

void Selectable::OnDisable() {
    // Cleared before ShowState, so that a held control gets its scale back.
    m_isHeld = m_isOver = false;
    ShowState();
}

void Selectable::OnPress(const Pointer&) {
    m_isHeld = true;
    ShowState();
}

void Selectable::OnRelease(const Pointer&) {
    m_isHeld = false;
    ShowState();
}

void Selectable::OnEnter(const Pointer&) {
    m_isOver = true;
    ShowState();
}

void Selectable::OnLeave(const Pointer&) {
    m_isOver = false;
    ShowState();
}
