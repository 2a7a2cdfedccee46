#pragma once
#include <functional>
#include <memory>
#include <mutex>

#include "engine/device/Worker.h"

namespace Plexo::Utility {

/// Calls `Elapsed` in the background after so many milliseconds, once or again and again.
class BackgroundTimer {
public:
    std::function<void()> Elapsed;  // set before the first start; without one nothing runs

    void Start();  // nothing while it runs
    void Stop();   // also from within `Elapsed`

protected:
    BackgroundTimer(int milliseconds, bool isPeriodic)
        : m_seconds(static_cast<float>(milliseconds) / 1000), m_isPeriodic(isPeriodic) {}

private:
    Worker::Rest Work();

    const float m_seconds;
    const bool m_isPeriodic;
    std::mutex m_mutex;
    bool m_isRunning = false;
    float m_due = 0;                   // on the log clock
    std::unique_ptr<Worker> m_worker;  // from the first start on
};

class OneTimeTimer : public BackgroundTimer {
public:
    explicit OneTimeTimer(int dueTime) : BackgroundTimer(dueTime, false) {}
};
class PeriodicTimer : public BackgroundTimer {
public:
    explicit PeriodicTimer(int interval) : BackgroundTimer(interval, true) {}
};

}  // namespace Plexo::Utility
