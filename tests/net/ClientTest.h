#pragma once
#include "sandbox/Sandbox.h"
#include "tests/data/TableFiles.h"
#include "tests/framework/ScenesUnderTest.h"
#include "tests/net/FaultLine.h"

struct OpTypedPopupMsg;

/// The client's connections with the stand-in servers, and a line between them that can misbehave. Scenes are
/// empty; the generic popup keeps what it was opened with.
class ClientTest : public ScenesUnderTest {
protected:
    // Of a player who has logged in.
    static constexpr int USN = 1001, CSN = 2001;
    static constexpr char NAME[] = "Wayfarer";

    explicit ClientTest(bool hasTestClock = true);

    /// Tuning values; those that were never named are 0.
    void Tune(const std::map<std::string, double>& values);

    void SetTable(const std::string& name, std::string_view json);

    void PollServers();
    void Frames(int count = 1);
    void Wait(float seconds);
    /// Frames until that is so; fails after so many seconds.
    template <class F>
    void Until(const F& condition, float seconds = 5) {
        for (float end = LogTime() + seconds; !condition() && LogTime() < end;) Frames();
        EXPECT_TRUE(condition()) << "at " << LogTime();
    }
    static float LogTime();

    void Open(const std::string& scene);  // as the screen
    /// The generic popup while it is open; empty when it is not.
    Ptr<OpTypedPopupMsg> Question();

    Sandbox m_sandbox;
    FaultLine m_line{m_sandbox.game.Port()};

private:
    TableFiles m_tables;
    std::map<std::string, double> m_tuning;
};
