#pragma once
#include <string>

#include "net/pvp/LiveArenaScenes.h"
#include "net/pvp/NetworkPVPManager.h"
#include "state/arena/RealTimePVPRoomData.h"

/// What all screens of the live arena work with.
namespace LiveArena {

using State = _tagRealTimeStateType;

NetworkPVPManager& Session();
State CurState();
RealTimePVPRoomData& Room();
bool IsCreator();  // the player has made the room, and is its player 1

}  // namespace LiveArena
