#pragma once

class InPacket;

/// Requests about the account itself.
namespace NetworkManager {

/// Hides what another player writes in chats and mails (1), or shows it again (0).
void SendPacket_ChatUserBlock(int nBlockCSN, int nBlockState);

}  // namespace NetworkManager
