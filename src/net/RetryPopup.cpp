#include "net/RetryPopup.h"

#include "data/ResManagerMessage.h"
#include "framework/Application.h"
#include "framework/overlays/UIWaiter.h"
#include "framework/scenes/SSSceneManager.h"
#include "net/NetworkManager.h"
#include "net/chat/NetworkChatManager.h"
#include "net/pvp/NetworkPVPManager.h"
#include "net/wire/PacketProtocol.h"
#include "ui/popups/OpTypedPopupMsg.h"

using PacketProtocol::ECLIENTINTER;

static constexpr int TRY_AGAIN = 20416;

void BeginAnew() {
    NetworkManager::Disconnect();
    if (auto chat = NetworkChatManager::GetInstance()) chat->Disconnect();
    if (auto arena = NetworkPVPManager::GetInstance()) arena->Disconnect();
    UtilFunction::GameReStart(true);
}

void DrawRetryPopup(const OutPacket& sLastPacket, float lockSeconds) {
    SSSceneManager::CheckSceneClose("OpTypedPopup", false);
    UIWaiter::ShowWaiter(false, "NetworkManager_" + Name(sLastPacket.packetType()));
    auto sendAgain = [sLastPacket](OpTypedPopupData&) {
        SSSceneManager::CheckSceneClose("OpTypedPopup", false);
        NetworkManager::Disconnect();
        NetworkManager::SendPacket(sLastPacket);
        NetworkManager::m_bRetryPacket = true;  // the sending has cleared it
    };
    auto msg = New<OpTypedPopupMsg>(OpTypedPopupMsg::YesNoCancel, ResManagerMessage::GetMsg(TRY_AGAIN),
                                    sendAgain, [](OpTypedPopupData&) { BeginAnew(); });
    SSSceneManager::PopUp("OpTypedPopup", List{msg, lockSeconds});
}

bool EndsWait(const OutPacket& request, PacketProtocol::EINTERCLIENT reply) {
    return reply != PacketProtocol::EINTERCLIENT::IC_PVP_CheckReLogin ||
           request.packetType() == ECLIENTINTER::CI_PVP_CheckReLogin;
}

float AnswerSeconds(ECLIENTINTER request) {
    return request == ECLIENTINTER::CI_PostLogin || request == ECLIENTINTER::CI_NewCharacter ? 30 : 10;
}
