#pragma once
#include "state/guild/GuildData.h"

enum class eGuildItemList {
    RecommendStatus,
    JoinStatus,  // a guild that the player has asked; as a list, with those that invite
    WorldRanking,
    NoticeDesc,
    InviteStatus,
    DungeunRanking,
    PvpRanking,
};

/// A row of a `GuildItemList`: a guild, or a line of text between them.
struct GuildItemRow {
    eGuildItemList slotListType = eGuildItemList::NoticeDesc;
    Ptr<GuildData> guildData = {};  // empty in a notice; in a ranking, `GuildScore` is what it is ranked by
    int nRanking = 0;
    std::string strNotice1 = {}, strNotice2 = {};  // a heading, or else a remark
};
