#pragma once
#include <initializer_list>

#include "engine/base/Ptr.h"

class InPacket;
struct FriendData;
struct PopupData;

/// What the handlers of the guild's replies share.
namespace NetworkManager {

Ptr<FriendData> OwnGuildMember();  // empty when the player is not in the list
/// The red dot of those who want to join; only an officer has it.
void CountGuildJoinRequests();

/// Like `Refused`, and the next question for the own guild does not wait for its turn.
bool RefusedByGuild(InPacket& iPacket);
/// When the result says that the player has no guild any more, or is one of `others`: shows it, and leads
/// home.
bool SentHomeBy(int nResult, std::initializer_list<int> others = {});

/// Reads the player's part in the raid, its stages, and the own rank.
void ReadGuildRaid(InPacket& iPacket);

/// The player has no guild any more, and so no war.
void ForgetOwnGuild();

/// The popup that tells of the beginning or the end of the present war, once; else empty.
Ptr<PopupData> TakeGuildWarPopup();

}  // namespace NetworkManager
