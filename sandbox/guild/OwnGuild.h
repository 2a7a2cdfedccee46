#pragma once
#include "state/guild/GuildData.h"
#include "state/social/FriendData.h"

class Account;

/// The player's guild with all its members; its serial is 0 while there is none. From the day of joining it
/// is the account's to change.
GuildData& OwnGuild(Account& player);
const GuildData& OwnGuild(const Account& player);

void JoinGuild(Account& player, const GuildData& guild, _tagGUILDAUTHORITY authority);

/// The player as others see them, and as a member of the guild.
Ptr<FriendData> OwnFriendData(const Account& player);

/// Conquest points, guild experience or dungeon score; nothing without a guild.
void AddToGuild(Account& player, int itemID, int amount);
