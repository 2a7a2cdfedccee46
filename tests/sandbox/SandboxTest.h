#pragma once
#include <gtest/gtest.h>

#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/base/Static.h"
#include "sandbox/Sandbox.h"
#include "tests/net/RawClient.h"

/// The stand-in servers, a test clock, and what was written to the log.
class SandboxTest : public testing::Test {
protected:
    SandboxTest() {
        Clock::UseTestClock();
        Clock::OnSleep([this] { m_sandbox.Poll(); });
        m_receiver = Log::AddReceiver([this](Log::Level, const std::string& line) { m_log += line + "\n"; });
    }
    ~SandboxTest() override {
        // The receiver holds this object, so it must go before the object does.
        Log::RemoveReceiver(m_receiver);
        StaticBase::ResetAll();
    }

    RawClient Connect(int port, int csn = 0) {
        return RawClient(port, {csn - 1000, csn, 0}, [this] { m_sandbox.Poll(); });
    }
    void Pass(int seconds) {
        // Goes second by second, so that the servers see every moment and not one long jump.
        for (; seconds > 0; --seconds) {
            Clock::Advance(1);
            m_sandbox.Poll();
        }
    }
    bool Logged(std::string_view part) const { return m_log.find(part) != std::string::npos; }

    Sandbox m_sandbox;
    std::string m_log;

private:
    int m_receiver;
};
