#pragma once
#include <span>
#include <variant>

#include "util/hero/InstantHero.h"

namespace StructSystemEffect {

/// What a lasting effect does to the numbers of its unit. Taking it off follows from the same row.
struct EffectKind {
    enum Sign { SUBTRACT = -1, ADD = 1 };
    enum Flags {
        BY_ELEMENT = 1,  // the second parameter, unless it is 0, is the only element on which it works
        WHOLE = 2,       // only the whole part of the amount counts
        CREDITED = 4,    // remembers its caster
    };
    /// For a kind that does more than add: `sign` is 1 when it comes and -1 when it goes.
    using Change = void (*)(InstantHero& hero, const CSystemEffectPassive& effect, int sign);
    /// Lowers the parameters of a new effect to what this unit takes.
    using Adjust = void (*)(const InstantHero& hero, CSystemEffectPassive& effect);

    std::string_view key;
    /// A number takes the first parameter. An array takes the second, at the place that the first names.
    std::variant<int InstantHero::*, float InstantHero::*, InstantHero::ByHealth InstantHero::*,
                 InstantHero::ByBuffCount InstantHero::*, Change>
        what;
    Sign sign = ADD;
    int flags = 0;
    Adjust adjust = nullptr;
};

/// A passive with a condition: the list that it joins, or what it does at once.
struct ConditionKind {
    using Action = void (*)(InstantHero& hero, const CSystemEffectConditionPassive& passive);

    std::string_view key;
    std::variant<ConditionList InstantHero::*, Action> what;
};

std::span<const EffectKind> AllEffectKinds();
std::span<const ConditionKind> AllConditionKinds();
const EffectKind* FindEffectKind(std::string_view key);  // null when there is none
const ConditionKind* FindConditionKind(std::string_view key);

}  // namespace StructSystemEffect
