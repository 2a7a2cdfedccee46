#pragma once
#include <string>

#include "state/social/FriendData.h"
#include "state/social/UserChatData.h"

/// What the replies about a guild tell its members over the chat, so that their clients ask anew.
namespace GuildNews {

void Changed(int guildSN);
void OfMember(int guildSN, _tagChatType what, const FriendData& member, int nParam = 0);
void OfPlayer(int guildSN, _tagChatType what);
void OfNewAuthority(const FriendData& member);  // in the own guild
/// To one who is not in the guild's room; `joinedSN` is the guild that has taken them.
void ToOutsider(const std::string& name, int joinedSN = 0);

void TakeOutOfRoom(int csn);  // that of the own guild
void Reconnect();             // the player's guild is another, and so is the room; forgets what is unsent
void Forget();                // the lines of the room

}  // namespace GuildNews
