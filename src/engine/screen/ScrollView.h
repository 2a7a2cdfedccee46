#pragma once
#include "engine/objects/Event.h"
#include "engine/objects/Object.h"
#include "engine/screen/Pointer.h"

class ScrollBar;

/// A window on something larger, which fingers and the wheel move. Positions run from 0 (bottom, left) to 1.
class ScrollView : public Component, public DragHandler, public PressHandler, public WheelHandler {
public:
    enum class Movement {
        UNRESTRICTED,
        ELASTIC,  // beyond the edges it comes back
        CLAMPED,
    };

    /// The content stands elsewhere, or another share of it is seen; also when code did it.
    Event<> change;

    glm::vec2 Position() const;  // 0 in a direction in which all of the content is seen
    void SetPosition(glm::vec2 position);
    float Position(int axis) const { return Position()[axis]; }
    void SetPosition(int axis, float position);

    Ref<Object> Content() const { return m_content; }
    void SetContent(Ref<Object> content);
    Object& Viewport() const;  // its own object unless it has another

    bool IsHorizontal() const { return m_IsHorizontal; }
    bool IsVertical() const { return m_IsVertical; }
    void SetDirections(bool horizontal, bool vertical);
    Movement GetMovement() const { return m_movement; }
    void SetMovement(Movement movement) { m_movement = movement; }
    bool HasInertia() const { return m_inertia; }
    void SetInertia(bool inertia) { m_inertia = inertia; }

    glm::vec2 Velocity() const { return m_velocity; }  // units a second
    void SetVelocity(glm::vec2 velocity) { m_velocity = velocity; }
    void Stop() { m_velocity = {0, 0}; }
    bool IsDragged() const { return m_isDragged; }

    /// Shows and takes the position along one axis; may be exchanged and taken off at any time.
    Ref<ScrollBar> Bar(int axis) const { return axis == 0 ? m_barAcross : m_barUpright; }
    void SetBar(int axis, Ref<ScrollBar> bar);

    void OnEnable() override;
    void OnDisable() override;
    void OnLateUpdate() override;
    void OnPress(const Pointer& pointer) override;
    void OnBeginDrag(const Pointer& pointer) override;
    void OnDrag(const Pointer& pointer) override;
    void OnEndDrag(const Pointer& pointer) override;
    void OnWheel(const Pointer& pointer) override;

protected:
    Ref<Object> m_content;
    Ref<Object> m_viewport;
    bool m_IsHorizontal = false, m_IsVertical = true;
    Movement m_movement = Movement::ELASTIC;
    float m_elasticity = 0.1f;  // seconds to come back from beyond an edge
    bool m_inertia = true;
    float m_deceleration = 0.135f;  // share of the speed that is left after a second
    float m_wheelStep = 60;         // units for a notch
    Ref<ScrollBar> m_barAcross, m_barUpright;

private:
    struct Bounds {
        glm::vec2 min, max;  // of the content, from the viewport's bottom left
        glm::vec2 view;      // size of the viewport
    };
    Bounds Measure() const;
    glm::vec2 Excess(const Bounds& bounds, glm::vec2 moved) const;  // how far it is beyond the edges
    void Move(glm::vec2 by);
    void Tell();
    void OnBarAcross(float value);
    void OnBarUpright(float value);

    glm::vec2 m_velocity{0, 0};
    glm::vec2 m_grip{0, 0}, m_start{0, 0};  // finger and content when the drag began
    glm::vec2 m_last{0, 0};
    glm::vec2 m_toldPosition{-1, -1}, m_toldSize{0, 0};
    bool m_isDragged = false;
    bool m_isTelling = false;
};
