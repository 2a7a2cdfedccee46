#pragma once

/// Numbers that client and servers agree on, and that no table holds.
namespace _tagDEFAULT {

// Keys of decks.
inline constexpr int ARENA_ATTACK_DECK_INDEX = 60000, ARENA_DEFENSE_DECK_INDEX = 60001;
inline constexpr int GUILD_PVP_DEFENSE_DECK_INDEX = 70001, GUILD_PVP_ATTACK_DECK_INDEX = 70002;

inline constexpr int GUILD_PVP_SENT_DECK_INDEX = 70000;   // the team that goes out with an attack
inline constexpr int GUILD_PVP_FIXED_DECK_INDEX = 70003;  // the defence that attacks meet
inline constexpr int GUILD_PVP_STAGE_INDEX = 700100;
inline constexpr int MAX_GUILDPVP_HERO_TROOPS = 4, MAX_GUILDPVP_DEFENSE_TOWER_TROOPS = 2;
inline constexpr int INGAME_SETTING_USEHP_PECENT = 75;
inline constexpr int PRODUCTION_LATENT_ITEM = 46000;
inline constexpr int LABYRINTH_REWARD_PASS_SLOT = 99999;  // nothing was chosen

// The first area of each kind of dungeon.
inline constexpr int RUNE_DUNGEON_ROOT_INDEX = 20000, RIFT_DUNGEON_ROOT_INDEX = 30000,
                     AWAKEN_DUNGEON_ROOT_INDEX = 40000, SPECIAL_DUNGEON_ROOT_INDEX = 90000;
inline constexpr int TOWER_ROOT_INDEX = 50000, ARENA_ROOT_INDEX = 60000, BOSS_RAID_ROOT_INDEX = 120000,
                     LABYRINTH_ROOT_INDEX = 140000;

inline constexpr int TOWER_TOP_FLOOR = 100;
inline constexpr int LABYRINTH_SCORE_PER_FLOOR = 10'000;  // the rest of a score is the hall
inline constexpr int ARENA_STREAK_QUEST = 75808;

// Kinds of heroes.
inline constexpr int FIRST_FAIRY = 8000, LAST_FAIRY = 8999, CHOOSING_FAIRY = 8022;

// Stages: that of the arena, and those that open something once they are cleared.
inline constexpr int ARENA_DUNGEON_STAGE_INDEX = 600100;
inline constexpr int OPEN_BATTLE_EXIT = 100101, OPEN_HERO_UPGRADE_TIP = 100102, OPEN_SILVER_STORE = 100106,
                     OPEN_QUEST_REQUEST_MISSION_MODE = 100306, OPEN_PRODUCTION = 101106,
                     OPEN_HERO_MIX = 101306;

}  // namespace _tagDEFAULT
