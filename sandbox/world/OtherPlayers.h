#pragma once
#include <span>
#include <string>

#include "state/social/FriendData.h"

class Account;
struct BossRaidDungeonData;
struct DeckData;
struct GuildData;
struct HeroDatas;
struct OtherUserData;
struct RankingData;

/// One of the sixty others. They are friends, rivals, ranks and voices in the chat alike, and all that they
/// have follows from their serial: nothing of it is kept.
struct OtherPlayer {
    int CSN = 0, USN = 0;
    std::string name;
    int level = 0;
    int arenaPoints = 0;
    int guildSN = 0;  // 0: none
    _tagGUILDAUTHORITY authority{};

    /// A dozen, the leader first, as strong as the level lets one expect. New records at each call.
    Ptr<HeroDatas> Heroes() const;
    Ptr<DeckData> Deck(int key, int count = 5) const;  // of the first of them
    /// As an accepted friend, and as a member of the guild.
    Ptr<FriendData> AsFriend() const;
    Ptr<OtherUserData> AsCandidate() const;  // whom one does not know yet
    Ptr<RankingData> AsRank(int score) const;

    std::string Introduction(const Account& reader) const;  // in the words of who reads it

    std::vector<int> HeroIDs() const;  // the kinds of `Heroes`
    /// In the guild's dungeons of this week, as far as it has gone.
    Ptr<GuildDungeonDatas> DungeonDays() const;
    Ptr<BossRaidDungeonData> BestRaidFight(int element) const;
};

/// Anybody's row in a ranking, without its place.
Ptr<RankingData> RankOf(const FriendData& person, int score);

/// The strongest first; the last six belong to no guild.
std::span<const OtherPlayer> OtherPlayers();
const OtherPlayer* FindOtherPlayer(int csn);  // null when there is none

inline constexpr int OTHER_GUILDS = 6;  // their serials run from 1, the strongest first
/// With its nine members, in the words of who reads of it; empty for another serial.
Ptr<GuildData> OtherGuild(const Account& reader, int guildSN);
