#pragma once

/// Numbers that client and servers agree on, and that no table holds.
namespace _tagDEFAULT {

// Keys of decks.
inline constexpr int ARENA_ATTACK_DECK_INDEX = 60000, ARENA_DEFENSE_DECK_INDEX = 60001;
inline constexpr int GUILD_PVP_DEFENSE_DECK_INDEX = 70001, GUILD_PVP_ATTACK_DECK_INDEX = 70002;

inline constexpr int GUILD_PVP_FIXED_DECK_INDEX = 70003;  // the defence that attacks meet
inline constexpr int GUILD_PVP_STAGE_INDEX = 700100;
inline constexpr int MAX_GUILDPVP_HERO_TROOPS = 4, MAX_GUILDPVP_DEFENSE_TOWER_TROOPS = 2;
inline constexpr int INGAME_SETTING_USEHP_PECENT = 75;
inline constexpr int PRODUCTION_LATENT_ITEM = 46000;
inline constexpr int LABYRINTH_REWARD_PASS_SLOT = 99999;  // nothing was chosen

// The first area of each kind of dungeon.
inline constexpr int RUNE_DUNGEON_ROOT_INDEX = 20000, RIFT_DUNGEON_ROOT_INDEX = 30000,
                     AWAKEN_DUNGEON_ROOT_INDEX = 40000, SPECIAL_DUNGEON_ROOT_INDEX = 90000;

// Stages: that of the arena, and those that open something once they are cleared.
inline constexpr int ARENA_DUNGEON_STAGE_INDEX = 600100;
inline constexpr int OPEN_HERO_UPGRADE_TIP = 100102, OPEN_QUEST_REQUEST_MISSION_MODE = 100306,
                     OPEN_HERO_MIX = 101306;

}  // namespace _tagDEFAULT
