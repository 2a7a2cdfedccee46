#pragma once
#include <string>
#include <vector>

#include "engine/base/Log.h"

/// While it lives, the lines of the log go into that list, too.
class LogListener {
public:
    explicit LogListener(std::vector<std::string>& lines, Log::Level least = {})
        : m_receiver(Log::AddReceiver([&lines, least](Log::Level level, const std::string& line) {
              if (level >= least) lines.push_back(line);
          })) {}
    LogListener(const LogListener&) = delete;
    ~LogListener() { Log::RemoveReceiver(m_receiver); }

private:
    int m_receiver;
};
