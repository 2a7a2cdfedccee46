/*
 * Queues functions from any thread and runs them on the main thread, a batch in each frame. The
 * queue is shared, so whoever drains it can outlast the invoker. `CoMainThreadInvoker` drains it
 * through a component, `MainThreadInvoker` through a routine; both accept actions only between
 * `Start` and `Stop`.
 */
#include "net/plexo/MainThreadInvoker.h"

#include <deque>
#include <mutex>

#include "engine/objects/Scenes.h"
#include "net/plexo/RoutineRunner.h"

namespace Plexo::Engine {

struct CoMainThreadInvoker::Queue {
    std::mutex mutex;
    bool isOpen = false;
    std::deque<std::function<void()>> actions;

    size_t Count() {
        std::lock_guard lock(mutex);
        return actions.size();
    }
    // Hands the action out so that it runs without the lock and may queue others itself. The
    // result is empty when `Stop` cleared the queue in the middle of a run.
    std::function<void()> Take() {
        std::lock_guard lock(mutex);
        if (actions.empty()) return {};
        auto action = std::move(actions.front());
        actions.pop_front();
        return action;
    }
    /// Only what waits now: a flood of actions must not hold up the frame.
    void Run() {
        // With three waiting, an action that queues a fourth leaves it for the next run.
        for (size_t count = Count(); count > 0; --count)
            if (auto action = Take()) action();
    }
};

class CoMainThreadInvoker::Proxy : public Component {
public:
    std::shared_ptr<Queue> queue;

    void OnUpdate() override { queue->Run(); }
};

CoMainThreadInvoker::CoMainThreadInvoker() : m_queue(std::make_shared<Queue>()) {}

void CoMainThreadInvoker::Start() {
    std::lock_guard lock(m_queue->mutex);
    if (m_queue->isOpen) return;
    m_queue->isOpen = true;
    m_proxy = Object::Make("MainThreadInvoker");
    Scenes::Keep(*m_proxy);
    m_proxy->Add<Proxy>()->queue = m_queue;
}

void CoMainThreadInvoker::Stop() {
    std::lock_guard lock(m_queue->mutex);
    m_queue->isOpen = false;
    m_queue->actions.clear();
    // Null before the first start, and for `MainThreadInvoker`, which makes no proxy.
    if (m_proxy) m_proxy->Destroy();
}

void CoMainThreadInvoker::InvokeInMainThread(std::function<void()> action) {
    std::lock_guard lock(m_queue->mutex);
    if (m_queue->isOpen) m_queue->actions.push_back(std::move(action));
}

void MainThreadInvoker::Start() {
    {
        std::lock_guard lock(m_queue->mutex);
        if (std::exchange(m_queue->isOpen, true)) return;
    }
    RoutineRunner::Instance()->AddTask(Serve(m_queue));
}

Routine MainThreadInvoker::Serve(std::shared_ptr<Queue> queue) {
    while (queue->isOpen) {  // which only the main thread changes
        queue->Run();
        co_await NextFrame();
    }
}

}  // namespace Plexo::Engine
