/*
 * Prints lines on the thread that logs them and queues a copy for the receivers. `Write` delivers
 * at once when it runs on the main thread; lines of other threads stay in `s_waiting` until the
 * main thread logs or calls `TellReceivers`. One queue serves both ways, so receivers hear older
 * lines of other threads first.
 */
#include "engine/base/Log.h"

#include <atomic>
#include <cstdio>
#include <deque>
#include <map>
#include <mutex>
#include <thread>
#include <vector>

namespace {

struct Entry {
    Log::Level level;
    std::string line;
};

std::atomic<bool> s_showDebug{false}, s_showInfo{true};
// Set while globals are initialized, which happens on the thread that starts the program.
const std::thread::id s_mainThread = std::this_thread::get_id();

std::mutex s_mutex;  // for all below
std::map<int, Log::Receiver> s_receivers;
int s_lastNumber = 0;
std::deque<Entry> s_waiting;  // for the receivers

void Write(Log::Level level, std::string_view text) {
    // Indexed by `Level`, so the order must match that enum.
    static const char* const marks[] = {"debug   ", "", "warning ", "error   "};
    std::string line(text);
    if (level != Log::Level::INFO || s_showInfo)
        std::fprintf(stderr, "%s%s\n", marks[static_cast<int>(level)], line.c_str());
    {
        std::lock_guard lock(s_mutex);
        // Without receivers the line is dropped, and one added later does not hear it.
        if (s_receivers.empty()) return;
        s_waiting.push_back({level, std::move(line)});
    }
    if (std::this_thread::get_id() == s_mainThread) Log::TellReceivers();
}

/// The line that has waited longest, and who is to hear it. False when there is none.
bool Take(Entry& entry, std::vector<Log::Receiver>& receivers) {
    std::lock_guard lock(s_mutex);
    if (s_waiting.empty()) return false;
    entry = std::move(s_waiting.front());
    s_waiting.pop_front();
    receivers.clear();
    // Copies, so that a receiver which removes itself does not destroy the function that is still
    // running.
    for (auto& [number, receiver] : s_receivers) receivers.push_back(receiver);
    return true;
}

}  // namespace

namespace Log {

void Debug(std::string_view line) {
    if (s_showDebug) Write(Level::DEBUG, line);
}
void Info(std::string_view line) {
    Write(Level::INFO, line);
}
void Warning(std::string_view line) {
    Write(Level::WARNING, line);
}
void Error(std::string_view line) {
    Write(Level::ERROR, line);
}

void ShowDebug(bool show) {
    s_showDebug = show;
}

void ShowInfo(bool show) {
    s_showInfo = show;
}

int AddReceiver(Receiver receiver) {
    std::lock_guard lock(s_mutex);
    s_receivers[++s_lastNumber] = std::move(receiver);
    return s_lastNumber;
}

void RemoveReceiver(int number) {
    std::lock_guard lock(s_mutex);
    s_receivers.erase(number);
}

void TellReceivers() {
    Entry entry;
    std::vector<Receiver> receivers;  // called outside the lock: a receiver may log or leave
    while (Take(entry, receivers))
        for (auto& receiver : receivers) receiver(entry.level, entry.line);
}

}  // namespace Log
