/*
 * Turns a number between two ends into anchors for a fill and a handle, and the place of a finger
 * back into that number. Setters and touches alike go through `SetValue`, which fits the value,
 * shows it and raises `change`. Place and value meet in a share from 0 to 1, which turned
 * directions mirror both ways.
 */
#include "engine/screen/controls/Slider.h"

#include "engine/base/Numbers.h"
#include "engine/objects/ComponentClass.h"
#include "engine/objects/FieldText.h"
#include "engine/screen/Image.h"

ENUM_NAMES(Direction, RIGHT, LEFT, UP, DOWN);
COMPONENT(Slider, Selectable) FIELDS(change, m_value, m_min, m_max, m_IsWhole, m_direction, m_fill, m_handle);

void Slider::OnCreate() {
    if (!m_handle) SetEnabled(false);  // a gauge: touches on it are for what it stands on
    // Stored directly, so fitting the first value raises no `change`.
    m_value = Fit(m_value);
    Show();
}

float Slider::Fit(float value) const {
    if (m_IsWhole) value = RoundHalfEven(value);
    return std::max(m_min, std::min(value, m_max));  // the lower end counts when they cross
}

void Slider::SetValue(float value) {
    if (std::isnan(value)) return;
    value = Fit(value);
    if (m_value == value) return;
    // Stored and shown before the event, so handlers read the new value and may set another.
    m_value = value;
    Show();
    change.Raise(value);
}

void Slider::SetMin(float min) {
    m_min = min;
    SetValue(m_value);
    // The same value is another share once an end moves, and `SetValue` shows nothing when the
    // value stays.
    Show();
}

void Slider::SetMax(float max) {
    m_max = max;
    SetValue(m_value);
    Show();
}

void Slider::SetWhole(bool whole) {
    m_IsWhole = whole;
    SetValue(m_value);
}

float Slider::Share() const {
    return m_max > m_min ? (m_value - m_min) / (m_max - m_min) : 0;
}

void Slider::SetShare(float share) {
    SetValue(m_min + (m_max - m_min) * Clamp01(share));
}

/// The stretch from `from` to `to` along the axis, as shares of the parent.
static void Stretch(Object& object, int axis, float from, float to) {
    Anchors anchors = object.GetAnchors();
    anchors.min[axis] = from;
    anchors.max[axis] = to;
    object.SetAnchors(anchors);
}

void Slider::Show() {
    int axis = AxisOf(m_direction);
    bool isTurned = IsTurned(m_direction);
    float share = Share();
    if (m_fill) {
        Ref<Image> image = m_fill->Get<Image>();
        if (image && image->GetKind() == ImageKind::FILLED)
            image->SetAmount(share);
        else
            Stretch(*m_fill, axis, isTurned ? 1 - share : 0, isTurned ? 1 : share);
    }
    // With a share of 0.25 a turned fill reaches from 0.75 to 1, and the handle stands at 0.75.
    float place = isTurned ? 1 - share : share;
    if (m_handle) Stretch(*m_handle, axis, place, place);
}

void Slider::Follow(const Pointer& pointer) {
    // Measured in the parent of what moves, since its anchors are shares of that parent.
    Ref<Object> moving = m_handle ? m_handle : m_fill;
    if (!CanBeUsed() || !moving || !moving->Parent()) return;
    float share = ShareAt(*moving->Parent(), AxisOf(m_direction), pointer.position);
    SetShare(IsTurned(m_direction) ? 1 - share : share);
}

void Slider::OnPress(const Pointer& pointer) {
    Selectable::OnPress(pointer);
    Follow(pointer);
}

void Slider::OnDrag(const Pointer& pointer) {
    Follow(pointer);
}
