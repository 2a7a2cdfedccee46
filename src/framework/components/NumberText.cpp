/*
 * Moves the shown number to its target in 20 equal steps, timed by unscaled time but shortened by
 * the game's speed.
 */
#include "framework/components/NumberText.h"

#include "engine/base/Clock.h"
#include "engine/base/Numbers.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"
#include "framework/time/UnScaledTime.h"

COMPONENT(NumberText, Component) FIELDS(m_text);

static constexpr int STEPS = 20;

// At speed 1 a step lasts 1/30 of a second and the count about 0.67; at speed 2, half that.
// Callers rule out a speed of 0 first, as it divides.
static double StepTime() {
    return 1 / (1.5 * Clock::TimeScale()) / STEPS;
}

void NumberText::UpdateValue(int newValue, bool immediate) {
    m_nValue = newValue;
    if (immediate || !GetObject().ActiveInScene() || Clock::TimeScale() <= 0) return Write(newValue);
    // Starts from the number now shown, even in the middle of a count. From 0 to 45 each step adds
    // 2, reaching 40 before the final jump to 45.
    m_nAdd = ToInt((static_cast<double>(newValue) - m_nDisplayValue) / STEPS);
    m_steps = STEPS;
    m_next = UnScaledTime::time() + StepTime();
}

void NumberText::OnUpdate() {
    if (Clock::TimeScale() <= 0 || m_nDisplayValue == m_nValue) return;
    if (m_steps == 0) return Write(m_nValue);  // the steps were rounded down
    if (UnScaledTime::time() < m_next) return;
    m_next = UnScaledTime::time() + StepTime();
    --m_steps;
    Write(m_nDisplayValue + m_nAdd);
}

void NumberText::Write(int value) {
    m_nDisplayValue = value;
    if (!m_text) m_text = GetObject().Get<Label>();
    UtilFunction::SetUI_TextNumber(m_text, value);
}
