/*
 * Gives the live arena's screens short access to the session, its state and the room, looked up
 * afresh at each call.
 */
#include "menus/realtime/LiveArena.h"

#include "state/UserData.h"
#include "state/arena/ArenaStore.h"
#include "ui/overlays/UIToastMsg.h"

namespace LiveArena {

NetworkPVPManager& Session() {
    return *NetworkPVPManager::GetInstance();
}

State CurState() {
    return Session().CurState();
}

RealTimePVPRoomData& Room() {
    return *UserData::dRealTimePVPRoomData;
}

bool IsCreator() {
    return Room().nCreatorCSN == UserData::CSN;
}

}  // namespace LiveArena
