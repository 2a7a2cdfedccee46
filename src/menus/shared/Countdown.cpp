/*
 * Works out the seconds left from the server's clock in each frame and doesn't count them down, so
 * a slow frame loses no time. Until sets the state and draws at once; after that OnUpdate goes
 * through Show only when the whole second has changed, and it alone ends the run.
 */
#include "menus/shared/Countdown.h"

#include "data/ResManagerMessage.h"
#include "engine/base/Format.h"
#include "engine/objects/ComponentClass.h"
#include "engine/objects/FieldText.h"
#include "engine/screen/Label.h"
#include "framework/time/ServerTime.h"

using CountdownStyle = Countdown::Style;
ENUM_NAMES(CountdownStyle, UNIT, DAYS, CLOCK, HOURS, MINUTES);

COMPONENT(Countdown, Component) FIELDS(m_style, m_format, m_endedText, m_warnSeconds);

void Countdown::Until(int gmTimeSecond, std::function<void()> ended) {
    int seconds = std::max(0, UtilFunction::GetRemainTime(gmTimeSecond));
    m_end = gmTimeSecond;
    m_ended = std::move(ended);
    m_isRunning = seconds > 0;
    Show(seconds);
}

void Countdown::Stop() {
    // The callback is still held, but OnUpdate returns before it can be reached.
    m_isRunning = false;
    GetObject().Get<Label>()->SetText("");
}

void Countdown::OnUpdate() {
    if (!m_isRunning) return;
    int seconds = std::max(0, UtilFunction::GetRemainTime(m_end));
    if (seconds != m_shown) Show(seconds);
    if (seconds > 0) return;
    // All state is settled before the call: `ended` may start a new run with Until, and clearing
    // the flag or the callback afterwards would wipe that run out.
    m_isRunning = false;
    if (auto ended = std::exchange(m_ended, {})) ended();
}

void Countdown::Show(int seconds) {
    m_shown = seconds;
    std::string text = Text(seconds, m_style);
    if (!m_format.empty()) text = ResManagerMessage::GetMsg(m_format, {text});
    if (seconds == 0 && !m_endedText.empty()) text = ResManagerMessage::GetMsg(m_endedText);
    // At 0 seconds the limit is met as well, so the text for the end gets the colour too.
    if (m_warnSeconds > 0 && seconds <= m_warnSeconds) text = "<color=#f54b69>" + text + "</color>";
    GetObject().Get<Label>()->SetText(text);
}

std::string Countdown::Text(int seconds, Style style) {
    switch (style) {
        case Style::UNIT:
            return UtilFunction::GetRemainTimeStr(seconds);
        case Style::DAYS:
            return UtilFunction::GetRemainTimeStr24(seconds);
        case Style::CLOCK:
            return UtilFunction::GetRemainTimeNumberStr(seconds);
        case Style::HOURS:
            return UtilFunction::GetRemainTimeNumberShortStr(seconds);
        case Style::MINUTES:
            break;
    }
    // Minutes run on past the hour: 3725 seconds give 62:05.
    return Format("{0:00}:{1:00}", seconds / 60, seconds % 60);
}
