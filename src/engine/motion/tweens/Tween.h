#pragma once
#include "engine/motion/Curve.h"
#include "engine/motion/MotionTime.h"
#include "engine/objects/Component.h"

/// Base of the components that bring one property of their object from a value to another. Enabled, it plays
/// from where it stands; at its end it disables itself. To play it anew: `ResetToBeginning`, `PlayForward`.
class Tween : public Component {
public:
    enum Style { ONCE, LOOP, PING_PONG };

    void OnEnable() override;
    void OnUpdate() override;

    void PlayForward() { Play(false); }
    void PlayReverse() { Play(true); }
    /// Its object is at once as at the beginning (as at the end, when it plays in reverse), and the delay
    /// counts anew.
    void ResetToBeginning();
    float Progress() const { return m_progress; }  // 0 to 1, before the curve

    float delay = 0, duration = 1;  // seconds
    Curve curve;
    Style style = ONCE;
    bool realTime = true;  // else game time, which follows the time scale
    int steps = 0;         // it goes in so many, for what is large and slow; 0: in every frame
    bool again = false;    // it plays from its beginning each time its object is shown
    Event<> finished;      // of ONCE; also after playing in reverse

protected:
    /// `share` is 0 at the beginning and 1 at the end; some curves go beyond.
    virtual void Show(float share) = 0;

private:
    void Play(bool reverse);

    MotionTime m_time;
    float m_progress = 0;
    float m_waited = 0;  // of the delay
    bool m_isReverse = false;
    bool m_isResting = false;  // at its end, but enabled, to hear when it is shown again
};
