#pragma once
#include <functional>
#include <memory>

#include "engine/objects/Ref.h"
#include "engine/objects/Routine.h"

class Object;

namespace Plexo {

/// Runs on the main thread what workers have to say.
class IMainThreadInvoker {
public:
    virtual ~IMainThreadInvoker() = default;

    // On the main thread. What still waits at `Stop` never runs.
    virtual void Start() = 0;
    virtual void Stop() = 0;

    /// From any thread; does nothing while it is stopped. Arguments are copied.
    virtual void InvokeInMainThread(std::function<void()> action) = 0;
    template <class Action, class... Args>
        requires(sizeof...(Args) > 0)
    void InvokeInMainThread(Action action, Args... args) {
        InvokeInMainThread(std::function<void()>([=] { action(args...); }));
    }
};

namespace Engine {

/// Runs them in the next frame, in the order in which they came.
class CoMainThreadInvoker : public IMainThreadInvoker {
public:
    CoMainThreadInvoker();
    ~CoMainThreadInvoker() override { Stop(); }
    void Start() override;
    void Stop() override;
    void InvokeInMainThread(std::function<void()> action) override;
    using IMainThreadInvoker::InvokeInMainThread;

protected:
    struct Queue;
    class Proxy;
    const std::shared_ptr<Queue> m_queue;
    Ref<Object> m_proxy;  // gives the queue its turn in each frame
};

/// The same without an object of its own: the `RoutineRunner` gives it its turn.
class MainThreadInvoker : public CoMainThreadInvoker {
public:
    void Start() override;

private:
    static Routine Serve(std::shared_ptr<Queue> queue);
};

}  // namespace Engine
}  // namespace Plexo
