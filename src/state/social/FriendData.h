#pragma once
#include "data/hero/DataHero_HeroBase.h"
#include "state/guild/GuildDungeonData.h"

/// As the player sees it: asked and waiting, was asked, agreed. In a guild: invited, wants to join, a member.
enum class _tagFRIENDSTATUS { WAIT, INVITED, ACCEPTED };
enum class _tagGUILDAUTHORITY { NORMAL, MANAGER, MASTER };

/// A friend or a member of a guild, or one who is about to be. Times are GMT seconds.
struct FriendData : Record {
    int FriendCSN = 0;
    _tagFRIENDSTATUS Status = _tagFRIENDSTATUS::WAIT;
    int PlayerExp = 0;
    int DefenderHeroHSN = 0, DefenderHeroID = 0;  // the hero that stands for the player
    int DefenderHeroCostume = 0;                  // 0: none, 1: awakened
    int FriendPointIncome = 0;
    int FriendPointTime = 0;  // 0: a point can be sent
    int FriendHelpTime = 0;   // when the hero helped last
    int LoginDate = 0;
    std::string Name;
    int GuildSN = 0;
    int GuildEmblemType = 101;
    std::string GuildName;
    std::string Message;
    std::string PushID;
    int RaidSeasonScore = 0, RaidTotalScore = 0;
    int ArenaPoint = 0, MasterGradeRatio = 1000;
    int ContributionScore = 0, ContributionTotalScore = 0;
    _tagGUILDAUTHORITY Authority = _tagGUILDAUTHORITY::NORMAL;
    int GuildCoolTime = 0;
    int GuildAttendanceTime = 0;
    Ptr<GuildDungeonDatas> mGuildDungeonDatas = New<GuildDungeonDatas>();

    Ptr<const DataHero_HeroBase::groupData> heroBaseData;
    int friendLevel = 0;

    void FindBaseData() override;

    bool IsOfficer() const { return Authority >= _tagGUILDAUTHORITY::MANAGER; }

    // The hero in what it wears; empty when the tables do not have it.
    Ref<Object> GetHeroPrefab() const;
    std::string GetHeroIcon() const;
    std::string GetHeroSpine() const;
};

struct FriendDatas : KeyedDatas<FriendData, &FriendData::FriendCSN> {
    int GetStatusCount(_tagFRIENDSTATUS status) const;
    int GetSendFriendPointCount() const;  // 1 while there is a friend to send a point to, else 0
    void ResetFrinedPointTime();
    /// Whether all officers have been away so long that a member may look for a war.
    bool CheckGuildAuthorityOut() const;
};
