/*
 * Turns events and their parameters into single lines of the log.
 */
#include "framework/device/Attribution.h"

#include "engine/base/Format.h"
#include "framework/Logging.h"

// Wraps the one pair in a list for the overload below.
void SendAttributionEvent(std::string_view event, std::string_view key, std::string_view value) {
    SendAttributionEvent(event, {{key, value}});
}

// The event "login" with day 1 is logged as "Attribution: login, day = 1"; an empty list leaves
// just the event.
void SendAttributionEvent(std::string_view event,
                          std::initializer_list<std::pair<std::string_view, std::string_view>> parameters) {
    std::string line = Format("Attribution: {0}", event);
    for (auto& [key, value] : parameters) line += Format(", {0} = {1}", key, value);
    UtilFunction::Log(line);
}

void SendAnalyticsEvent(std::string_view event, std::string_view values) {
    UtilFunction::Log(Format("Analytics: {0}, {1}", event, values));
}
