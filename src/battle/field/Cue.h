#pragma once
#include "engine/base/Static.h"
#include "engine/objects/Event.h"

/// How an early line of the battle tells a later one what is to be seen or what comes next: an event that is
/// raised like a call.
///
///     g_Show->UnitAnimation(unit, UnitAniType::DAMAGE, true);     // a rule
///     Listen(g_Show->UnitAnimation, &UnitMotions::Play);          // the show, in OnEnable
///
/// It answers nothing, and nobody has to listen.
template <class... Args>
struct Cue : Event<Args...> {
    void operator()(Args... args) {
        if (!this->IsEmpty()) this->Added()->Raise(args...);
    }
};
