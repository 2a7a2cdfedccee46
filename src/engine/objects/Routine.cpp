/*
 * Runs coroutines that stretch over several frames. Routines::Start runs one up to its first wait
 * if the object is active; after that Step finds the waits that are due and resumes the innermost
 * suspended part, which a wait records in its RunningRoutine. An awaited routine gets control from
 * its caller and hands it back when done, and errors travel outward the same way. BeginFrame and
 * BeginEndOfFrame move the shared step count that decides whether a wait is old enough to end.
 */
#include "engine/objects/Routine.h"

#include "engine/base/Clock.h"
#include "engine/objects/Object.h"
#include "engine/objects/Routines.h"

// Counts the steps in which waits can end: two in a frame, the even one for those of the frame, the odd one
// for its end. No wait ends in the frame, or the end of it, in which it began.
static int s_step = 0;

Routine::Handle Routine::await_suspend(Handle caller) noexcept {
    m_handle.promise().caller = caller;
    // Passed inward at each co_await, so that a wait in a nested part finds the RunningRoutine to
    // register with.
    m_handle.promise().running = caller.promise().running;
    return m_handle;
}

void Routine::await_resume() const {
    if (m_handle && m_handle.promise().error) std::rethrow_exception(m_handle.promise().error);
}

std::coroutine_handle<> Routine::promise_type::Final::await_suspend(Handle done) noexcept {
    if (done.promise().caller) return done.promise().caller;
    // The outermost part has no caller: control falls back to RunningRoutine::Resume.
    return std::noop_coroutine();
}

void Wait::await_suspend(Routine::Handle waiting) {
    RunningRoutine& running = *waiting.promise().running;
    running.m_next = waiting;
    running.m_wait = std::move(*this);
    running.m_waitsSince = s_step;
}

RunningRoutine::~RunningRoutine() = default;

void RunningRoutine::Stop() {
    m_done = true;
    // A coroutine must not be destroyed while it runs; Resume does it once control is back.
    if (!m_resuming) m_routine = Routine();  // else it ends at its next wait
}

void RunningRoutine::Resume() {
    // The routine may stop itself and lose its last owner while it runs.
    Ptr<RunningRoutine> keep(this);
    m_resuming = true;
    if (!m_next) {
        m_next = m_routine.m_handle;
        m_next.promise().running = this;
    }
    m_next.resume();
    m_resuming = false;

    std::exception_ptr error;
    if (m_routine.m_handle.done()) {
        // Taken out before the coroutine that holds it is destroyed below.
        error = m_routine.m_handle.promise().error;
        m_done = true;
    }
    if (m_done) m_routine = Routine();
    if (error) std::rethrow_exception(error);
}

Ptr<RunningRoutine> Routines::Start(Component& owner, Routine routine, bool lasts) {
    if (!routine) return nullptr;
    auto running = New<RunningRoutine>(std::move(routine));
    m_running.push_back({running, lasts});
    // For an inactive object the default wait, NEXT_FRAME, lets a later Step begin the routine.
    if (owner.GetObject().ActiveInScene()) Resume(owner, *running);
    return running;
}

void Routines::StopAll() {
    for (auto& started : std::exchange(m_running, {})) started.routine->Stop();
}

void Routines::PutToSleep() {
    auto running = std::exchange(m_running, {});
    for (auto& started : running) {
        if (started.lasts)
            m_running.push_back(started);
        else
            started.routine->Stop();
    }
}

void Routines::BeginFrame() {
    // From 4 or 5 this gives 6, so a frame without an end step still moves on to a new even
    // number.
    s_step = (s_step | 1) + 1;
}
void Routines::BeginEndOfFrame() {
    s_step |= 1;
}

void Routines::Step(Component& owner, bool endOfFrame) {
    auto running = m_running;  // those started meanwhile have had their turn
    for (auto& [routine, lasts] : running) {
        if (!routine->IsRunning() || !owner.GetObject().ActiveInScene()) continue;
        bool isDue = false;
        if (!owner.Guard("a routine's condition", [&] { isDue = IsDue(*routine, endOfFrame); }))
            routine->Stop();
        if (isDue) Resume(owner, *routine);
    }
    std::erase_if(m_running, [](auto& started) { return !started.routine->IsRunning(); });
}

bool Routines::IsDue(RunningRoutine& routine, bool endOfFrame) {
    Wait& wait = routine.m_wait;
    if (endOfFrame) return wait.kind == Wait::END_OF_FRAME && routine.m_waitsSince != s_step;
    // A wait begun in step 4 or 5 belongs to frame 2 and is first looked at in step 6; its time
    // starts to count there.
    if (routine.m_waitsSince / 2 == s_step / 2) return false;
    switch (wait.kind) {
        case Wait::NEXT_FRAME:
            return true;
        case Wait::END_OF_FRAME:
            return false;
        case Wait::GAME_TIME:
            return (wait.seconds -= Clock::Delta()) <= 0;
        case Wait::REAL_TIME:
            return (wait.seconds -= Clock::RealDelta()) <= 0;
        case Wait::CONDITION:
            return wait.condition();
    }
    return true;
}

void Routines::Resume(Component& owner, RunningRoutine& routine) {
    owner.Guard("a routine", [&] { routine.Resume(); });
}
