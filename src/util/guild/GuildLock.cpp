/*
 * Combines the tuning value c_lock_guild, where anything above 0 locks, with the server's region.
 */
#include "util/guild/GuildLock.h"

#include "framework/settings/Region.h"
#include "net/Tuning.h"

bool AreGuildsLocked() {
    return Tuning("c_lock_guild") > 0 && UtilFunction::Region_Server() != "kr";
}
