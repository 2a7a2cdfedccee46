#pragma once
#include <string>

#include "net/pvp/NetworkPVPManager.h"
#include "state/arena/RealTimePVPRoomData.h"

/// What all screens of the live arena work with.
namespace LiveArena {

using State = _tagRealTimeStateType;

inline constexpr char FRIENDLY[] = "ZiVuriPopup_RealTimeArena_FriendlyMatch";
inline constexpr char FRIENDLY_ROOM[] = "ZiVuriPopup_RealTimeArena_FriendlyMatchState";
inline constexpr int NOT_WHILE_MATCHING = 22826, ROOM_IS_GONE = 22846;  // texts

NetworkPVPManager& Session();
State CurState();
RealTimePVPRoomData& Room();
bool IsCreator();  // the player has made the room, and is its player 1

}  // namespace LiveArena
