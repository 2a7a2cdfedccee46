#pragma once
#include <vector>

#include "engine/objects/Routine.h"

/// The routines of one component. They end for good when its object is deactivated, but for those that last:
/// these go on, or begin, when it is active again.
class Routines {
public:
    Ptr<RunningRoutine> Start(Component& owner, Routine routine, bool lasts = false);
    void StopAll();
    void PutToSleep();
    bool IsEmpty() const { return m_running.empty(); }

    /// Lets go on whom the step of the frame concerns: `END_OF_FRAME` or all the others.
    void Step(Component& owner, bool endOfFrame);

    /// The engine's loop says where in the frame it is, so that no wait ends in the step in which it began.
    static void BeginFrame();
    static void BeginEndOfFrame();

private:
    bool IsDue(RunningRoutine& routine, bool endOfFrame);
    void Resume(Component& owner, RunningRoutine& routine);

    struct Started {
        Ptr<RunningRoutine> routine;
        bool lasts;
    };
    std::vector<Started> m_running;
};
