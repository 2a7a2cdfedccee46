/*
 * Keeps the timer's state in a shared block that the routine and the posted actions hold, too.
 * `Start` and `Stop` only flip `activated` on the caller's thread. The routine itself is made and
 * ended on the main thread.
 */
#include "net/plexo/CoEngineTimer.h"

#include <atomic>

#include "net/plexo/RoutineRunner.h"

namespace Plexo::Engine {

struct CoEngineTimer::State {
    std::atomic<double> interval{0};
    std::atomic<bool> activated{false};
    Event<> elapsed;
    Ptr<RunningRoutine> routine;

    void Stop() {
        if (routine) routine->Stop();
        routine = nullptr;
    }
};

static Routine Run(std::shared_ptr<CoEngineTimer::State> state) {
    while (state->activated) {
        // Read anew in each round: 1500 waits 1.5 seconds.
        co_await Seconds(static_cast<float>(state->interval / 1000));
        // Asked again, because `Stop` may have come during the wait.
        if (state->activated) state->elapsed.Raise();
    }
}

CoEngineTimer::CoEngineTimer(double interval) : m_state(std::make_shared<State>()) {
    SetInterval(interval);
}
void CoEngineTimer::SetInterval(double interval) {
    m_state->interval = interval;
}
Event<>& CoEngineTimer::Elapsed() {
    return m_state->elapsed;
}

void CoEngineTimer::Start() {
    if (!m_invoker || m_state->activated.exchange(true)) return;
    m_invoker->InvokeInMainThread([state = m_state] {
        // Ends a routine of an earlier start, so that two never raise the event side by side.
        state->Stop();
        state->routine = RoutineRunner::Instance()->AddTask(Run(state));
    });
}

void CoEngineTimer::Stop() {
    if (m_invoker && m_state->activated.exchange(false))
        m_invoker->InvokeInMainThread([state = m_state] { state->Stop(); });
}

}  // namespace Plexo::Engine
