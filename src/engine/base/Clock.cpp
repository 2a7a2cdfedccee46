/*
 * Keeps the program's time in one shared state. NextFrame takes a reading once a frame, and the
 * game time, real time and deltas stay fixed until the next one; the log, device and server times
 * are read afresh on each call. A test clock can replace the device's clocks, and then time moves
 * by frames, sleeps and Advance alone.
 */
#include "engine/base/Clock.h"

#include <chrono>
#include <ctime>
#include <thread>

#include "engine/base/Static.h"

namespace {

using namespace std::chrono;

struct State {
    double game = 0, real = 0;  // as of this frame
    double lastFrame = 0;
    float delta = 0, realDelta = 0, scale = 1;
    int frame = 0;
    // In seconds, added to the device's time to get the server's.
    int64_t serverDifference = 0;

    bool isTest = false;
    float testFrame = 0;
    double testTime = 0;                   // seconds since the test began
    int64_t testDate = 1'800'000'000'000;  // milliseconds at its beginning
    std::function<void()> onSleep;
};
Static<State> s_clock;

// Longer frames than this (a breakpoint, a sleeping phone) count as this much game time.
constexpr double LONGEST_FRAME = 0.33;

double Seconds() {
    if (s_clock->isTest) return s_clock->testTime;
    // Time counts from the first call, on a clock that does not jump when the device's date is
    // changed.
    static const auto start = steady_clock::now();
    return duration<double>(steady_clock::now() - start).count();
}

}  // namespace

namespace Clock {

double GameTime() {
    return s_clock->game;
}
double RealTime() {
    return s_clock->real;
}
float LogTime() {
    return static_cast<float>(static_cast<int64_t>(Seconds() * 1000)) / 1000.f;
}

int64_t DeviceTime() {
    if (s_clock->isTest) return s_clock->testDate + static_cast<int64_t>(s_clock->testTime * 1000);
    return duration_cast<milliseconds>(system_clock::now().time_since_epoch()).count();
}

int64_t ServerTime() {
    return DeviceTime() / 1000 + s_clock->serverDifference;
}

int64_t LocalOffset(int64_t gmt) {
    // Tests run in GMT, so that their results do not depend on the machine's time zone.
    if (s_clock->isTest) return 0;
    std::time_t time = gmt;
    std::tm local{};
    localtime_r(&time, &local);
    return local.tm_gmtoff;
}

void SetServerDifference(int64_t seconds) {
    s_clock->serverDifference = seconds;
}
int64_t ServerDifference() {
    return s_clock->serverDifference;
}

float Delta() {
    return s_clock->delta;
}
float RealDelta() {
    return s_clock->realDelta;
}
int FrameNumber() {
    return s_clock->frame;
}
float TimeScale() {
    return s_clock->scale;
}
void SetTimeScale(float scale) {
    // A negative scale stops game time and does not turn it back.
    s_clock->scale = scale > 0 ? scale : 0;
}

void NextFrame() {
    State& c = *s_clock;
    // Has to come before the reading below, or the frame would miss its own step.
    if (c.isTest) c.testTime += c.testFrame;
    double now = Seconds();
    double passed = now - c.lastFrame;
    c.lastFrame = now;
    c.real = now;
    c.realDelta = static_cast<float>(passed);
    // The frame is cut first and scaled after: one second at scale 2 gives 0.66 of game time. The
    // real delta above keeps the full second.
    c.delta = static_cast<float>(std::min(passed, LONGEST_FRAME)) * c.scale;
    c.game += c.delta;
    ++c.frame;
}

void Sleep(float seconds) {
    if (!s_clock->isTest) {
        std::this_thread::sleep_for(duration<float>(seconds));
        return;
    }
    // A test does not wait: its time jumps on and the callback gets its turn. Game and real time
    // follow at the next frame.
    s_clock->testTime += seconds;
    if (s_clock->onSleep) s_clock->onSleep();
}

// Starts from a fresh state, which also drops the server difference, the time scale and the sleep
// callback, so these are to be set afterwards.
void UseTestClock(float frameSeconds) {
    *s_clock = State();
    s_clock->isTest = true;
    s_clock->testFrame = frameSeconds;
}
bool IsTestClock() {
    return s_clock->isTest;
}
void Advance(double seconds) {
    s_clock->testTime += seconds;
}
void SetTestDate(int64_t secondsSince1970) {
    // Takes off the test time already passed, since DeviceTime adds it again. Five seconds into a
    // test, 5000 ms are taken off here, and the clock shows just the given date now.
    s_clock->testDate = secondsSince1970 * 1000 - static_cast<int64_t>(s_clock->testTime * 1000);
}
void OnSleep(std::function<void()> turn) {
    s_clock->onSleep = std::move(turn);
}

}  // namespace Clock
