#include "net/RetryPopup.h"

#include "data/ResManagerMessage.h"
#include "engine/base/Clock.h"
#include "engine/base/Settings.h"
#include "engine/base/Static.h"
#include "framework/Application.h"
#include "framework/scenes/SSSceneManager.h"
#include "net/NetworkManager.h"
#include "net/ResultPopup.h"
#include "net/chat/NetworkChatManager.h"
#include "net/pvp/NetworkPVPManager.h"
#include "net/wire/PacketProtocol.h"
#include "ui/popups/OpTypedPopupMsg.h"

using PacketProtocol::ECLIENTINTER;

static constexpr int TRY_AGAIN = 20416, MAKE_ROOM = 99301, ANSWER_UNREAD = 20419;

static Static<std::optional<ECLIENTINTER>> s_askedAbout;  // while the question whether to try again is open

void BeginAnew() {
    NetworkManager::Disconnect();
    if (auto chat = NetworkChatManager::GetInstance()) chat->Disconnect();
    if (auto arena = NetworkPVPManager::GetInstance()) arena->Disconnect();
    UtilFunction::GameReStart(true);
}

void DrawRetryPopup(const OutPacket& sLastPacket, float lockSeconds) {
    ECLIENTINTER request = sLastPacket.packetType();
    NetworkManager::EndWaiter();
    // A late answer must not be read behind the question: its "yes" would pay once more. The server knows
    // what it has answered, and says it again.
    NetworkManager::Disconnect();
    bool comesAgainByItself = request == ECLIENTINTER::CI_PVP_CheckReLogin;
    if (comesAgainByItself && SSSceneManager::IsSceneActive("OpTypedPopup")) return;
    if (*s_askedAbout) SSSceneManager::CheckSceneClose("OpTypedPopup", false);
    auto sendAgain = [sLastPacket](OpTypedPopupData&) {
        SSSceneManager::CheckSceneClose("OpTypedPopup", false);
        NetworkManager::Disconnect();
        NetworkManager::SendPacket(sLastPacket);
        NetworkManager::m_bRetryPacket = true;  // the sending has cleared it
    };
    // The stand-in servers keep the account on this device, and fall silent when it is full.
    int question = Settings::HasRoom() ? TRY_AGAIN : MAKE_ROOM;
    auto msg = New<OpTypedPopupMsg>(OpTypedPopupMsg::YesNo, ResManagerMessage::GetMsg(question), sendAgain,
                                    [](OpTypedPopupData&) { BeginAnew(); });
    SSSceneManager::PopUp(
        "OpTypedPopup", List{msg, lockSeconds}, [request](SSController&) { *s_askedAbout = request; },
        [](SSController&) { s_askedAbout->reset(); });
}

void SettleRetryPopup(ECLIENTINTER request) {
    if (*s_askedAbout == request) SSSceneManager::CheckSceneClose("OpTypedPopup", false);
}

static void AskAboutUnread(const OutPacket& request) {
    if (NetworkManager::IsForLogin(request.packetType())) return DrawRetryPopup(request);
    SSSceneManager::CheckSceneClose("OpTypedPopup", false);
    ShowPopup(ResManagerMessage::GetMsg(ANSWER_UNREAD), [](SSController&) { BeginAnew(); });
}

bool EndsWait(const OutPacket& request, PacketProtocol::EINTERCLIENT reply) {
    return reply != PacketProtocol::EINTERCLIENT::IC_PVP_CheckReLogin ||
           request.packetType() == ECLIENTINTER::CI_PVP_CheckReLogin;
}

void ReadAnswer(const std::optional<OutPacket>& request, PacketProtocol::EINTERCLIENT reply,
                const std::function<void()>& read) {
    try {
        read();
    } catch (...) {
        if (request && static_cast<int>(request->packetType()) == static_cast<int>(reply))
            AskAboutUnread(*request);
        throw;
    }
}

bool IsOverdue(const OutPacket& request, float sent, float lastReceived) {
    constexpr float LONGEST = 60;
    ECLIENTINTER id = request.packetType();
    // Logging in and making a character take the server longer.
    float seconds = id == ECLIENTINTER::CI_PostLogin || id == ECLIENTINTER::CI_NewCharacter ? 30 : 10;
    return Clock::LogTime() > std::min(std::max(sent, lastReceived) + seconds, sent + LONGEST);
}
