/*
 * Turns the stored guilds or rankings into rows for the `CardList` found in the same object.
 * `itemListType` decides the source: recommended guilds, pending invitations and requests, or one
 * of three rankings. `OnEnable` asks the server for a ranking, while `MakeItemList` only reads
 * what is stored, so it has to be called again once the reply is in.
 */
#include "menus/guild/search/GuildItemList.h"

#include "data/ResManagerMessage.h"
#include "engine/objects/ComponentClass.h"
#include "engine/objects/FieldText.h"
#include "menus/guild/search/SlotGuildCard.h"
#include "menus/shared/CardList.h"
#include "net/NetworkManager.h"
#include "net/Tuning.h"
#include "net/WhenFree.h"
#include "net/requests/guild/GuildSearchRequests.h"
#include "state/guild/GuildData.h"
#include "state/guild/GuildStore.h"
#include "state/social/RankingData.h"
#include "state/social/RankingStore.h"

ENUM_NAMES(eGuildItemList, RecommendStatus, JoinStatus, WorldRanking, NoticeDesc, InviteStatus,
           DungeunRanking, PvpRanking);
COMPONENT(GuildItemList, Component) FIELDS(itemListType);

namespace {

using GuildRows = std::vector<GuildItemRow>;

struct ListedRanking {
    _tagRANKINGVIEW kind;
    Ptr<RankingDatas> held;  // empty for a list that is no ranking
};

// An empty `held` marks a list that is no ranking; `OnEnable` and `MakeItemList` both test it
// rather than the type.
ListedRanking RankingOfList(eGuildItemList type) {
    using enum _tagRANKINGVIEW;
    if (type == eGuildItemList::WorldRanking) return {GUILD_RANKING, UserData::lGuildWorldRankingData};
    if (type == eGuildItemList::DungeunRanking)
        return {GUILD_DUNGEON_RANKING, UserData::lGuildDungeonWorldRankingData};
    if (type == eGuildItemList::PvpRanking) return {GUILD_PVP_RANKING, UserData::lGuildPVPRankingData};
    return {};
}

void AddGuilds(GuildRows& rows, const GuildDatas& guilds, eGuildItemList type) {
    for (auto& [guildSN, guild] : guilds.Datas) rows.push_back({type, guild});
}

// The heading comes first, with the count and the limit, even for an empty store. No guilds give
// two rows, the heading and the remark; three guilds give four.
void AddPendingGuilds(GuildRows& rows, int heading, int none, const GuildDatas& guilds, eGuildItemList type) {
    using ResManagerMessage::GetMsg;
    rows.push_back(
        {.strNotice1 = GetMsg(heading, {guilds.Datas.Count(), Tuning("c_user_send_invitation_limit")})});
    if (guilds.Datas.Count() == 0) rows.push_back({.strNotice2 = GetMsg(none)});
    AddGuilds(rows, guilds, type);
}

// Puts a ranking entry into the shape that the cards draw. Only these six fields are filled; the
// others, such as `JoinType`, keep their defaults.
Ptr<GuildData> GuildOfRank(const RankingData& rank) {
    auto guild = New<GuildData>();
    guild->GuildSN = rank.nGuildSN;
    guild->GuildName = rank.sGuildName;
    guild->EmblemType = rank.nHeroIndex;
    guild->GuildMemberCount = rank.nFriendCnt;
    guild->GuildScore = rank.nScore;
    guild->GuildExp = rank.nPlayerExp;
    return guild;
}

}  // namespace

void GuildItemList::OnEnable() {
    auto [kind, held] = RankingOfList(itemListType);
    // `kind` is captured by value, since the request may be sent after this method has returned.
    if (held) NetworkManager::SendWhenFree(*this, [kind] { NetworkManager::SendPacket_GuildRanking(kind); });
}

int GuildItemList::MakeItemList() {
    using enum eGuildItemList;
    constexpr int INVITATIONS = 22029, NO_INVITATIONS = 22076, REQUESTS = 22030, NO_REQUESTS = 22077;
    GuildRows rows;
    if (itemListType == RecommendStatus) AddGuilds(rows, *UserData::mRecommendGuildData, RecommendStatus);
    if (itemListType == JoinStatus) {
        // These rows carry `InviteStatus`, not the list's own type, so that their cards offer an
        // answer to the invitation. With no invitations and two requests the list has five rows:
        // heading, remark, heading and two guilds.
        AddPendingGuilds(rows, INVITATIONS, NO_INVITATIONS, *UserData::mInviteStatusGuildData, InviteStatus);
        AddPendingGuilds(rows, REQUESTS, NO_REQUESTS, *UserData::mJoinStatusGuildData, JoinStatus);
    }
    if (auto ranking = RankingOfList(itemListType).held)
        for (auto& rank : ranking->Datas) rows.push_back({itemListType, GuildOfRank(*rank), rank->nRanking});
    GetObject().FindIn<CardList>()->Show<SlotGuildCard>(rows, &SlotGuildCard::SetCardData);
    return static_cast<int>(rows.size());
}
