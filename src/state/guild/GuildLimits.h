#pragma once

/// Values of `GuildData::JoinType`.
namespace GuildJoinType {
inline constexpr int OPEN = 0, BY_REQUEST = 1, CLOSED = 2;
}

// In UTF-16 units.
inline constexpr int LONGEST_GUILD_NAME = 14, LONGEST_GUILD_MESSAGE = 100, LONGEST_GUILD_NOTICE = 60;

inline constexpr int FIRST_GUILD_EMBLEM = 101;
