/*
 * An abstract sink for four kinds of message, with templates that format a text first and pass it
 * to the matching virtual method. An implementation therefore sees finished strings only.
 */
#pragma once
#include <exception>
#include <string>

#include "engine/base/Format.h"

namespace Plexo {

/// Where the library writes what it does. Any thread may call it.
class INetworkLogger {
public:
    virtual ~INetworkLogger() = default;
    virtual void Log(const std::string& msg) = 0;
    virtual void LogWarning(const std::string& msg) = 0;
    virtual void LogError(const std::string& msg) = 0;
    virtual void LogException(const std::exception& ex) = 0;

    template <class... Args>
    void LogFormat(std::string_view format, const Args&... args) {
        // The text is built before the virtual call, so its cost arises even where the
        // implementation drops it.
        Log(Format(format, args...));
    }
    template <class... Args>
    void LogWarningFormat(std::string_view format, const Args&... args) {
        LogWarning(Format(format, args...));
    }
    template <class... Args>
    void LogErrorFormat(std::string_view format, const Args&... args) {
        LogError(Format(format, args...));
    }
};

}  // namespace Plexo
