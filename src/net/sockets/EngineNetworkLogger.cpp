/*
 * Passes the library's messages on to the engine's log: plain ones and warnings only while
 * `IsDebugHttp` holds, errors and exceptions, by their `what()` text, regardless.
 */
#include "net/sockets/EngineNetworkLogger.h"

#include "engine/base/Log.h"
#include "framework/Logging.h"

void EngineNetworkLogger::Log(const std::string& msg) {
    if (UtilFunction::IsDebugHttp()) ::Log::Info(msg);
}
void EngineNetworkLogger::LogWarning(const std::string& msg) {
    if (UtilFunction::IsDebugHttp()) ::Log::Warning(msg);
}
void EngineNetworkLogger::LogError(const std::string& msg) {
    ::Log::Error(msg);
}
void EngineNetworkLogger::LogException(const std::exception& ex) {
    ::Log::Error(ex.what());
}
