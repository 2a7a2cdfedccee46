/*
 * Carries out what a component asks of the engine. Enabling, delayed calls and lasting routines
 * are passed on to Lifecycle together with the component, while plain routines live in a Routines
 * of its own that the first start makes.
 */
#include "engine/objects/Component.h"

#include "engine/base/Log.h"
#include "engine/objects/ComponentClass.h"
#include "engine/objects/Lifecycle.h"
#include "engine/objects/Object.h"
#include "engine/objects/Routines.h"

// Defined here because the header only declares Routines, and a unique_ptr needs the whole type to
// destroy it.
Component::Component() = default;
Component::~Component() = default;

const ComponentClass& Component::Class() const {
    return ComponentClass::Of(*this);
}

void Component::SetEnabled(bool enabled) {
    Lifecycle::SetEnabled(*this, enabled);
}

Ptr<RunningRoutine> Component::StartRoutine(Routine routine) {
    // There is no object yet while the constructor runs, so a start from there returns empty too.
    if (!m_object || !m_object->ActiveInScene()) return nullptr;
    if (!m_routines) m_routines = std::make_unique<Routines>();
    // Asked before Start adds to the list: Lifecycle is told when the first routine comes, not
    // again for those started beside it.
    if (m_routines->IsEmpty()) Lifecycle::HasRoutine(*this);
    return m_routines->Start(*this, std::move(routine));
}

Ptr<RunningRoutine> Component::StartLasting(Routine routine) {
    return Lifecycle::StartLasting(*this, std::move(routine));
}

void Component::StopAllRoutines() {
    if (m_routines) m_routines->StopAll();
}

void Component::CallLater(std::string_view name, float seconds, std::function<void()> call) {
    Lifecycle::CallLater(*this, name, seconds, std::move(call));
}
void Component::CancelCall(std::string_view name) {
    Lifecycle::CancelCall(*this, name);
}
bool Component::IsCallWaiting(std::string_view name) const {
    return Lifecycle::IsCallWaiting(*this, name);
}

void Component::LogFailure(const char* what, const char* error) const {
    // Without an object the path is left out and the class name in brackets comes first.
    Log::Error("*** Exception " + (m_object ? m_object->Path() : "") + "(" + Class().Name() + ") " + what +
               ": " + error);
}
