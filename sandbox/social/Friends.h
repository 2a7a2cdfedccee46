#pragma once
#include "state/social/FriendData.h"

class Account;
struct OtherPlayer;

/// The player's friends, and the requests that wait in both directions.
Ptr<FriendDatas> FriendsOf(const Account& player);
bool IsFriend(const Account& player, int csn);
void SetRelation(Account& player, const OtherPlayer& other, _tagFRIENDSTATUS status);

/// Most who are asked say yes, so many seconds later; the rest never answer.
bool AcceptsFriends(const OtherPlayer& other);
inline constexpr int SECONDS_TO_ACCEPT = 20;
