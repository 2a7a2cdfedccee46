#pragma once
#include "engine/objects/Event.h"
#include "engine/screen/controls/Direction.h"
#include "engine/screen/controls/Selectable.h"

/// Shows where a view stands in something larger, and can be dragged.
class ScrollBar : public Selectable, public DragHandler {
public:
    Event<float> change;

    float GetValue() const { return m_value; }  // 0: bottom or left
    void SetValue(float value);
    float Size() const { return m_size; }  // of the handle, as a share
    void SetSize(float size);

    void OnCreate() override;
    void OnPress(const Pointer& pointer) override;
    void OnDrag(const Pointer& pointer) override;

protected:
    void Show();

    float m_value = 0, m_size = 0.2f;
    Direction m_direction = Direction::UP;
    Ref<Object> m_handle;  // moves within its parent

private:
    float m_grip = 0;  // where on the handle the finger is
};
