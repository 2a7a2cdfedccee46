#pragma once

/// Items that the code knows: currencies, tickets, and kinds of progress that travel as items.
namespace _tagITEMID {

inline constexpr int GUILD_CONQUEST_POINT = 5;
inline constexpr int GEM = 6;  // crystals
inline constexpr int GUILDPOINT = 7;
inline constexpr int FRIENDPOINT = 8;
inline constexpr int HONORPOINT = 9;
inline constexpr int SILVER = 10;
inline constexpr int AP = 11;
inline constexpr int ARENA_TICKET = 12;
inline constexpr int SPIRIT_STONE = 13;
inline constexpr int COSTUME_COIN = 14;
inline constexpr int BOSSRAID_TICKET = 15;
inline constexpr int BOSSRAID_POINT = 16;
inline constexpr int LABYRINTH_TICKET = 17;
inline constexpr int LABYRINTH_POINT = 18;
inline constexpr int TALISMAN_POINT = 19;
inline constexpr int PLAYEREXP = 20;
inline constexpr int GUILDEXP = 21;
inline constexpr int GUILD_DUNGEON_SCORE = 22;
inline constexpr int HERO_EXP = 23;
inline constexpr int ANCIENT_GOLD = 24;
inline constexpr int GROWUP_POINT = 25;
inline constexpr int REALTIMEARENA_POINT = 26;
inline constexpr int GUILDRAIDBOSS_POINT = 30;
inline constexpr int GUILDRAIDBOSS_TICEKT = 31;
inline constexpr int LABYRINTH_REVIVE = 600301;
inline constexpr int SUMMON_SCROLL = 900010;
inline constexpr int PASS_SCROLL = 900050;  // pays for ten heroes of the first summon
inline constexpr int ITEM_GACHA_TICKET = 900051, ITEM_GACHA10_TICKET = 900052;
inline constexpr int TARROWPASS_EXP = 909023;

/// A material of awakening is the first, and its element, and the second for each size above the smallest.
inline constexpr int AWAKEN_MATERIALS = 600000, NEXT_SIZE = 10;

}  // namespace _tagITEMID
