#include "framework/device/Attribution.h"

#include "engine/base/Format.h"
#include "framework/Logging.h"

void SendAttributionEvent(std::string_view event, std::string_view key, std::string_view value) {
    UtilFunction::Log(Format("Attribution: {0}, {1} = {2}", event, key, value));
}

void SendAnalyticsEvent(std::string_view event, std::string_view values) {
    UtilFunction::Log(Format("Analytics: {0}, {1}", event, values));
}
