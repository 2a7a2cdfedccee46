#pragma once
#include "engine/objects/Component.h"

namespace Plexo::Engine {

/// Runs the routines of what is no component itself. It stands as long as the client runs.
class RoutineRunner : public Component {
public:
    static Ref<RoutineRunner> Instance();

    Ptr<RunningRoutine> AddTask(Routine task) { return StartRoutine(std::move(task)); }
    void RemoveTask(const Ptr<RunningRoutine>& task) { task->Stop(); }
    void StopAllTask() { StopAllRoutines(); }
};

}  // namespace Plexo::Engine
