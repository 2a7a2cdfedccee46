#include "net/requests/Reply.h"

#include "data/ResManagerMessage.h"
#include "framework/UtilEventManager.h"
#include "framework/overlays/UILoadScene.h"
#include "framework/scenes/Leaving.h"
#include "framework/scenes/SSSceneManager.h"
#include "ui/overlays/UIToastMsg.h"

namespace NetworkManager {

int ReadResult(InPacket& iPacket) {
    int nResult = iPacket.Decode4();
    if (nResult != 0) ShowResultPopup(nResult);
    return nResult;
}

bool Refused(InPacket& iPacket) {
    return ReadResult(iPacket) != 0;
}

bool RefusedByFlag(InPacket& iPacket) {
    if (iPacket.Decode1() != 0) return false;
    ShowResultPopup(iPacket.Decode4());
    return true;
}

void ShowResultToast(int nResult) {
    UIToastMsg::ShowToolTip(ResManagerMessage::GetMsg(nResult));
}

void ShowResultAndLeave(int nResult, const std::string& screen) {
    ShowResultPopup(nResult, [screen](SSController&) {
        SSSceneManager::CheckSceneClose("OpTypedPopup");
        GoToScreen(screen);
    });
}

void GoToScreen(const std::string& screen) {
    if (!Doors::MayLeave(Leaving::CLOSED, [screen] { GoToScreen(screen); })) return;
    UILoadScene::ShowWaiter(screen);
    SSSceneManager::Screen(screen);
}

void Announce(PacketProtocol::EINTERCLIENT reply, int nResult) {
    UtilEventManager::hitCheckPacketResponse(reply, nResult, List{0});
}

}  // namespace NetworkManager
