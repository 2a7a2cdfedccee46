#pragma once
#include <ctime>

/// Milliseconds on three clocks. The difference of two `Now`s is what was spent in between.
struct Spent {
    double clock = 0;
    double thread = 0;   // processor time of the calling thread: other programs do not add to it
    double process = 0;  // of all threads; software drawing has one for each core

    static Spent Now() {
        return {Read(CLOCK_MONOTONIC), Read(CLOCK_THREAD_CPUTIME_ID), Read(CLOCK_PROCESS_CPUTIME_ID)};
    }
    /// All that the stand-in servers of this process have taken so far.
    static Spent& ByServers() {
        static Spent s_spent;
        return s_spent;
    }

    Spent operator+(const Spent& b) const {
        return {clock + b.clock, thread + b.thread, process + b.process};
    }
    Spent operator-(const Spent& b) const {
        return {clock - b.clock, thread - b.thread, process - b.process};
    }

private:
    static double Read(clockid_t which) {
        timespec time;
        clock_gettime(which, &time);
        return static_cast<double>(time.tv_sec) * 1e3 + static_cast<double>(time.tv_nsec) * 1e-6;
    }
};
