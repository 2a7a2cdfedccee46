#pragma once
#include <memory>

#include "engine/objects/Event.h"
#include "net/plexo/MainThreadInvoker.h"

namespace Plexo::Engine {

/// Raises an event on the main thread, again and again. Any thread may start and stop it.
class CoEngineTimer {
public:
    explicit CoEngineTimer(double interval = 0);  // milliseconds of game time, also before the first event
    ~CoEngineTimer() { Stop(); }

    /// Starts nothing without one.
    void SetMainThreadInvoker(std::shared_ptr<IMainThreadInvoker> invoker) { m_invoker = std::move(invoker); }
    void SetInterval(double interval);  // from the next event on
    void Start();
    void Stop();

    struct State;
    Event<>& Elapsed();

private:
    const std::shared_ptr<State> m_state;  // the main thread may need it a little longer than the timer lives
    std::shared_ptr<IMainThreadInvoker> m_invoker;
};

}  // namespace Plexo::Engine
