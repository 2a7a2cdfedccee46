#pragma once
#include <string_view>

#include "util/hero/StructSystemEffect.h"

/// The rules of a battle say here which of their rows have taken effect. In the game nobody listens; the long
/// run of random battles does, to see that it has met them all.
namespace Fired {

using ConditionPassive = StructSystemEffect::CSystemEffectConditionPassive;

struct Listener {
    virtual void OnEffect(std::string_view key) = 0;  // it has reached a unit
    /// An entry of one of the owner's lists has counted, or has cast its effect.
    virtual void OnPassive(const InstantHero& owner, const ConditionPassive& passive) = 0;
    virtual void OnCondition(SystemEffectConditionType type) = 0;  // it was asked, and held
    virtual void OnPush(int type) = 0;                             // it has moved somebody
};

inline Listener* listener = nullptr;

inline void Effect(std::string_view key) {
    if (listener) listener->OnEffect(key);
}
inline void Passive(const InstantHero& owner, const ConditionPassive& passive) {
    if (listener) listener->OnPassive(owner, passive);
}
inline void Condition(SystemEffectConditionType type) {
    if (listener) listener->OnCondition(type);
}
inline void Push(int type) {
    if (listener) listener->OnPush(type);
}

}  // namespace Fired
