/*
 * Runs one frame in a fixed order: clock and log, turns, waiting scenes, input, the hooks and
 * routines of components, layout, drawing. Other code joins in through Set, which holds one
 * function for each step, or AlwaysRun, which collects any number.
 */
#include "engine/objects/Frame.h"

#include <array>

#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/base/Static.h"
#include "engine/objects/Lifecycle.h"
#include "engine/objects/Scenes.h"

static std::array<std::function<void()>, Frame::STEPS> s_steps;

// A step that nobody has set is passed over.
static void RunStep(Frame::Step step) {
    if (s_steps[step]) s_steps[step]();
}

void Frame::Set(Step step, std::function<void()> run) {
    s_steps[step] = std::move(run);
}

/// Made by the first that comes, which may be before anything else here.
static std::vector<void (*)()>& Turns() {
    static std::vector<void (*)()> turns;
    return turns;
}

// Returns true so that a static initialiser can enter a turn.
bool Frame::AlwaysRun(void (*turn)()) {
    Turns().push_back(turn);
    return true;
}

struct FrameRate {
    int perSecond = 60;
};
static Static<FrameRate> s_rate;

int Frame::Rate() {
    return s_rate->perSecond;
}
void Frame::SetRate(int perSecond) {
    // At least 1, because Length divides by it.
    s_rate->perSecond = std::max(perSecond, 1);
}

// Seconds for one frame, as a whole number of screen refreshes. At a rate of 60, a screen of 120
// gives 121 / 60 = 2 refreshes, so 2/120 s. One told as 119 also gets 2; without the added 1 it
// would get 1 and run twice as fast.
float Frame::Length(int screenRate) {
    constexpr int ROUNDED_OFF = 1;  // 59.94 are told as 59
    int refreshes = std::max(1, (screenRate + ROUNDED_OFF) / Rate());
    // A screen slower than the rate gets the rate's own length. This also catches a screen rate of
    // 0 before the division.
    return screenRate < Rate() ? 1.f / static_cast<float>(Rate())
                               : static_cast<float>(refreshes) / static_cast<float>(screenRate);
}

void Frame::ForceLayout() {
    RunStep(LAYOUT);
    // Needs the sizes of the first layout. It runs once, so what the second layout resizes is not
    // told within this call.
    Lifecycle::TellResized();
    RunStep(LAYOUT);  // what OnResize changed
}

void Frame::Run() {
    Clock::NextFrame();
    Log::TellReceivers();
    for (auto turn : Turns()) turn();
    Scenes::LoadWaiting();
    RunStep(INPUT);
    Lifecycle::Update();
    Lifecycle::Routines();
    Lifecycle::Animate();
    Lifecycle::LateUpdate();
    Lifecycle::Bury();
    ForceLayout();
    RunStep(DRAW);
    Lifecycle::EndOfFrame();
}
