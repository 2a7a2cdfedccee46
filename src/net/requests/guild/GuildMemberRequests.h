#pragma once
#include <string>

#include "state/social/FriendData.h"

/// Founding, joining, running and leaving a guild. The replies raise `checkEventGuild`.
namespace NetworkManager {

void SendPacket_CreateGuild(const std::string& sGuildName, const std::string& sGuildMessage, int nLanguage,
                            int nJoinType, int nEmblemType);
void SendPacket_CreateGuildWithoutNotice(const std::string& sGuildName, const std::string& sGuildMessage,
                                         int nLanguage, int nJoinType, int nEmblemType);
void SendPacket_ChangeGuildInfo(int nGuildSN, const std::string& sGuildMessage, int nJoinType,
                                int nEmblemType, const std::string& sGuildNotice);
void SendPacket_GuildBreak(int nGuildSN);

void SendPacket_JoinGuild(int nGuildSN);
void SendPacket_AcceptJoinGuild(int nGuildSN, int nAcceptCSN);
void SendPacket_InviteGuild(int nFriendSN, const std::string& sFriendName);
void SendPacket_AcceptInviteGuild(int nGuildSN);
/// Also to leave, to take back a question, and to refuse an invitation: with the player's own CSN.
void SendPacket_ExileGuild(int nGuildSN, int nExileCSN);
void SendPacket_GuildJoinAllCancel(int nGuildSN,
                                   _tagFRIENDSTATUS nStatus);  // strikes off all with that status
inline void SendPacket_AllCancelGuild() {}                     // the server has no such request
void SendPacket_GuildAuthority(int nGuildSN, _tagGUILDAUTHORITY nAuthority, int nFriendSN);

/// Whether that result says that what the client knows of its guild is out of date.
bool Check_SendPacket_GuildSync(int nErrorCode);

}  // namespace NetworkManager
