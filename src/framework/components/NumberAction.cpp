/*
 * Counts a label from a start to an end value. SetAnimationText stores the run and writes the
 * first number; OnUpdate then waits out the delay and moves m_progress from 0 to 1, writing a
 * number each frame.
 */
#include "framework/components/NumberAction.h"

#include "engine/base/Clock.h"
#include "engine/base/Format.h"
#include "engine/base/Numbers.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"
#include "framework/values/TextHelpers.h"

COMPONENT(NumberAction, Component) FIELDS(vTargetText);

void NumberAction::SetAnimationText(int pStartValue, int pEndValue, float nUpdateSpeed, bool bSigh,
                                    bool bComma, float nDelayTime) {
    mStartValue = pStartValue;
    mEndValue = pEndValue;
    mUpdateDelta = nUpdateSpeed;
    m_bSigh = bSigh;
    m_bComma = bComma;
    m_delay = nDelayTime;
    m_progress = 0;
    // Equal values are written once and need no updates.
    m_isCounting = pStartValue != pEndValue;
    Write(pStartValue);
}

// Clears the text on the other side. The label changes only at the next write, so set this before
// SetAnimationText if the first number is to carry it.
void NumberAction::SetAddString(const std::string& sAddString, bool isAddFront) {
    m_front = isAddFront ? sAddString : "";
    m_end = isAddFront ? "" : sAddString;
}
void NumberAction::SetAddFrontEndString(const std::string& sFrontString, const std::string& sEndString) {
    bool areBoth = !sFrontString.empty() && !sEndString.empty();
    m_front = areBoth ? sFrontString : "";
    m_end = areBoth ? sEndString : "";
}

std::string NumberAction::ChangeString(int nValue) const {
    // The direction comes from both ends of the run, not from nValue; equal ends count as up.
    bool isUp = mEndValue >= mStartValue;
    std::string number = m_bComma && m_bSigh ? UtilFunction::GetSignNumberComma(nValue, isUp)
                         : m_bComma          ? UtilFunction::GetNumberComma(nValue)
                         : m_bSigh           ? Format(isUp ? "{0:+0}" : "{0:-0}", nValue)
                                             : std::to_string(nValue);
    return m_front + number + m_end;
}

void NumberAction::Write(int value) {
    if (!vTargetText) vTargetText = GetObject().Get<Label>();
    UtilFunction::SetUI_Text(vTargetText, ChangeString(value));
}

void NumberAction::OnUpdate() {
    if (!m_isCounting) return;
    m_delay -= Clock::Delta();
    if (m_delay > 0) return;
    // From 0 to 100 at speed 2, a frame of 0.1 seconds adds 0.2 and writes 20; the run takes half
    // a second.
    m_progress += Clock::Delta() * mUpdateDelta;
    m_isCounting = m_progress < 1;
    // As a double, the difference of two far apart ints cannot overflow.
    double way = static_cast<double>(mEndValue) - mStartValue;
    // The last write takes the end value itself, so no rounding remains.
    Write(m_isCounting ? ToInt(mStartValue + way * m_progress) : mEndValue);
}
