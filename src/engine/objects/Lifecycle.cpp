/*
 * Keeps the lists of components that want a hook each frame, wait for their OnStart, have routines
 * or wait for a delayed call, and walks them when the frame asks for it. Objects report what
 * happens to them, and the flags of a component decide what follows: OnCreate once, then OnEnable
 * and OnDisable in turns, and OnDestroy only if OnCreate has run. Hooks may change the tree and
 * these lists in the middle of a walk, so the walks go by copies, indices or gaps. What is
 * destroyed leaves the tree at once, but its memory stays until Bury.
 */
#include "engine/objects/Lifecycle.h"

#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/objects/Object.h"
#include "engine/objects/Routines.h"

namespace {

/// Components that get a hook each frame. One that leaves in the middle of a walk leaves a gap until the
/// next.
class Rank {
public:
    void Add(Component* component) { m_members.push_back(component); }
    void Remove(Component* component) {
        // From the end, for screens close in the order opposite to that in which they opened.
        for (size_t i = m_members.size(); i-- > 0;) {
            if (m_members[i] != component) continue;
            // Erasing here would move the later members down, and a walk under way would miss one.
            m_members[i] = nullptr;
            m_hasGaps = true;
            return;
        }
    }
    template <class Call>
    void ForEach(const char* hook, Call call) {
        // Gaps are closed before the count is taken. The walk goes by index because Add may move
        // the vector's storage.
        if (std::exchange(m_hasGaps, false)) std::erase(m_members, nullptr);
        size_t i = 0, count = m_members.size();  // who joins meanwhile begins with the next frame
        while (i < count) {
            Component* current = nullptr;
            auto walk = [&] {
                for (; i < count; ++i)
                    if ((current = m_members[i])) call(*current);
            };
            try {
                walk();
            } catch (...) {
                // Steps past the one that threw, or the walk would call it again. Its exception
                // goes through its own Guard, and the others still get their hook. The pointer
                // holds even if the component destroyed itself, since only Bury frees it.
                ++i;
                auto again = std::current_exception();
                if (current) current->Guard(hook, [&] { std::rethrow_exception(again); });
            }
        }
    }

private:
    std::vector<Component*> m_members;
    bool m_hasGaps = false;
};

struct DelayedCall {
    Ref<Component> component;
    std::string name;
    double due = 0;  // game time
    std::function<void()> call;
};

// `told` is the size at the last OnResize, or at the time of enabling if there was none yet.
struct Resizable {
    Ref<Component> component;
    glm::vec2 told;
};

struct State {
    Object* world = nullptr;
    Object* nursery = nullptr;
    Rank updating, animating, lateUpdating;
    // Can hold a component twice, when it was switched off and on again before its OnStart;
    // m_started makes the second entry harmless.
    std::vector<Ref<Component>> starting;
    std::vector<Ref<Component>> withRoutines;
    std::vector<DelayedCall> calls;
    std::vector<Resizable> resizable;
    std::vector<Ref<Object>> dying;
    std::vector<Object*> graves;  // destroyed, but perhaps still on the stack
    std::vector<Component*> componentGraves;
};
State s;  // not a Static: it owns what the statics refer to, and ends by EndAll

// Collects references first, so that the hooks called afterwards may change the tree, which Visit
// forbids.
std::vector<Ref<Component>> ComponentsIn(Object& object) {
    std::vector<Ref<Component>> found;
    object.Visit(Object::ALL, [&](Object& o) {
        for (Component* c : o.Components()) found.push_back(c);
    });
    return found;
}

}  // namespace

void Lifecycle::Attach(Object& object, Object& parent) {
    object.m_parent = &parent;
    parent.m_children.push_back(&object);
    object.SetPlaced();
    parent.TellChildren();
    if (parent.m_active && object.m_activeSelf) Wake(object);
}

// Works in three passes: all flags, then every OnCreate, then every OnEnable, so that an OnEnable
// finds the other components of the subtree created. Each pass asks again whether a component is
// there and active, for an earlier hook may have destroyed it or put it to sleep.
void Lifecycle::Wake(Object& object) {
    std::vector<Ref<Component>> components;
    object.Visit(Object::ACTIVE, [&](Object& o) {
        o.m_active = true;
        for (Component* c : o.m_components) components.push_back(c);
    });
    for (auto& c : components)
        if (c && c->m_object->m_active && !c->m_created) Create(*c);
    for (auto& c : components)
        if (c && c->m_object->m_active && c->m_enabled && !c->m_active) Enable(*c);
}

// Clears all flags before the first OnDisable. Parts that slept already are passed over, and so is
// a component whose object a hook has woken again meanwhile. Routines are put to sleep even where
// the component itself is disabled.
void Lifecycle::PutToSleep(Object& object) {
    std::vector<Ref<Component>> components;
    object.Visit(Object::ALL, [&](Object& o) {
        if (!o.m_active) return;
        o.m_active = false;
        for (Component* c : o.m_components) components.push_back(c);
    });
    for (auto& c : components) {
        if (!c || c->m_object->m_active) continue;
        if (c->m_routines) c->m_routines->PutToSleep();
        if (c->m_active) Disable(*c);
    }
}

void Lifecycle::Added(Component& component) {
    if (!component.m_object->m_active) return;
    // OnCreate may remove the component or disable it, so both are asked again before it is
    // enabled. On a sleeping object nothing happens here; Wake makes up for it.
    Ref<Component> added(&component);
    if (!component.m_created) Create(component);
    if (added && component.m_object->m_active && component.m_enabled && !component.m_active)
        Enable(component);
}

void Lifecycle::SetEnabled(Component& component, bool enabled) {
    if (component.m_enabled == enabled) return;
    component.m_enabled = enabled;
    if (!component.m_object || !component.m_object->m_active) return;
    if (!enabled) Disable(component);
    // One that is not created yet is in the middle of Wake or Added, which enables it after its
    // OnCreate.
    if (enabled && component.m_created && !component.m_active) Enable(component);
}

void Lifecycle::Create(Component& c) {
    c.m_created = true;
    c.Guard("OnCreate", [&] { c.OnCreate(); });
}

// Everything is registered before OnEnable runs, so that a component that disables itself there is
// taken out of the lists again by Disable.
void Lifecycle::Enable(Component& c) {
    c.m_active = true;
    c.m_object->SetTreeChanged();
    if (c.m_hooks & UPDATE) s.updating.Add(&c);
    if (c.m_hooks & ANIMATE) s.animating.Add(&c);
    if (c.m_hooks & LATE_UPDATE) s.lateUpdating.Add(&c);
    // Starts from the present size, so OnResize comes only after a later change.
    if (c.m_hooks & RESIZE) s.resizable.push_back({&c, c.m_object->Size()});
    if (!c.m_started) s.starting.push_back(&c);
    c.Guard("OnEnable", [&] { c.OnEnable(); });
}

void Lifecycle::Disable(Component& c) {
    if (!c.m_active) return;
    c.m_active = false;
    c.m_object->SetTreeChanged();
    if (c.m_hooks & UPDATE) s.updating.Remove(&c);
    if (c.m_hooks & ANIMATE) s.animating.Remove(&c);
    if (c.m_hooks & LATE_UPDATE) s.lateUpdating.Remove(&c);
    if (c.m_hooks & RESIZE) std::erase_if(s.resizable, [&](auto& r) { return r.component == &c; });
    // The list is emptied before its functions run, so each runs once, and before OnDisable.
    for (auto& leave : std::exchange(c.m_listening, {})) leave();
    c.Guard("OnDisable", [&] { c.OnDisable(); });
}

void Lifecycle::DestroyLater(Object& object) {
    s.dying.push_back(&object);
}

// The order matters: OnDisable and OnDestroy run while the object still has its parent and can be
// reached by references; only then is it detached and ended. m_destroying stops a hook that
// destroys the same object again. A child that a hook destroys leaves m_children and gets a grave
// of its own, so it is not deleted twice.
void Lifecycle::Destroy(Object& object) {
    if (std::exchange(object.m_destroying, true)) return;
    PutToSleep(object);
    for (auto& c : ComponentsIn(object)) {
        if (c) c->StopAllRoutines();
        if (c && c->m_created) c->Guard("OnDestroy", [&] { c->OnDestroy(); });
    }

    if (object.m_parent) {
        std::erase(object.m_parent->m_children, &object);
        object.m_parent->TellChildren();
    }
    object.m_parent = nullptr;
    object.Visit(Object::ALL, [&](Object& o) {
        for (Component* c : o.m_components) c->End();
        o.End();
    });
    // Only the top object is noted, for its destructor deletes all that is still below it.
    s.graves.push_back(&object);
}

void Lifecycle::Destroy(Component& c) {
    c.StopAllRoutines();
    Disable(c);
    if (c.m_created) c.Guard("OnDestroy", [&] { c.OnDestroy(); });
    c.End();
    // Out of the object's list, or the object's destructor would delete it a second time.
    std::erase(c.m_object->m_components, &c);
    s.componentGraves.push_back(&c);
}

void Lifecycle::HasRoutine(Component& component) {
    auto& known = s.withRoutines;  // one that stopped all of its routines in this frame still stands there
    if (std::find(known.begin(), known.end(), &component) == known.end()) known.push_back(&component);
}

Ptr<RunningRoutine> Lifecycle::StartLasting(Component& component, Routine routine) {
    if (!component.m_object || component.m_object->m_destroying) return nullptr;
    // The leading :: is needed: inside this class, plain Routines is the member function.
    if (!component.m_routines) component.m_routines = std::make_unique<::Routines>();
    HasRoutine(component);
    return component.m_routines->Start(component, std::move(routine), true);
}

// One call waits per component and name; a new one replaces the old. With 2 seconds asked for at
// game time 10 and again at 11, only the call due at 13 remains.
void Lifecycle::CallLater(Component& component, std::string_view name, float seconds,
                          std::function<void()> call) {
    CancelCall(component, name);
    s.calls.push_back({&component, std::string(name), Clock::GameTime() + seconds, std::move(call)});
}

void Lifecycle::CancelCall(Component& component, std::string_view name) {
    std::erase_if(s.calls, [&](auto& call) { return call.component == &component && call.name == name; });
}

bool Lifecycle::IsCallWaiting(const Component& component, std::string_view name) {
    return std::any_of(s.calls.begin(), s.calls.end(),
                       [&](auto& call) { return call.component == &component && call.name == name; });
}

void Lifecycle::Update() {
    Routines::BeginFrame();
    for (size_t i = 0; i < s.starting.size(); ++i) {  // grows while it is walked
        // A copy, because an OnStart that enables others makes the vector grow and may move it.
        // Those others still get their OnStart and first OnUpdate in this frame. One that is
        // inactive is dropped here; Enable enters it again.
        Ref<Component> c = s.starting[i];
        if (!c || c->m_started || !c->m_active) continue;
        c->m_started = true;
        c->Guard("OnStart", [&] { c->OnStart(); });
    }
    s.starting.clear();
    s.updating.ForEach("OnUpdate", [](Component& c) { c.OnUpdate(); });
}

void Lifecycle::Routines() {
    // A copy, since a routine may start routines on other components; those are stepped from the
    // next walk on.
    auto stepping = s.withRoutines;
    for (auto& c : stepping)
        if (c) c->m_routines->Step(*c, false);

    // Due calls are moved out before any of them runs, so that they may use CallLater and
    // CancelCall freely. They run in the order in which they were asked for, not by due time, and
    // a call asked for with 0 seconds from here waits for the next frame.
    std::vector<DelayedCall> due;
    std::erase_if(s.calls, [&](auto& call) {
        if (!call.component) return true;
        if (call.due > Clock::GameTime()) return false;
        due.push_back(std::move(call));
        return true;
    });
    for (auto& call : due)
        if (call.component) call.component->Guard(call.name.c_str(), call.call);
}

void Lifecycle::Animate() {
    s.animating.ForEach("OnAnimate", [](Component& c) { c.OnAnimate(); });
}

void Lifecycle::LateUpdate() {
    s.lateUpdating.ForEach("OnLateUpdate", [](Component& c) { c.OnLateUpdate(); });
}

void Lifecycle::Bury() {
    // By index, for an OnDestroy may add to the list. An object that is in it twice has an empty
    // reference the second time.
    for (size_t i = 0; i < s.dying.size(); ++i)
        if (Ref<Object> object = s.dying[i]) Destroy(*object);
    s.dying.clear();
    for (Component* c : std::exchange(s.componentGraves, {})) delete c;
    for (Object* o : std::exchange(s.graves, {})) delete o;
}

void Lifecycle::TellResized() {
    for (size_t i = 0; i < s.resizable.size(); ++i) {
        Ref<Component> c = s.resizable[i].component;
        glm::vec2 size = c->m_object->Size();
        if (size == s.resizable[i].told) continue;
        // Noted before the hook, which may shift the entries; a size changed inside OnResize is
        // then noticed on a later turn.
        s.resizable[i].told = size;
        c->Guard("OnResize", [&] { c->OnResize(); });
    }
}

void Lifecycle::EndOfFrame() {
    Routines::BeginEndOfFrame();
    auto stepping = s.withRoutines;
    for (auto& c : stepping)
        if (c) c->m_routines->Step(*c, true);
    // Components leave the list only after both steps of the frame, so one whose routines ended
    // stands there until now.
    std::erase_if(s.withRoutines, [](auto& c) { return !c || c->m_routines->IsEmpty(); });
}

void Lifecycle::EndAll() {
    // The youngest root goes first. Destroy takes it out of m_children, which is what ends the
    // loop.
    for (Object* root : {s.world, s.nursery}) {
        while (root && !root->m_children.empty()) Destroy(*root->m_children.back());
        delete root;
    }
    Bury();
    s = State();
}

Object& Lifecycle::World() {
    if (!s.world) {
        s.world = new Object("");
        // Set by hand, since there is no parent to wake it. All other objects become active only
        // below an active one.
        s.world->m_active = true;
    }
    return *s.world;
}

Object& Lifecycle::Nursery() {
    // m_active stays false, so Attach wakes nothing below it and no OnCreate runs until SetParent
    // moves the object to an active parent.
    if (!s.nursery) s.nursery = new Object("");
    return *s.nursery;
}
