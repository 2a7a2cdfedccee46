#include "engine/base/Log.h"

#include <atomic>
#include <cstdio>
#include <map>
#include <mutex>
#include <vector>

namespace {

std::atomic<bool> s_showDebug{false};
std::mutex s_mutex;
std::map<int, Log::Receiver> s_receivers;
int s_lastNumber = 0;

void Write(Log::Level level, std::string_view text) {
    static const char* const marks[] = {"debug   ", "", "warning ", "error   "};
    std::string line(text);
    std::fprintf(stderr, "%s%s\n", marks[static_cast<int>(level)], line.c_str());

    std::vector<Log::Receiver> receivers;  // called outside the lock: a receiver may log or leave
    {
        std::lock_guard lock(s_mutex);
        for (auto& [number, receiver] : s_receivers) receivers.push_back(receiver);
    }
    for (auto& receiver : receivers) receiver(level, line);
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

int AddReceiver(Receiver receiver) {
    std::lock_guard lock(s_mutex);
    s_receivers[++s_lastNumber] = std::move(receiver);
    return s_lastNumber;
}

void RemoveReceiver(int number) {
    std::lock_guard lock(s_mutex);
    s_receivers.erase(number);
}

}  // namespace Log
