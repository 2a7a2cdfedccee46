#pragma once
#include <deque>
#include <mutex>

#include "engine/objects/Routine.h"
#include "net/plexo/INetworkLogger.h"

namespace Plexo::Engine {

/// Collects lines from any thread and writes them into the log at the end of each frame.
class CoEngineLogger : public INetworkLogger {
public:
    ~CoEngineLogger() override { Stop(); }

    // On the main thread.
    void Start();
    void Stop();  // writes what is left

    void Log(const std::string& msg) override { Add("Net: " + msg); }
    void LogWarning(const std::string& msg) override { Add("NetWarning: " + msg); }
    void LogError(const std::string& msg) override { Add("NetError: " + msg); }
    void LogException(const std::exception& ex) override { Add(std::string("NetException: ") + ex.what()); }

private:
    void Add(std::string line);
    void Poll();
    Routine PollEachFrame();

    std::mutex m_mutex;
    std::deque<std::string> m_logQueue;
    Ptr<RunningRoutine> m_routine;  // while started
};

}  // namespace Plexo::Engine
