#pragma once
#include <gtest/gtest.h>

#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/base/Static.h"
#include "engine/objects/Frame.h"
#include "engine/objects/Lifecycle.h"
#include "engine/objects/Object.h"

/// A world of its own for each test, and the lines that it wrote to the log.
class ObjectsTest : public testing::Test {
protected:
    ObjectsTest() {
        Clock::UseTestClock(0.1f);
        m_receiver = Log::AddReceiver([this](Log::Level level, const std::string& line) {
            if (level >= Log::Level::WARNING) m_log.push_back(line);
        });
    }
    ~ObjectsTest() override {
        Log::RemoveReceiver(m_receiver);
        Lifecycle::EndAll();
        StaticBase::ResetAll();
    }
    bool Logged(std::string_view part) const {
        return std::any_of(m_log.begin(), m_log.end(),
                           [&](auto& line) { return line.find(part) != std::string::npos; });
    }

    std::vector<std::string> m_log;

private:
    int m_receiver;
};
