#pragma once
#include "engine/motion/Animator.h"
#include "engine/objects/Object.h"
#include "engine/screen/controls/Slider.h"

/// A unit on the board page. Its clips say when its blow lands.
class BoardPageUnit : public Component {
public:
    void OnCreate() override;
    void OnLateUpdate() override;  // the gauge follows it

    /// Back to its field, sound and well.
    void Reset();
    Routine WalkTo(glm::vec3 place);
    void Strike() { m_animator->SetTrigger("triggerAttack1"); }
    void Suffer(float share);  // of its health; it falls when nothing is left
    bool IsDown() const { return m_animator->GetBool("boolDie"); }

    /// The middle of a field.
    static glm::vec3 PlaceOf(int column, int row);
    glm::vec3 Home() const { return PlaceOf(m_Column, m_Row); }

protected:
    void event_startattack() { m_struck.Raise(); }
    void event_Sound(const std::string& name);

    int m_Column = 0, m_Row = 0;
    Ref<Slider> m_Gauge;
    Event<> m_struck;

private:
    Ref<Animator> m_animator;
};
