/*
 * Keeps one due time on a worker: Start sets it and wakes or creates the worker, whose Work calls
 * Elapsed when it is due and otherwise returns the time left, or -1 when stopped.
 */
#include "net/plexo/Timers.h"

#include "engine/base/Clock.h"

namespace Plexo::Utility {

void BackgroundTimer::Start() {
    std::lock_guard lock(m_mutex);
    if (!Elapsed || m_isRunning) return;
    m_isRunning = true;
    m_due = Clock::LogTime() + m_seconds;
    if (m_worker)
        m_worker->Wake();
    else
        m_worker = std::make_unique<Worker>([this] { return Work(); });
}

void BackgroundTimer::Stop() {
    std::lock_guard lock(m_mutex);
    m_isRunning = false;
}

Worker::Rest BackgroundTimer::Work() {
    std::unique_lock lock(m_mutex);
    if (m_isRunning && Clock::LogTime() >= m_due) {
        m_isRunning = m_isPeriodic;
        m_due += m_seconds;
        // Let go because Elapsed may call Start or Stop, which take the same mutex.
        lock.unlock();
        Elapsed();
        lock.lock();
    }
    return {m_isRunning ? std::max(0.f, m_due - Clock::LogTime()) : -1};
}

}  // namespace Plexo::Utility
