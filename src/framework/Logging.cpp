#include "framework/Logging.h"

#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/base/Static.h"
#include "engine/objects/ComponentClass.h"

namespace {

struct Switches {
    int code = UtilFunction::None;
};
Static<Switches> s_debug;

bool IsOn(UtilFunction::eDebugCodeType bit) {
    return s_debug->code & bit;
}

std::string WithPlace(std::string_view text, const UtilFunction::Place& from) {
    std::string_view file = from.file_name();
    file = file.substr(file.rfind('/') + 1);
    return Format("{0}\n logtime={1}, Method={2}, File={3}, Line={4}", text, UtilFunction::LogTime(),
                  from.function_name(), file, static_cast<int>(from.line()));
}

}  // namespace

namespace UtilFunction {

void Log(std::string_view text, Place from) {
    if (IsDebugLog()) Log::Info(WithPlace(text, from));
}
void LogWarning(std::string_view text, Place from) {
    if (IsDebugLog()) Log::Warning(WithPlace(text, from));
}
void LogFormat(std::string_view format, std::vector<FormatValue> values, Place from) {
    if (IsDebugLog()) Log::Info(WithPlace(Format(format, std::span<const FormatValue>(values)), from));
}
void Trace(std::string_view text, Place from) {
    if (IsDebugTime()) Log(text, from);
}
void LogError(std::string_view text, Place from) {
    if (!text.empty()) Log::Error(WithPlace(text, from));
}

float LogTime() {
    return Clock::LogTime();
}

std::string LogComponentName(const Component* component) {
    if (!component) {
        LogWarning("*** Warning UtilFunction::GetComponentName() #3 type null");
        return "null";
    }
    const std::string& name = component->GetObject().Name();
    const std::string& type = component->Class().Name();
    if (name.empty()) return type;
    if (name.starts_with(type) || name.starts_with("ZiVuriPlay02")) return name;
    if (!name.starts_with("ZiVuri") && !name.starts_with("OpTyped")) return name + "(" + type + ")";
    LogWarning("*** Warning UtilFunction::GetComponentName() #1 name=" + name + ", typeName=" + type);
    return name;
}

int UserDebugCode() {
    return s_debug->code;
}
void SetUserDebugCode(int code) {
    s_debug->code = code;
}
bool IsDebugLog() {
    return IsOn(DebugCode_Log);
}
bool IsDebugHttp() {
    return IsOn(DebugCode_Http);
}
bool IsDebugTime() {
    return IsOn(DebugCode_LogTime);
}

}  // namespace UtilFunction
