#pragma once
#include "state/shop/ShopData.h"
#include "state/social/FriendData.h"

struct InventoryData;

/// One guild, with its members. Times are GMT seconds.
struct GuildData : Record {
    int GuildSN = 0;
    int GuildMasterCSN = 0;
    int GuildMemberCount = 0;
    int Language = 0;
    int JoinType = 0;
    int EmblemType = 0;
    int Status = 0;
    int GuildExp = 0;
    int RaidSeasonScore = 0, RaidTotalScore = 0;
    int GuildScore = 0, GuildTotalScore = 0;
    int PrevAttendantCount = 0, NowAttendantCount = 0;  // yesterday, today
    int DailyInitGMTime = 0;                            // when today ends
    int GuildConquestPoint = 0;                         // the guild's money
    int GuildDeportCount = 0;                           // members that were expelled
    int GuildRiftRunoutTime = 0;
    int GuildPVPKey = 0;
    int GuildPVPScore = 0;
    int GuildPVPWinCount = 0, GuildPVPLoseCount = 0, GuildPVPDrawCount = 0;
    int GuildPVPAuto = 0;  // above 0: it looks for wars by itself
    std::string GuildName;
    std::string Message;       // for everybody
    std::string sGuildNotice;  // for its members
    std::string GuildMasterName;
    Ptr<FriendDatas> dMemberDatas = New<FriendDatas>();  // also those who are invited or want to join

    // These do not travel with it.
    int SeasonScore = 0;
    int GuildPVPRanking = 0;
    Ptr<ShopBuyDatas> dShopBuyDatas = New<ShopBuyDatas>();
    int InfoOpenType = 0;  // from where it is looked at

    void OnDecoded() override;

    Ptr<FriendData> GetGuildMemberData(int nCSN) const { return dMemberDatas->GetData(nCSN); }
    int GetGuildMemberCount(_tagFRIENDSTATUS eType) const { return dMemberDatas->GetStatusCount(eType); }
    int GetGuildAttendanceCount() const;

    // For conquest points of the player's own guild; anything else changes nothing.
    void AddGuildMoney(const Ptr<InventoryData>& sData);
    void UseGuildMoney(const Ptr<InventoryData>& sData);
};

struct GuildDatas : KeyedDatas<GuildData, &GuildData::GuildSN> {
    void DeleteData(int key) { Datas.Remove(key); }
};
struct GuildDataList : Record {
    std::vector<Ptr<GuildData>> Datas;
};
