/*
 * Writes log lines with the time and the calling place, and decides by the bits of one debug code
 * which of them are written. The place is a default argument, so it has to be handed on whenever
 * one function here logs for another; otherwise the line would name this file. Errors pass
 * whatever the code is. The rest serves debugging: names for components, memory use, a stop in the
 * debugger and a wait.
 */
#include "framework/Logging.h"

#include <unistd.h>

#include <atomic>
#include <csignal>
#include <fstream>

#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/base/Static.h"
#include "engine/objects/ComponentClass.h"
#include "framework/Memory.h"

namespace {

// Atomic, because logs come from any thread while the code may be changed.
struct DebugCode : StaticBase {
    std::atomic<int> value{UtilFunction::None};
    void Reset() override { value = UtilFunction::None; }
};
DebugCode s_debugCode;

bool IsOn(UtilFunction::eDebugCodeType bit) {
    return s_debugCode.value & bit;
}

std::string WithPlace(std::string_view text, const UtilFunction::Place& from) {
    std::string_view file = from.file_name(), method = from.function_name();
    // Without a "/" `rfind` gives `npos`, and adding 1 wraps to 0, so the whole name stays. The
    // same holds for the space below.
    file = file.substr(file.rfind('/') + 1);
    method = method.substr(0, method.find('('));  // "void Door::Open(float)"
    method = method.substr(method.rfind(' ') + 1);
    return Format("{0}\n logtime={1}, Method={2}, File={3}, Line={4}", text, UtilFunction::LogTime(), method,
                  file, static_cast<int>(from.line()));
}

}  // namespace

namespace UtilFunction {

void Log(std::string_view text, Place from) {
    // The bit is asked before the line is put together, so logs that are off cost no formatting
    // here.
    if (IsDebugLog()) Log::Info(WithPlace(text, from));
}
void LogWarning(std::string_view text, Place from) {
    if (IsDebugLog()) Log::Warning(WithPlace(text, from));
}
void LogFormat(std::string_view format, std::vector<FormatValue> values, Place from) {
    if (IsDebugLog()) Log::Info(WithPlace(Format(format, std::span<const FormatValue>(values)), from));
}
void Trace(std::string_view text, Place from) {
    // `Log` asks for its own bit again, so traces need both: code 4 alone writes nothing, 5 does.
    if (IsDebugTime()) Log(text, from);
}
void LogError(std::string_view text, Place from) {
    // An empty text is dropped, so callers can pass on an error message that may be empty.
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
    // An object "LockBig" with the class "Lock" stays "LockBig", while "Door" becomes
    // "Door(Lock)".
    if (name.starts_with(type) || name.starts_with("ZiVuriPlay02")) return name;
    if (!name.starts_with("ZiVuri") && !name.starts_with("OpTyped")) return name + "(" + type + ")";
    // For these prefixes name and class are expected to agree; a difference is logged and the name
    // returned alone.
    LogWarning("*** Warning UtilFunction::GetComponentName() #1 name=" + name + ", typeName=" + type);
    return name;
}

int UserDebugCode() {
    return s_debugCode.value;
}
void SetUserDebugCode(int code) {
    // The code is stored first, since the next line reads it back through `IsDebugLog`.
    s_debugCode.value = code;
    ::Log::ShowInfo(IsDebugLog());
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
bool isConsoleLog() {
    return IsOn(DebugCode_Console);
}
void SetConsoleLog(bool isOn) {
    // Changes its own bit only: 5 becomes 13 when switched on, and 5 again when off.
    SetUserDebugCode(isOn ? UserDebugCode() | DebugCode_Console : UserDebugCode() & ~DebugCode_Console);
}

void LogBreak() {
    if (!IsDebugLog()) return;
    std::ifstream status("/proc/self/status");  // without a debugger the signal would end the client
    // Linux gives the process ID of an attached debugger here, and 0 when there is none. If the
    // file cannot be read, no signal is raised.
    for (std::string line; std::getline(status, line);)
        if (line.starts_with("TracerPid:") && line != "TracerPid:\t0") std::raise(SIGTRAP);
}

std::string strShowMemory() {
    return Format("{0:#,0}", UsedMemory());
}

void ComstomSleep(float nSec) {
    Clock::Sleep(nSec);
}

}  // namespace UtilFunction
