#pragma once
#include <functional>

/// One frame of the client, in this order: input; OnStart and OnUpdate; routines; OnAnimate; OnLateUpdate;
/// deferred destruction; layout; drawing; what waits for the end of the frame.
class Frame {
public:
    enum Step { INPUT, LAYOUT, DRAW, STEPS };

    /// Says what a step does; the rooms for input, screens and drawing register theirs.
    static void Set(Step step, std::function<void()> run);

    /// Adds what goes on by itself, like sounds and downloads; it has its turn at the start of every frame.
    /// For initialisers of statics: `static const bool s_runs = Frame::AlwaysRun(&Update);`
    static bool AlwaysRun(void (*turn)());

    static void Run();

    /// Frames in a second that the client aims at; 60 at first.
    static int Rate();
    static void SetRate(int perSecond);
    /// Seconds from one frame to the next on a screen that shows so many in a second (0: unknown). Each stays
    /// there equally long: where 40 do not divide 60, it is 60.
    static float Length(int screenRate);

    /// Layout now, so that sizes can be read on the next line.
    static void ForceLayout();
};
