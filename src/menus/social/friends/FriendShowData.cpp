/*
 * Builds a card's entry either from a friend record or from a stranger's data, and lets
 * FindBaseData complete it.
 */
#include "menus/social/friends/FriendShowData.h"

#include "menus/social/friends/SlotFriendCard.h"
#include "state/social/FriendData.h"
#include "state/social/OtherUserData.h"

FriendShowData::FriendShowData() = default;
FriendShowData::~FriendShowData() = default;

FriendShowData::FriendShowData(const FriendData& other) : FriendData(other) {
    // Cleared in this copy alone; the record it came from keeps its costume.
    DefenderHeroCostume = 0;
    FindBaseData();
}

// FriendPointTime has no source here and keeps its default, while FriendCount is filled by this
// constructor only.
FriendShowData::FriendShowData(const OtherUserData& other) : FriendCount(other.FriendCount) {
    constexpr int UNRELATED = 3;
    FriendCSN = other.CSN;
    Status = static_cast<_tagFRIENDSTATUS>(UNRELATED);
    PlayerExp = other.PlayerExp;
    DefenderHeroID = other.DefenderHeroID;
    Name = other.Name;
    LoginDate = other.LoginDate;
    GuildSN = other.GuildSN;
    GuildEmblemType = other.GuildEmblemType;
    GuildName = other.GuildName;
    FindBaseData();
}
