/*
 * Sends the request to block a player's chat and handles its reply, as well as two packets about a
 * second login to the account. The handlers are registered through s_common and are reached by
 * packet number.
 */
#include "net/requests/Common.h"

#include "data/ResManagerMessage.h"
#include "framework/UtilEventManager.h"
#include "framework/scenes/SSSceneManager.h"
#include "net/NetworkManager.h"
#include "net/ResultPopup.h"
#include "net/RetryPopup.h"
#include "net/wire/PacketProtocol.h"
#include "state/social/SocialStore.h"
#include "state/social/UserChatData.h"
#include "ui/overlays/UIToastMsg.h"

using enum PacketProtocol::ECLIENTINTER;
using enum PacketProtocol::EINTERCLIENT;

namespace NetworkManager {

namespace {

constexpr int LOGGED_IN_ELSEWHERE = 20417, LOGGED_IN_ELSEWHERE_AFTER_RETRY = 20924;
constexpr int BLOCKED = 21183, UNBLOCKED = 21184;

}  // namespace

void SendPacket_ChatUserBlock(int nBlockCSN, int nBlockState) {
    OutPacket packet(CI_ChatUserBlock);
    packet.Encode4(nBlockCSN);
    packet.Encode4(nBlockState);
    SendPacket(packet);
}

static void OnResponseChatUserBlock(InPacket& iPacket) {
    auto block = New<ChatUserBlockData>();
    block->DecodeData(iPacket);
    // Stored before the event is raised, so that listeners find the new state in UserData.
    UserData::dChatUserBlockDatas->SetData(block);
    // The text follows the state that the server returned, not the one requested; a state other
    // than 1 counts as unblocked.
    UIToastMsg::ShowToolTip(ResManagerMessage::GetMsg(block->nBlockState == 1 ? BLOCKED : UNBLOCKED));
    UtilEventManager::hitCheckPacketResponse(IC_ChatUserBlock, 0);
}

/// The server ends the session: somebody else has logged in with this account.
static void OnResponse_ReLogin(InPacket& iPacket) {
    iPacket.Decode1();  // why
    SSSceneManager::CheckSceneClose("OpTypedPopup", false);
    // The flag picks between two texts for the same event. The game begins anew from the popup's
    // callback, not at once, which gives the player time to read why.
    ShowResultPopup(m_bRetryPacket ? LOGGED_IN_ELSEWHERE_AFTER_RETRY : LOGGED_IN_ELSEWHERE,
                    [](SSController&) { BeginAnew(); });
}

/// Nobody has.
static void OnResponsePVPCheckReLogin(InPacket&) {
    SettleRetryPopup(CI_PVP_CheckReLogin);
}

static const PacketFamily s_common([] {
    AddPacketHandler(IC_ReLogin, OnResponse_ReLogin);
    AddPacketHandler(IC_ChatUserBlock, OnResponseChatUserBlock);
    AddPacketHandler(IC_PVP_CheckReLogin, OnResponsePVPCheckReLogin);
});

}  // namespace NetworkManager
