/*
 * Ties a guild's serial number to its name, nothing more.
 */
#pragma once
#include <string>

#include "engine/base/Record.h"

/// One guild.
struct GuildData : Record {
    int GuildSN = 0;
    std::string GuildName;
};
