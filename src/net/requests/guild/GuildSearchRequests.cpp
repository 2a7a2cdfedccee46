/*
 * Asks the server for other guilds, rankings and players to recommend, and takes in the replies.
 * Each request only sends; the handler for its reply later fills a shared list in `UserData` and
 * raises the guild event, or, for a single guild's details, opens a popup. Recommendation, filter
 * and search by name write to the same `mRecommendGuildData`, so the latest reply decides what is
 * in it.
 */
#include "net/requests/guild/GuildSearchRequests.h"

#include "data/RowOf.h"
#include "data/guild/DataGuild_Guild_Level.h"
#include "framework/UtilEventManager.h"
#include "framework/scenes/SSSceneManager.h"
#include "net/requests/Reply.h"
#include "net/requests/Request.h"
#include "net/wire/PacketProtocol.h"
#include "state/guild/GuildData.h"
#include "state/guild/GuildStore.h"
#include "state/social/OtherUserData.h"
#include "state/social/RankingData.h"
#include "state/social/RankingStore.h"
#include "state/social/SocialStore.h"

using enum PacketProtocol::ECLIENTINTER;
using enum PacketProtocol::EINTERCLIENT;
using UtilEventManager::hitCheckEventGuild;

namespace NetworkManager {

void SendPacket_GuildRecommend() {
    SendRequest(CI_RecommendGuild);
}
void SendPacket_FindGuild(const std::string& sGuildName) {
    SendRequest(CI_FindGuild, sGuildName);
}

void SendPacket_FilterRecommondGuild(int nMinMemberCount, int nGuildLevel, int nJoinType) {
    constexpr int ANY_IN_THE_FILTER = 2, ANY_FOR_THE_SERVER = 99;
    // The level is sent as the `guild_exp` of its table row, not as the level number; a level
    // without a row sends 0, so no minimum is asked for.
    auto level = FindRowOf<DataGuild_Guild_Level>(nGuildLevel);
    // Join type 2 goes out as 99, while 0 or 1 would go out unchanged.
    SendRequest(CI_Filter_RecommendGuild, nMinMemberCount, level ? level->excelData.guild_exp : 0,
                nJoinType == ANY_IN_THE_FILTER ? ANY_FOR_THE_SERVER : nJoinType);
}

void SendPacket_GuildInfo(int nGuildSN, int nOpenType) {
    SendRequest(CI_GuildInfo, nGuildSN, nOpenType);
}
void SendPacket_GuildRanking(_tagRANKINGVIEW nType) {
    SendRequest(CI_GuildRanking, nType);
}
void SendPacket_GuildRecommendFriend() {
    SendRequest(CI_RecommendGuildFriend);
}

namespace {

// The lists of both replies have the same layout; only the code passed on to the event differs. A
// refused reply leaves the former list in place and raises nothing.
void ReadRecommendedGuilds(InPacket& iPacket, PacketProtocol::EINTERCLIENT reply) {
    if (Refused(iPacket)) return;
    UserData::mRecommendGuildData->DecodeData(iPacket);
    hitCheckEventGuild(reply);
}
void OnResponseRecommendGuild(InPacket& iPacket) {
    ReadRecommendedGuilds(iPacket, IC_RecommendGuild);
}
void OnResponseFilterRecommendGuild(InPacket& iPacket) {
    ReadRecommendedGuilds(iPacket, IC_Filter_RecommendGuild);
}

void OnResponseFindGuild(InPacket& iPacket) {
    if (Refused(iPacket)) return;
    auto found = Read<GuildData>(iPacket);
    // Replaces the whole list with one entry under its serial, so a screen that draws
    // recommendations can draw the search result too.
    UserData::mRecommendGuildData->Datas = {{found->GuildSN, found}};
    hitCheckEventGuild(IC_FindGuild);
}

void OnResponseGuildInfo(InPacket& iPacket) {
    if (Refused(iPacket)) return;
    // The open type comes back with the reply and chooses the popup, so no request has to be
    // remembered. It stands before the guild in the packet.
    int openType = iPacket.Decode4();
    auto guild = Read<GuildData>(iPacket);
    if (openType == GuildOpenType::DUNGEON_RANKING)
        return SSSceneManager::PopUp("ZiVuriPopup_Guild_DungeonReport", List{guild, 0});
    // Only a look from the profile is noted on the guild; for other types `InfoOpenType` stays as
    // decoded.
    if (openType == GuildOpenType::PROFILE) guild->InfoOpenType = openType;
    SSSceneManager::PopUp("ZiVuriPopup_Guild_Info", guild);
}

void OnResponseGuildRanking(InPacket& iPacket) {
    // No result code is read here: the first number is the kind of ranking, and it selects the
    // list to decode into. Another kind changes no list, yet the event is still raised.
    auto kind = static_cast<_tagRANKINGVIEW>(iPacket.Decode4());
    if (kind == _tagRANKINGVIEW::GUILD_RANKING) UserData::lGuildWorldRankingData->DecodeData(iPacket);
    if (kind == _tagRANKINGVIEW::GUILD_DUNGEON_RANKING)
        UserData::lGuildDungeonWorldRankingData->DecodeData(iPacket);
    if (kind == _tagRANKINGVIEW::GUILD_PVP_RANKING) UserData::lGuildPVPRankingData->DecodeData(iPacket);
    hitCheckEventGuild(IC_GuildRanking);
}

void OnRecommendGuildFriend(InPacket& iPacket) {
    // Cleared before the result is checked, so a failure leaves an empty list rather than old
    // names. The event follows in both cases and no message is shown.
    UserData::dRecommendGuildFriends->Datas.Clear();
    if (iPacket.Decode4() == 0) UserData::dRecommendGuildFriends->DecodeData(iPacket);
    hitCheckEventGuild(IC_RecommendGuildFriend);
}

// Pairs each reply code with its handler; a new reply of this group needs its own line here.
const PacketFamily s_guildSearch([] {
    AddPacketHandler(IC_RecommendGuild, OnResponseRecommendGuild);
    AddPacketHandler(IC_Filter_RecommendGuild, OnResponseFilterRecommendGuild);
    AddPacketHandler(IC_FindGuild, OnResponseFindGuild);
    AddPacketHandler(IC_GuildInfo, OnResponseGuildInfo);
    AddPacketHandler(IC_GuildRanking, OnResponseGuildRanking);
    AddPacketHandler(IC_RecommendGuildFriend, OnRecommendGuildFriend);
});

}  // namespace
}  // namespace NetworkManager
