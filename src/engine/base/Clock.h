#pragma once
#include <cstdint>
#include <functional>

/// Answers what time it is, in five ways. Use the one that the behaviour is about.
namespace Clock {

/// Seconds of game time: stops at time scale 0, runs twice as fast at 2. Moves once a frame.
double GameTime();
/// Seconds since the start, whatever the time scale. Moves once a frame; for motions.
double RealTime();
/// Seconds on a stopwatch that never stops and also moves within a frame; for guards and time-outs.
float LogTime();
/// The device's date and time: milliseconds since 1970, GMT.
int64_t DeviceTime();
/// The server's date and time: seconds since 1970, GMT.
int64_t ServerTime();

/// Seconds to add to that GMT time, in seconds since 1970, to get the device's local time.
int64_t LocalOffset(int64_t gmt);
void SetServerDifference(int64_t seconds);  // server time minus device time
int64_t ServerDifference();

float Delta();      // game seconds that this frame took
float RealDelta();  // real seconds that this frame took
int FrameNumber();
float TimeScale();
void SetTimeScale(float scale);

/// Starts a new frame; the engine's loop calls it.
void NextFrame();

/// Waits. Under the test clock it moves the clock on and lets `OnSleep` run instead.
void Sleep(float seconds);

/// From here on time moves only by `Advance`, `Sleep` and `NextFrame`, which takes `frameSeconds`.
void UseTestClock(float frameSeconds = 1 / 60.f);
bool IsTestClock();
void Advance(double seconds);
void SetTestDate(int64_t secondsSince1970);
/// What else gets a turn while somebody sleeps under the test clock: the stand-in servers.
void OnSleep(std::function<void()> turn);

}  // namespace Clock
