#pragma once
#include <functional>
#include <string>
#include <vector>

#include "engine/objects/Ref.h"
#include "engine/objects/Routine.h"

class Component;
class Object;

/// Runs the hooks: wakes what becomes active, puts to sleep what ceases to be, updates, and buries the
/// destroyed. Objects tell it what happens to them; the frame calls its steps.
class Lifecycle {
public:
    /// The unseen parent of all roots. Always active.
    static Object& World();
    /// The unseen parent, never active, of what stands in no scene yet: templates and what is being built.
    static Object& Nursery();

    // What happens to objects.
    static void Attach(Object& object, Object& parent);  // wakes it when the parent is active
    static void Wake(Object& object);
    static void PutToSleep(Object& object);
    static void Added(Component& component);
    static void SetEnabled(Component& component, bool enabled);
    static void DestroyLater(Object& object);
    static void Destroy(Object& object);
    static void Destroy(Component& component);

    static void HasRoutine(Component& component);
    static Ptr<RunningRoutine> StartLasting(Component& component, Routine routine);
    static void CallLater(Component& component, std::string_view name, float seconds,
                          std::function<void()> call);
    static void CancelCall(Component& component, std::string_view name);
    static bool IsCallWaiting(const Component& component, std::string_view name);

    // The steps of a frame.
    static void Update();    // OnStart, OnUpdate
    static void Routines();  // and delayed calls
    static void Animate();
    static void LateUpdate();
    static void Bury();         // what waits for destruction; and frees what was destroyed
    static void TellResized();  // OnResize
    static void EndOfFrame();

    /// Ends everything: between tests, and when the client closes.
    static void EndAll();

private:
    static void Create(Component& component);
    static void Enable(Component& component);
    static void Disable(Component& component);
};
