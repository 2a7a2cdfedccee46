#pragma once

/// What the screens of heroes offer only once a stage is cleared.
namespace HeroGates {

inline constexpr int RUNES = 100101, LOCKS_AND_LEADER = 100102, PRESETS_IN_LISTS = 100306;

// `tells`: a toast names the stage when it is not.
bool AreFiltersOpen(bool tells = false);  // orders and sales, too
bool IsBookOpen(bool tells = false);

}  // namespace HeroGates
