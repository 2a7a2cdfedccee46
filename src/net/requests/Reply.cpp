/*
 * Holds the steps that reply handlers share: reading a result and showing a refusal, moving to
 * another screen, and telling the screens that a reply was applied. Moves to another screen first
 * ask Doors::MayLeave, and the waiter covers the load once that agrees. GoToScreen and GoByWayOf
 * both run through LeaveFor, while PopUpAtHome has its own path because its popup has to wait for
 * the home screen.
 */
#include "net/requests/Reply.h"

#include "data/ResManagerMessage.h"
#include "framework/UtilEventManager.h"
#include "framework/overlays/UILoadScene.h"
#include "framework/scenes/Leaving.h"
#include "framework/scenes/SSSceneManager.h"
#include "state/account/PopupData.h"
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

static void LeaveFor(const std::string& screen, const std::string& goal, const std::function<void()>& goOn) {
    // When leaving has to wait, this call ends and the lambda repeats it later. It captures
    // copies, since the references may be gone by then.
    if (!Doors::MayLeave(Leaving::CLOSED, [=] { LeaveFor(screen, goal, goOn); })) return;
    UILoadScene::ShowWaiter(goal);
    SSSceneManager::Screen(screen, {}, [goOn](SSController&) { goOn(); });
}

void GoToScreen(const std::string& screen) {
    LeaveFor(screen, screen, [] {});
}

void GoByWayOf(const std::string& screen, const std::string& goal, const std::function<void()>& goOn) {
    // Already on that screen, so nothing is left or loaded and goOn runs at once.
    SSSceneManager::IsSceneActive(screen) ? goOn() : LeaveFor(screen, goal, goOn);
}

void PopUpAtHome(const std::string& popup, const Value& atHome, const Value& onArrival) {
    const std::string HOME = "ZiVuriScreen02";
    if (SSSceneManager::IsSceneActive(HOME)) return SSSceneManager::PopUp(popup, atHome);
    if (!Doors::MayLeave(Leaving::CLOSED, [=] { PopUpAtHome(popup, atHome, onArrival); })) return;
    UILoadScene::ShowWaiter(popup);
    // Stored before the home screen is opened, so that the popup is already waiting when the
    // screen arrives.
    m_lAfterLoginPopupDatas->FirstSetData(New<PopupData>(popup, onArrival));
    SSSceneManager::Screen(HOME);
}

void Announce(PacketProtocol::EINTERCLIENT reply, int nResult) {
    UtilEventManager::hitCheckPacketResponse(reply, nResult, List{0});
}

}  // namespace NetworkManager
