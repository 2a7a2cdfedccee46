/*
 * Spreads numbered pieces of work over threads that draw their numbers from one shared counter,
 * with the calling thread as one of them, and reports each finished piece.
 */
#include "content/pack/Parallel.h"

#include <atomic>
#include <exception>
#include <mutex>
#include <thread>
#include <vector>

namespace Packing {

static Listener s_listener;

void ListenToProgress(Listener listener) {
    s_listener = std::move(listener);
}

void ForAll(const std::string& step, std::size_t count, const std::function<void(std::size_t)>& work) {
    std::atomic<std::size_t> next = 0;
    std::size_t done = 0;
    std::mutex mutex;  // of `done`, `failure` and the listener
    std::exception_ptr failure;
    auto run = [&] {
        for (std::size_t i; (i = next++) < count;) {
            try {
                work(i);
            } catch (...) {
                std::lock_guard lock(mutex);
                if (!failure) failure = std::current_exception();
                // Puts the counter at its end, so that no thread starts another piece; those
                // already running still finish.
                next = count;
            }
            std::lock_guard lock(mutex);
            if (s_listener) s_listener(step, ++done, count);
        }
    };
    std::vector<std::jthread> threads;
    std::size_t cores = std::max(1u, std::thread::hardware_concurrency());
    for (std::size_t i = 1; i < std::min(cores, count); ++i) threads.emplace_back(run);
    run();
    // Joins them: only then can `failure` be read without the lock, and nothing uses the locals
    // any more.
    threads.clear();
    if (failure) std::rethrow_exception(failure);
}

}  // namespace Packing
