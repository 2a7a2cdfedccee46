#include "menus/realtime/LiveArena.h"

#include "data/ResManagerMessage.h"
#include "engine/base/Clock.h"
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

void Toast(const std::string& text) {
    UIToastMsg::ShowToolTip(text, 2 * Clock::TimeScale());
}

void Toast(int message) {
    Toast(ResManagerMessage::GetMsg(message));
}

}  // namespace LiveArena
