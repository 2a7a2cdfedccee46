#pragma once

struct DeckData;
struct UserChatData;

/// What a member does from day to day: the board, donations, and the dungeon.
namespace NetworkManager {

// `nLastChatSN` is the newest line that is here; the replies add what came after it.
void SendPacket_GuildSendChat(int nGuildSN, int nLastChatSN, const UserChatData& sChatData);
void SendPacket_GuildGetChat(int nGuildSN, int nLastChatSN, bool bPrevChat);

/// The reply opens the donations. False when what is here is fresh enough: then the caller opens them.
bool SendPacket_GuildDonationShopList();
void SendPacket_BuyGuildDonation(int nBuyDonationIndex);

bool SendPacket_GuildStartDungeon(int nStageIndex, const DeckData& deck);

}  // namespace NetworkManager
