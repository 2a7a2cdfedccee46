#pragma once
#include <vector>

#include "engine/motion/MotionTime.h"
#include "engine/motion/ParticleEffect.h"
#include "engine/screen/Graphic.h"

/// Emits the particles of an effect, from its beginning whenever the object is shown. It draws itself on
/// screens; the board's view asks for `All`. It runs, and reports its end, also where nothing is drawn.
class Particles : public Graphic {
public:
    struct Particle {
        glm::vec2 position{0};  // from the object
        float size = 0;         // of the longer side
        float angle = 0;        // degrees
        Color color;
    };

    void OnEnable() override;
    void OnUpdate() override;

    const Ptr<ParticleEffect>& Effect() const { return m_Effect; }
    void SetEffect(Ptr<ParticleEffect> effect);  // begins anew with it

    /// Nothing is left of what it emitted, and it begins anew.
    void Rewind();
    /// No more come; those that fly end as they would.
    void Stop() { m_isStopped = true; }
    /// Still emits, or has particles left.
    bool IsAlive() const;
    float Duration() const { return m_Effect ? m_Effect->values.duration : 0; }

    /// What it emits from now on, in place of the effect's own colours.
    const ColorRamp& StartColor() const;
    void SetStartColor(const Color& color) { SetStartColor(ColorRamp{{{0, color}}}); }
    void SetStartColor(ColorRamp colors);

    /// Brings it further by hand.
    void Simulate(float seconds);

    std::vector<Particle> All() const;
    Ptr<Sprite> ShownSprite() const;  // of each of them

    Event<> ended;  // nothing is left

    bool IsHit(glm::vec2) override { return false; }

protected:
    void Draw(Look& look) override;

    Ptr<ParticleEffect> m_Effect;
    ColorRamp m_StartColor;   // without keys: the effect's own
    bool m_RealTime = false;  // else game time

private:
    struct Flying {
        glm::vec2 from{0}, velocity{0};
        float age = 0, lifetime = 1;
        float size = 0, angle = 0, spin = 0;
        Color color;
    };
    void Emit(float time, float age);

    MotionTime m_passing;
    std::vector<Flying> m_flying;
    float m_time = 0;  // of this round
    float m_due = 0;   // share of the next particle that is due
    bool m_isStopped = false, m_hasBegun = false, m_hasEnded = false;
};
