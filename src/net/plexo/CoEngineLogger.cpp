/*
 * Queues lines under a mutex and drains them from a routine at each end of frame, with a last
 * drain in `Stop` once that routine is gone.
 */
#include "net/plexo/CoEngineLogger.h"

#include "engine/base/Log.h"
#include "net/plexo/RoutineRunner.h"

namespace Plexo::Engine {

void CoEngineLogger::Start() {
    if (!m_routine) m_routine = RoutineRunner::Instance()->AddTask(PollEachFrame());
}

void CoEngineLogger::Stop() {
    if (m_routine) m_routine->Stop();
    m_routine = nullptr;
    Poll();
}

Routine CoEngineLogger::PollEachFrame() {
    for (;;) {
        co_await EndOfFrame();
        Poll();
    }
}

void CoEngineLogger::Add(std::string line) {
    std::lock_guard lock(m_mutex);
    m_logQueue.push_back(std::move(line));
}

void CoEngineLogger::Poll() {
    std::deque<std::string> lines;
    {
        std::lock_guard lock(m_mutex);
        // The swap empties the queue in one step, so threads that add lines never wait for the
        // log.
        lines.swap(m_logQueue);
    }
    for (auto& line : lines) ::Log::Info(line);
}

}  // namespace Plexo::Engine
