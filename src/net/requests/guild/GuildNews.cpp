/*
 * Turns changes in a guild into chat messages, so that the other clients know to ask again. Most
 * functions pass through one sender to the guild's room, whose number is GUILD_ROOMS plus the
 * guild's. The rest reach one player by name, or act on the room or the connection itself.
 */
#include "net/requests/guild/GuildNews.h"

#include "net/chat/NetworkChatManager.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"

namespace GuildNews {

static void ToRoom(int guildSN, _tagChatType what, const std::string& name, int csn, int nParam) {
    // Without a chat instance the news is dropped and not kept for later.
    if (auto chat = NetworkChatManager::GetInstance())
        chat->SendPacket_JoinMessage(GUILD_ROOMS + guildSN, what, name, csn, nParam);
}

void Changed(int guildSN) {
    // Empty name and zeros, because this concerns no single member.
    ToRoom(guildSN, _tagChatType::Guild_Update_Data, "", 0, 0);
}
void OfMember(int guildSN, _tagChatType what, const FriendData& member, int nParam) {
    ToRoom(guildSN, what, member.Name, member.FriendCSN, nParam);
}
void OfPlayer(int guildSN, _tagChatType what) {
    ToRoom(guildSN, what, UserData::sCharacterData->Name, UserData::sCharacterData->CSN, 0);
}
void OfNewAuthority(const FriendData& member) {
    OfMember(UserData::sCharacterData->GuildSN, _tagChatType::Guild_Authority, member,
             static_cast<int>(member.Authority));
}

void ToOutsider(const std::string& name, int joinedSN) {
    if (auto chat = NetworkChatManager::GetInstance())
        chat->SendPacket_UserGuildUpdateMessage(name, _tagChatType::Guild_Update_Data, "", 0, joinedSN != 0,
                                                joinedSN);
}

void TakeOutOfRoom(int csn) {
    if (auto chat = NetworkChatManager::GetInstance())
        chat->SendPacket_DeleteGuildMember(csn, GUILD_ROOMS + UserData::sCharacterData->GuildSN);
}
void Reconnect() {
    if (auto chat = NetworkChatManager::GetInstance()) chat->Disconnect();
}
void Forget() {
    if (auto chat = NetworkChatManager::GetInstance()) chat->ClearGuildChatList();
}

}  // namespace GuildNews
