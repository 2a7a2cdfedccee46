#pragma once
#include <source_location>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Format.h"

class Component;

/// What every part of the client logs through, from any thread. A line begins with "*** Error ",
/// "*** Warning " or "*** Exception " and the class and operation, or with " ---> DebugLoadTime, name="
/// while load times are traced.
namespace UtilFunction {

using Place = std::source_location;

void Log(std::string_view text, Place from = Place::current());         // while IsDebugLog
void LogWarning(std::string_view text, Place from = Place::current());  // while IsDebugLog
void LogFormat(std::string_view format, std::vector<FormatValue> values, Place from = Place::current());
void Trace(std::string_view text, Place from = Place::current());     // while IsDebugTime as well
void LogError(std::string_view text, Place from = Place::current());  // always; goes into the error reports

/// Seconds on the stopwatch that guards and time-outs use.
float LogTime();
void ComstomSleep(float nSec);  // until it has moved on by so much

/// The name of a component in log lines: its object's, with its class behind it unless the two agree.
std::string LogComponentName(const Component* component);

enum eDebugCodeType {
    None = 0,
    DebugCode_Log = 1,
    DebugCode_Http = 2,
    DebugCode_LogTime = 4,
    DebugCode_Console = 8,
};
int UserDebugCode();
void SetUserDebugCode(int code);
bool IsDebugLog();
bool IsDebugHttp();
bool IsDebugTime();
bool isConsoleLog();  // the log on the screen; players may switch it, too
void SetConsoleLog(bool isOn);

/// Stops in the debugger, when one is attached and logs are on.
void LogBreak();
std::string strShowMemory();  // bytes that the client takes now: 123,456,789

}  // namespace UtilFunction
