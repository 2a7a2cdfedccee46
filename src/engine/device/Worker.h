#pragma once
#include <functional>
#include <memory>

/// Works in the background: takes one turn after the other, on a thread of its own. Under the test clock
/// there is no thread, and the test gives due workers their turns between two frames.
///
/// A turn sees copies of what it needs: tables, scenes and the player's state belong to the main thread.
class Worker {
public:
    /// Until when it rests after a turn: so many seconds (below 0: until `Wake`), or less when `Wake` comes,
    /// or when the socket of that handle has something to read (or also room to write).
    struct Rest {
        float seconds = 0;
        int socket = -1;
        bool untilWritable = false;
    };
    using Turn = std::function<Rest()>;

    explicit Worker(Turn turn);
    ~Worker();  // lets the running turn end

    void Wake();  // from any thread

    /// Asked within a turn: the worker is to end, so waiting is in vain. False on all other threads.
    static bool IsEnding();

    /// Under the test clock: a turn for every worker whose rest is over.
    static void RunDue();

private:
    struct State;
    std::shared_ptr<State> m_state;
};
