#pragma once
#include "engine/objects/Event.h"
#include "engine/objects/Object.h"
#include "engine/screen/input/Pointer.h"

class ScrollBar;

/// A view of something larger, which fingers and the wheel move. The content is a child of what it is seen
/// through: of this object, or of one below it that also carries the mask.
///
/// Positions run from 0 (bottom, left) to 1; 0 along an axis in which all of the content is seen.
class ScrollView : public Component, public DragHandler, public WheelHandler {
public:
    enum class Movement {
        UNRESTRICTED,
        ELASTIC,  // beyond the edges it comes back
        CLAMPED,
    };

    /// The content stands elsewhere in the view, or its size changed; also when code did it.
    Event<> change;

    glm::vec2 Position() const;
    float Position(int axis) const { return Position()[axis]; }
    void SetPosition(glm::vec2 position);  // stops the movement
    void SetPosition(int axis, float position);

    Ref<Object> Content() const { return m_content; }
    void SetContent(Ref<Object> content);
    glm::vec2 ViewSize() const;

    bool IsHorizontal() const { return m_IsHorizontal; }
    bool IsVertical() const { return m_IsVertical; }
    void SetDirections(bool horizontal, bool vertical);
    Movement GetMovement() const { return m_movement; }
    void SetMovement(Movement movement) { m_movement = movement; }
    bool HasInertia() const { return m_inertia; }
    void SetInertia(bool inertia) { m_inertia = inertia; }

    float WheelStep() const { return m_wheelStep; }  // units for a notch
    void SetWheelStep(float units) { m_wheelStep = units; }

    glm::vec2 Velocity() const { return m_velocity; }  // units a second
    void SetVelocity(glm::vec2 velocity) { m_velocity = velocity; }
    void Stop() { m_velocity = {0, 0}; }
    bool IsDragged() const { return m_isDragged; }

    /// Shows and changes the position along one axis; may be exchanged and taken off at any time.
    Ref<ScrollBar> Bar(int axis) const { return axis == 0 ? m_barAcross : m_barUpright; }
    void SetBar(int axis, Ref<ScrollBar> bar);

    void OnEnable() override;
    void OnDisable() override;
    void OnLateUpdate() override;
    void OnMayDrag(const Pointer& pointer) override;
    void OnBeginDrag(const Pointer& pointer) override;
    void OnDrag(const Pointer& pointer) override;
    void OnEndDrag(const Pointer& pointer) override;
    void OnWheel(const Pointer& pointer) override;

protected:
    Ref<Object> m_content;
    bool m_IsHorizontal = false, m_IsVertical = true;
    Movement m_movement = Movement::ELASTIC;
    float m_elasticity = 0.1f;  // seconds to come back from beyond an edge
    bool m_inertia = true;
    float m_deceleration = 0.135f;  // share of the speed that is left after a second
    float m_wheelStep = 60;
    Ref<ScrollBar> m_barAcross, m_barUpright;

private:
    /// Along one axis, counted from the view's left or bottom edge.
    struct Span {
        float from = 0, size = 0, view = 0;
        float Hidden() const { return size - view; }
        float Excess() const;  // how far it must move to leave no gap
    };
    Span Measure(int axis) const;
    bool Moves(int axis) const { return axis == 0 ? m_IsHorizontal : m_IsVertical; }
    void Move(int axis, float by);
    void Tell();
    void Listen(int axis, bool listen);
    void OnBarAcross(float value);
    void OnBarUpright(float value);
    glm::vec2 InView(const Pointer& pointer) const;

    glm::vec2 m_velocity{0, 0};
    glm::vec2 m_finger{0, 0}, m_start{0, 0};  // where finger and content were when the drag began
    glm::vec2 m_last{0, 0};                   // where the content was in the last frame
    glm::vec4 m_told{0, 0, 0, 0};             // place and size of the content
    bool m_isDragged = false;
    bool m_isTelling = false;
};
