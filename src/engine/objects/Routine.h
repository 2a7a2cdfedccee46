#pragma once
#include <coroutine>
#include <exception>
#include <functional>
#include <utility>

#include "engine/base/Ptr.h"

class Component;

/// An operation that goes on over several frames:
///
///     Routine Door::Open() {
///         m_light->SetActive(true);
///         co_await Seconds(0.3f);
///         …
///     }
///     StartRoutine(Open());
///
/// Take parameters by value. A `co_await` line holds no lambda with captures and no braced value: name them
/// on the line before, for g++ 12 destroys such temporaries twice.
class Routine {
public:
    struct promise_type;
    using Handle = std::coroutine_handle<promise_type>;

    Routine() = default;
    Routine(Routine&& other) noexcept : m_handle(std::exchange(other.m_handle, nullptr)) {}
    Routine& operator=(Routine&& other) noexcept {
        std::swap(m_handle, other.m_handle);
        return *this;
    }
    ~Routine() {
        if (m_handle) m_handle.destroy();
    }

    explicit operator bool() const { return m_handle != nullptr; }

    // co_await of another routine runs it as a part of this one.
    bool await_ready() const noexcept { return !m_handle; }
    Handle await_suspend(Handle caller) noexcept;
    void await_resume() const;

private:
    friend class RunningRoutine;
    explicit Routine(Handle handle) : m_handle(handle) {}
    Handle m_handle;
};

/// What a routine waits for.
struct Wait {
    enum Kind { NEXT_FRAME, END_OF_FRAME, GAME_TIME, REAL_TIME, CONDITION } kind = NEXT_FRAME;
    double seconds = 0;               // still to wait
    std::function<bool()> condition;  // of CONDITION

    bool await_ready() const noexcept { return false; }  // a wait of zero costs a frame, too
    void await_suspend(Routine::Handle waiting);
    void await_resume() const noexcept {}
};

inline Wait NextFrame() {
    return {Wait::NEXT_FRAME};
}
/// After updates, layout and drawing of this frame.
inline Wait EndOfFrame() {
    return {Wait::END_OF_FRAME};
}
/// Game time: follows the time scale while it waits.
inline Wait Seconds(float seconds) {
    return {Wait::GAME_TIME, seconds};
}
inline Wait RealSeconds(float seconds) {
    return {Wait::REAL_TIME, seconds};
}
/// Asked once a frame.
inline Wait Until(std::function<bool()> condition) {
    return {Wait::CONDITION, 0, std::move(condition)};
}

class RunningRoutine;

struct Routine::promise_type {
    RunningRoutine* running = nullptr;  // the one that this is a part of
    Handle caller;                      // who goes on when this is done
    std::exception_ptr error;

    Routine get_return_object() { return Routine(Handle::from_promise(*this)); }
    std::suspend_always initial_suspend() noexcept { return {}; }
    struct Final {
        bool await_ready() noexcept { return false; }
        std::coroutine_handle<> await_suspend(Handle done) noexcept;
        void await_resume() noexcept {}
    };
    Final final_suspend() noexcept { return {}; }
    void return_void() {}
    void unhandled_exception() { error = std::current_exception(); }
};

/// A started routine, as its starter may keep it: to stop it, to ask whether it still runs, or to wait for it
/// (`co_await Until` with `IsRunning`). Empty when nothing was started.
class RunningRoutine : public Counted {
public:
    RunningRoutine(Routine routine) : m_routine(std::move(routine)) {}
    ~RunningRoutine() override;

    bool IsRunning() const { return !m_done; }
    void Stop();

private:
    friend struct Wait;
    friend class Routine;
    friend class Routines;
    void Resume();  // up to its next wait or its end; throws what the routine throws

    Routine m_routine;
    Routine::Handle m_next;  // the innermost part, which goes on first
    Wait m_wait;
    int m_waitsSince = 0;  // number of the frame step in which the wait began
    bool m_resuming = false, m_done = false;
};
