#include "sandbox/player/Account.h"
#include "sandbox/server/Answer.h"

using enum PacketProtocol::ECLIENTINTER;

namespace {

const Answer s_chatUserBlock(CI_ChatUserBlock, [](Account& player, InPacket& request, OutPacket& reply) {
    auto block = New<ChatUserBlockData>();
    block->DecodeData(request);
    player.blockedUsers.SetData(block);
    block->EncodeData(reply);
});

// The account is still this client's, or another answer would have come before.
const Answer s_checkReLogin(CI_PVP_CheckReLogin, [](Account&, InPacket&, OutPacket&) {});

}  // namespace
