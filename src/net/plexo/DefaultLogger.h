#pragma once
#include "net/plexo/INetworkLogger.h"

namespace Plexo {

/// Writes to the standard output: for a session that nobody gave a logger.
class DefaultLogger : public INetworkLogger {
public:
    void Log(const std::string& msg) override;
    void LogWarning(const std::string& msg) override { Log(msg); }
    void LogError(const std::string& msg) override { Log(msg); }
    void LogException(const std::exception& ex) override { Log(ex.what()); }
};

}  // namespace Plexo
