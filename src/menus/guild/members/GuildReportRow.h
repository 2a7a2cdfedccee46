#pragma once
#include <functional>

#include "state/social/FriendData.h"

enum class eGuildReportList {
    GuildMemberList,
    GuildDungeonRank,
    GuildRank,
    GuildReceive,  // those who ask to join
    GuildFind,     // those who could be invited; as a list, with those who are
    GuildWait,     // those who are invited
    NoticeDesc,
    GuildAuthority,
    GuildInfo,  // the members of any guild
};

/// A row of a `GuildReportList`: a player, or a line of text between them.
struct GuildReportRow : Record {
    enum class Click { SlotCard, info, Accept, Delete, InviteGuild, NoticeRefresh };
    using ClickHandler = std::function<void(const GuildReportRow& row, Click button)>;

    Ptr<FriendData> friendData;  // empty in a notice
    eGuildReportList slotListType = eGuildReportList::NoticeDesc;
    int infoOpenType = 0;
    std::string strNotice1, strNotice2;  // a heading, or else a remark
    bool isButtonRefresh = false;
    ClickHandler slotClickHandler;
};
