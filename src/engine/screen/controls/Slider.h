#pragma once
#include "engine/objects/Event.h"
#include "engine/screen/controls/Direction.h"
#include "engine/screen/controls/Selectable.h"

/// A value between two ends that players drag, or a gauge that only shows it.
class Slider : public Selectable, public DragHandler {
public:
    /// Every real change, also one made by code, inside the call that makes it.
    Event<float> change;

    float GetValue() const { return m_value; }
    void SetValue(float value);  // clamped, and rounded when it is whole
    float Min() const { return m_min; }
    float Max() const { return m_max; }
    void SetMin(float min);
    void SetMax(float max);
    bool IsWhole() const { return m_IsWhole; }
    void SetWhole(bool whole);
    float Share() const;  // 0 at the lower end, 1 at the upper one
    void SetShare(float share);

    void OnCreate() override;
    void OnPress(const Pointer& pointer) override;
    void OnDrag(const Pointer& pointer) override;

protected:
    float Fit(float value) const;
    void Show();
    void Follow(const Pointer& pointer);

    float m_value = 0, m_min = 0, m_max = 1;
    bool m_IsWhole = false;
    Direction m_direction = Direction::RIGHT;
    Ref<Object> m_fill;    // as long as the value; a filled image is filled so far
    Ref<Object> m_handle;  // stands at the value; both move within their parents
};
