#pragma once
#include <functional>
#include <memory>
#include <string_view>
#include <vector>

#include "engine/objects/Event.h"
#include "engine/objects/Ref.h"
#include "engine/objects/Routine.h"
#include "engine/objects/Value.h"

class ComponentClass;
class Object;
class Routines;

/// Base of every screen, cell, manager and unit: what an object can do. The engine makes it (`Object::Add`,
/// scene files); its constructor does nothing, its hooks do.
///
/// An exception ends that hook of that component for that frame; it is logged, and the frame goes on.
class Component : public Tracked {
public:
    // Hooks, in order.
    virtual void OnCreate() {}      // once, as soon as the object is active
    virtual void OnEnable() {}      // each time the object becomes active, or the component enabled
    virtual void OnStart() {}       // once, before its first update
    virtual void OnUpdate() {}      // each frame
    virtual void OnAnimate() {}     // each frame, after all updates and routines: for what plays clips
    virtual void OnLateUpdate() {}  // each frame, after that: it may correct what a clip has moved
    virtual void OnDisable() {}
    virtual void OnDestroy() {}  // only what has run OnCreate
    /// The rectangle of its object has another size; only while active. Runs in the layout step.
    virtual void OnResize() {}
    /// The object moved, was resized, or now stands elsewhere in the tree. Runs at once: only take note.
    virtual void OnPlaced() {}
    /// A child of its object came, left, changed its place in the order or its size, or was (de)activated.
    /// Runs at once: only take note.
    virtual void OnChildren() {}

    Object& GetObject() const { return *m_object; }
    const ComponentClass& Class() const;

    bool IsEnabled() const { return m_enabled; }
    void SetEnabled(bool enabled);
    /// Enabled, and its object is active in the scene.
    bool IsActive() const { return m_active; }

    /// Runs the routine's first stretch at once. On an object that is not active in the scene it starts
    /// nothing and returns empty.
    Ptr<RunningRoutine> StartRoutine(Routine routine);
    /// Goes on after the object was deactivated, and may begin meanwhile: it waits until the object is active
    /// again, and ends with it.
    Ptr<RunningRoutine> StartLasting(Routine routine);
    void StopAllRoutines();

    /// Calls `call` after so many seconds of game time; a later call of the same name replaces it.
    void CallLater(std::string_view name, float seconds, std::function<void()> call);
    void CancelCall(std::string_view name);
    bool IsCallWaiting(std::string_view name) const;

    /// Listens until the component is disabled. For `OnEnable`.
    template <class X, class... Args>
    void Listen(Event<Args...>& event, void (X::*operation)(Args...)) {
        X* self = static_cast<X*>(this);
        event.Add(self, operation);
        m_listening.push_back([self, operation, to = event.Added()] { to->Remove(self, operation); });
    }

    /// Makes a stored callback that does nothing once this component is gone.
    template <class F>
    auto Safe(F call) {
        return [self = Ref<Component>(this), call = std::move(call)](auto&&... args) mutable {
            if (self) call(std::forward<decltype(args)>(args)...);
        };
    }

    /// Runs `step`; what it throws is logged under this component's name. False when it threw.
    template <class Step>
    bool Guard(const char* what, Step step) {
        try {
            step();
            return true;
        } catch (const std::exception& error) {
            LogFailure(what, error.what());
        } catch (...) {
            LogFailure(what, "unknown exception");
        }
        return false;
    }

protected:
    Component();
    ~Component() override;

private:
    friend class Object;
    friend class Lifecycle;
    friend class Frame;

    void LogFailure(const char* what, const char* error) const;

    Object* m_object = nullptr;
    std::unique_ptr<Routines> m_routines;  // made by the first one
    std::vector<std::function<void()>> m_listening;
    uint8_t m_hooks = 0;  // which of the frequent hooks its class has; see Hooks.h
    bool m_enabled = true;
    bool m_created = false, m_active = false, m_started = false;
};
