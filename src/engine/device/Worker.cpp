/*
 * Repeats a turn and rests after each one for as long as that turn asked. On a thread of its own,
 * `Run` alternates `TakeTurn` and `Wait`; under the test clock `RunDue` does both from the calling
 * thread and never blocks in the wait. Both ways share one `State`, whose eventfd, the bell, can
 * end a rest early.
 */
#include "engine/device/Worker.h"

#include <poll.h>
#include <sys/eventfd.h>
#include <unistd.h>

#include <atomic>
#include <thread>

#include "engine/base/Clock.h"
#include "engine/base/Log.h"

struct Worker::State {
    explicit State(Turn t) : turn(std::move(t)) {}
    ~State() { close(bell); }

    void TakeTurn();
    /// Waits up to so many milliseconds (below 0: for ever) for the bell or the socket; true when one came.
    bool Wait(int milliseconds) const;
    void Run();  // the thread

    Turn turn;
    std::thread thread;
    const int bell = eventfd(0, EFD_NONBLOCK | EFD_CLOEXEC);  // what Wake rings
    std::atomic<bool> isEnding{false};

    // The rest after the last turn.
    float seconds = 0, since = Clock::LogTime();
    pollfd socket{-1, 0, 0};

    static std::vector<std::shared_ptr<State>> s_stepped;  // those without a thread, oldest first
};

std::vector<std::shared_ptr<Worker::State>> Worker::State::s_stepped;

static thread_local const std::atomic<bool>* s_isEnding = nullptr;  // that of the worker whose turn this is

void Worker::State::TakeTurn() {
    uint64_t rings;
    // Empties the bell before the turn, not after it: a `Wake` during the turn then stays pending
    // and cuts the next rest short.
    [[maybe_unused]] ssize_t unused = read(bell, &rings, sizeof rings);
    auto* outer = std::exchange(s_isEnding, &isEnding);
    // Stands when the turn throws, so a failing turn comes again after a second and not at once.
    Rest rest{1};
    try {
        rest = turn();
    } catch (const std::exception& error) {
        Log::Error(std::string("work in the background failed: ") + error.what());
    }
    s_isEnding = outer;
    seconds = rest.seconds;
    since = Clock::LogTime();
    socket = {rest.socket, static_cast<short>(rest.untilWritable ? POLLIN | POLLOUT : POLLIN), 0};
}

bool Worker::State::Wait(int milliseconds) const {
    // poll skips a negative handle, so without a socket only the bell counts.
    pollfd both[] = {{bell, POLLIN, 0}, socket};
    return poll(both, 2, milliseconds) > 0;
}

void Worker::State::Run() {
    while (!isEnding) {
        TakeTurn();
        if (!isEnding) Wait(seconds < 0 ? -1 : static_cast<int>(seconds * 1000));
    }
}

Worker::Worker(Turn turn) : m_state(std::make_shared<State>(std::move(turn))) {
    if (Clock::IsTestClock())
        State::s_stepped.push_back(m_state);
    else
        m_state->thread = std::thread(&State::Run, m_state.get());
}

Worker::~Worker() {
    m_state->isEnding = true;
    // Rings once the flag is set, so that a resting thread wakes and finds it.
    Wake();
    if (m_state->thread.joinable()) m_state->thread.join();
    std::erase(State::s_stepped, m_state);
}

void Worker::Wake() {
    uint64_t one = 1;
    [[maybe_unused]] ssize_t unused = write(m_state->bell, &one, sizeof one);
}

bool Worker::IsEnding() {
    return s_isEnding && *s_isEnding;
}

void Worker::RunDue() {
    // Goes through a copy, as a turn may create or destroy workers; its shared pointers keep every
    // state alive meanwhile.
    for (auto& worker : std::vector(State::s_stepped)) {
        bool isOver = worker->seconds >= 0 && Clock::LogTime() >= worker->since + worker->seconds;
        if (!worker->isEnding && (isOver || worker->Wait(0))) worker->TakeTurn();
    }
}
