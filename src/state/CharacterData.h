#pragma once
#include <string>

#include "engine/base/Record.h"

/// The character that the player has logged in with.
struct CharacterData : Record {
    int USN = 0;
    int CSN = 0;
    std::string Name;
    int PlayerExp = 0;
    int DefenderHero = 0;   // HSN of the hero that stands for the player
    int GuildSN = 0;        // 0: no guild
    int GuildCoolTime = 0;  // GMT seconds; no guild takes the player before
};
