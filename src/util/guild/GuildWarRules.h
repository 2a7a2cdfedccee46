#pragma once

/// The guild points that an attack earns.
struct GuildWarSpoils {
    int forDamage = 0, forBreaking = 0;
};
/// For taking so many percent of the health of a defence with that power; stronger grades are worth more.
GuildWarSpoils SpoilsOfAttack(int power, int percent);

/// What a guild that has beaten everybody gets for the attacks that it did not need.
struct GuildWarEndBonus {
    int attacksLeft = 0, score = 0;
};
GuildWarEndBonus EndBonusOf(const struct GuildPVPGuildData& guild);

/// No defence is stronger.
inline constexpr int GREATEST_WAR_POWER = 132;
