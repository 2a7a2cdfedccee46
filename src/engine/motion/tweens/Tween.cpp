/*
 * Advances a progress between 0 and 1 by the time passed, after a delay, and hands it through the
 * curve to the Show of a derived class. Style decides what happens at an end: stop, start over or
 * turn round.
 */
#include "engine/motion/tweens/Tween.h"

#include "engine/base/Numbers.h"
#include "engine/objects/ComponentClass.h"
#include "engine/objects/FieldText.h"

using TweenStyle = Tween::Style;
ENUM_NAMES(TweenStyle, ONCE, LOOP, PING_PONG);
COMPONENT(Tween, Component) FIELDS(delay, duration, curve, style, realTime, steps, again, finished);

void Tween::OnEnable() {
    m_time.Begin();
    m_waited = 0;
    bool isFirst = m_progress == 0 && !m_isReverse && delay <= 0;  // its object may be drawn before it moves
    if (again || isFirst) ResetToBeginning();
}

void Tween::OnUpdate() {
    if (m_isResting) return;
    float seconds = m_time.Passed(realTime);
    if (m_waited < delay) {
        m_waited += seconds;
        if (m_waited < delay) return;
        // Time beyond the delay counts for the motion: 0.9 s waited plus 0.3 with a delay of 1
        // leaves 0.2.
        seconds = m_waited - delay;
    }
    float step = duration > 0 ? seconds / duration : 1;
    float progress = m_progress + (m_isReverse ? -step : step);
    bool isOver = m_isReverse ? progress <= 0 : progress >= 1;
    if (isOver && style == LOOP) {
        // 1.25 becomes 0.25; in reverse, -0.25 becomes 0.75.
        progress -= std::floor(progress);
    } else if (isOver && style == PING_PONG) {
        // 1.2 turns round at 0.8, and -0.2 goes forward from 0.2.
        float way = std::fmod(std::abs(progress), 2.f);  // there and back again
        m_isReverse = way > 1;
        progress = way > 1 ? 2 - way : way;
    }
    m_progress = Clamp01(progress);
    auto count = static_cast<float>(steps);
    // With 4 steps, a progress of 0.6 shows as 0.5.
    Show(curve.Evaluate(steps > 0 ? std::floor(m_progress * count) / count : m_progress));
    if (!isOver || style != ONCE) return;
    m_isResting = again;
    SetEnabled(again);
    // Raised last, so that a listener can play it again without this undoing it.
    finished.Raise();
}

void Tween::Play(bool reverse) {
    m_isReverse = reverse;
    m_isResting = false;
    SetEnabled(true);
}

void Tween::ResetToBeginning() {
    m_isResting = false;
    m_waited = 0;
    m_progress = m_isReverse ? 1 : 0;
    Show(curve.Evaluate(m_progress));
}
