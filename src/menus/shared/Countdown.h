#pragma once
#include <functional>
#include <string>

#include "engine/objects/Component.h"

/// On a label: shows how long it is until a moment of the server's clock.
///
///     <use kit="Text" field="m_Remain"><Countdown style="clock" format="Shop_TimeLeft"/></use>
///     m_Remain->Until(shop->ExpireTime, Safe([this] { Redraw(); }));
class Countdown : public Component {
public:
    enum class Style {
        UNIT,     // its largest unit: "2 h"
        DAYS,     // "3 d", and on the last day 23:59:59
        CLOCK,    // 26:03:04
        HOURS,    // 26:03
        MINUTES,  // 03:04
    };

    /// `ended` is called once, with the first frame in which it is shown and the time is up. For a moment
    /// that is past already it is not called, so it may draw the screen anew.
    void Until(int gmTimeSecond, std::function<void()> ended = {});
    void Stop();  // and shows nothing
    bool IsRunning() const { return m_isRunning; }

    static std::string Text(int seconds, Style style);

    void OnUpdate() override;

protected:
    Style m_style = Style::UNIT;
    std::string m_format;     // key of a text with {0} for the time; without one, the time alone
    std::string m_endedText;  // key of what is shown at the end; without one, a time of 0
    int m_warnSeconds = 0;    // from so many on it has the colour of warnings

private:
    void Show(int seconds);

    int m_end = 0, m_shown = 0;
    bool m_isRunning = false;
    std::function<void()> m_ended;
};
