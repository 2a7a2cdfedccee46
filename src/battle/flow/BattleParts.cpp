/*
 * Small helpers shared by the flow: the live session, the hex marks and the play clock.
 */
#include "battle/flow/BattleParts.h"

#include "battle/field/OverlayManager.h"
#include "engine/base/Clock.h"
#include "framework/elements/Hierarchy.h"
#include "net/pvp/NetworkPVPManager.h"

Ref<NetworkPVPManager> LiveSession() {
    return GameManager::Mode() == AreaModeType::RealTime_PVPDungeon ? NetworkPVPManager::GetInstance()
                                                                    : nullptr;
}

void ShowHexMarks(bool isShown) {
    UtilFunction::SetActiveObject(OverlayManager::GetInstance(), isShown);
}

int PlayTicks() {
    // The 1 is added after scaling, so 0 seconds gives 1 and 2.5 seconds gives 2501.
    return static_cast<int>(static_cast<int64_t>(Clock::RealTime() * 1000) + 1);
}
