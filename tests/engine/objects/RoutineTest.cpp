/*
 * Checks at which point of a frame a coroutine goes on, and what ends it. Runner's routines write
 * letters to its trace and its OnUpdate writes a dot, so ".b" says that the update came first and
 * the routine later in the same frame. Run plays some frames, then returns and clears the trace,
 * including what was written before the first of them.
 */
#include "tests/engine/objects/ObjectsTest.h"

namespace {

/// Writes a letter for each stretch that it runs.
class Runner : public Component {
public:
    std::string trace;

    void Write(const char* text) { trace += text; }
    Routine Frames(int count) {
        Write("a");
        for (int i = 0; i < count; ++i) {
            co_await NextFrame();
            Write("b");
        }
        Write("c");
    }
    Routine Timed() {
        // With frames of 0.1 or 0.05 s, 0.27 falls between two frame ends. 0.25 would fall on the
        // end of the fifth short frame, where rounding could decide.
        co_await Seconds(0.27f);
        Write("s");
        co_await RealSeconds(0.25f);
        Write("r");
    }
    Routine Ending() {
        co_await EndOfFrame();
        Write("e");
        // Asked for at the end of a frame, this waits for the end of the next one.
        co_await EndOfFrame();
        Write("f");
    }
    Routine Outer() {
        Write("(");
        co_await Frames(1);
        Write(")");
    }
    Routine Failing() {
        co_await NextFrame();
        throw std::runtime_error("lost");
    }
    Routine OuterFailing() {
        try {
            co_await Failing();
        } catch (const std::exception&) {
            Write("caught");
        }
        // Nothing catches this one, so it ends the routine and its message goes to the log.
        co_await Failing();
        Write("never");
    }
    Routine Stopping() {
        co_await NextFrame();
        // Stopping from within takes hold at the next co_await; the present stretch still runs to
        // its end.
        StopAllRoutines();
        Write("last");
        co_await NextFrame();
        Write("never");
    }
    Routine Hiding() {
        co_await NextFrame();
        GetObject().SetActive(false);
        co_await NextFrame();
        Write("never");
    }
    Routine Asking() {
        auto isOpen = [this] { return open; };
        co_await Until(isOpen);
        Write("open");
    }
    bool open = false;

    void OnUpdate() override { Write("."); }
};

class RoutineTest : public ObjectsTest {
protected:
    // A member initializer runs after the constructor of ObjectsTest, so the test clock is already
    // in place.
    Ref<Runner> runner = Object::Make("runner")->Add<Runner>();
    std::string Run(int frames) {
        for (int i = 0; i < frames; ++i) Frame::Run();
        return std::exchange(runner->trace, "");
    }
};

TEST_F(RoutineTest, TheFirstStretchRunsInsideTheCall) {
    auto handle = runner->StartRoutine(runner->Frames(0));
    EXPECT_EQ(runner->trace, "ac");
    EXPECT_FALSE(handle->IsRunning());
    runner->trace = "";
    runner->StartRoutine(runner->Frames(2));
    EXPECT_EQ(runner->trace, "a");
    // The first a is from the call. Two frames bring one b each, c follows the last b without a
    // wait, and the third frame has the update alone.
    EXPECT_EQ(Run(3), "a.b.bc.");
}

TEST_F(RoutineTest, AWaitThatBeginsInAnUpdateCostsAFrame) {
    class Starter : public Component {
    public:
        Ref<Runner> runner;
        void OnUpdate() override {
            if (runner) runner->StartRoutine(runner->Frames(1));
            runner = nullptr;
        }
    };
    // Made after runner and updated after it, hence the dot before a. A wait that begins during
    // the updates is not over later in the same frame, while one begun between two frames ends in
    // the very next.
    Object::Make("starter")->Add<Starter>()->runner = runner;
    EXPECT_EQ(Run(1), ".a");
    EXPECT_EQ(Run(1), ".bc");
}

TEST_F(RoutineTest, GameTimeFollowsTheTimeScaleAndRealTimeDoesNot) {
    runner->StartRoutine(runner->Timed());
    Clock::SetTimeScale(0.5f);
    EXPECT_EQ(Run(4), "....");
    EXPECT_EQ(Run(2), "..s");  // 0.3 s of game time after six frames of 0.05
    Clock::SetTimeScale(0);
    // Game time stands still at scale 0, yet 0.25 s of real time are over with the third frame.
    EXPECT_EQ(Run(3), "...r");
}

TEST_F(RoutineTest, OneInPlaceOfAnotherWaitsAsLong) {
    runner->StartRoutine(runner->Timed());
    runner->StopAllRoutines();
    runner->StartRoutine(runner->Timed());
    EXPECT_EQ(Run(3), "...s");
}

TEST_F(RoutineTest, TheEndOfTheFrameIsALaterStep) {
    runner->StartRoutine(runner->Ending());
    EXPECT_EQ(Run(1), ".e");
    EXPECT_EQ(Run(1), ".f");
}

TEST_F(RoutineTest, AnotherRoutineIsAPartOfThisOne) {
    runner->StartRoutine(runner->Outer());
    EXPECT_EQ(runner->trace, "(a");
    // The outer routine goes on in the same frame in which the inner one ends.
    EXPECT_EQ(Run(1), "(a.bc)");
}

TEST_F(RoutineTest, AConditionIsAskedOnceAFrame) {
    runner->StartRoutine(runner->Asking());
    EXPECT_EQ(Run(2), "..");
    runner->open = true;
    EXPECT_EQ(Run(2), ".open.");
}

TEST_F(RoutineTest, WhatItThrowsReachesWhoWaitsElseTheLog) {
    runner->StartRoutine(runner->OuterFailing());
    EXPECT_EQ(Run(3), ".caught..");
    EXPECT_TRUE(Logged("lost"));
    EXPECT_EQ(m_log.size(), 1u);
}

TEST_F(RoutineTest, ItEndsWithItsObjectAndMayStopItself) {
    runner->StartRoutine(runner->Stopping());
    // Later frames show the dot alone, as the stopped routine never comes back.
    EXPECT_EQ(Run(3), ".last..");
    runner->StartRoutine(runner->Hiding());
    Run(1);
    // The handle is empty and not even the first stretch runs, or "ac" would show up in the next
    // trace.
    EXPECT_FALSE(runner->StartRoutine(runner->Frames(0)));  // not while it is hidden
    runner->GetObject().SetActive(true);
    EXPECT_EQ(Run(2), "..");
}

TEST_F(RoutineTest, ALastingOneWaitsForItsObject) {
    auto lasting = runner->StartLasting(runner->Timed());  // 3 frames, and 3 more
    runner->StartRoutine(runner->Frames(9));
    EXPECT_EQ(Run(2), "a.b.b");
    runner->GetObject().SetActive(false);
    // Hiding has ended the routine of nine frames for good, but merely holds up the lasting one. A
    // lasting routine begun now writes its first letter when the object is back.
    auto begunUnseen = runner->StartLasting(runner->Frames(1));
    EXPECT_EQ(Run(9), "");
    runner->GetObject().SetActive(true);
    // The first frame gives the dot, s and the a of the routine begun unseen; the second gives the
    // dot and bc.
    EXPECT_EQ(Run(2), ".sa.bc");
    EXPECT_FALSE(begunUnseen->IsRunning());
    EXPECT_TRUE(lasting->IsRunning());
    runner->GetObject().DestroyNow();
    EXPECT_FALSE(lasting->IsRunning());
}

TEST_F(RoutineTest, TheObjectMayEndUnderARunningRoutine) {
    class Suicidal : public Component {
    public:
        Routine End() {
            std::string local = "held by the frame of the routine";
            co_await NextFrame();
            GetObject().DestroyNow();
            // The routine's locals have to last until its next wait, although the object that
            // started it is gone.
            EXPECT_EQ(local.size(), 32u);
            co_await NextFrame();
            ADD_FAILURE();
        }
    };
    Ref<Suicidal> s = Object::Make("s")->Add<Suicidal>();
    s->StartRoutine(s->End());
    Run(3);
    EXPECT_FALSE(s);
}

}  // namespace
