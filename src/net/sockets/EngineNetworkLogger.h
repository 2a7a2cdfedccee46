#pragma once
#include "net/plexo/INetworkLogger.h"

/// The game's log for the sessions of the library. What is not an error is written only while the traffic is
/// watched.
class EngineNetworkLogger : public Plexo::INetworkLogger {
public:
    void Log(const std::string& msg) override;
    void LogWarning(const std::string& msg) override;
    void LogError(const std::string& msg) override;
    void LogException(const std::exception& ex) override;
};
