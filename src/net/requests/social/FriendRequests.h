#pragma once
#include <string>

/// What `checkFriendUpdate` tells of: the list of friends; or candidates, points and what was done to many.
namespace FriendUpdate {
inline constexpr int LIST = 0, OTHER = 3;
}

/// Friends, and the profiles of other players.
namespace NetworkManager {

/// False when it was asked for within the last `nDelayTime` seconds, and is not again.
bool SendPacket_FriendList(int nDelayTime);

void SendPacket_FriendInvite(int FriendCSN);
void SendPacket_FriendAgree(int FriendCSN);
void SendPacket_FriendCancel(int FriendCSN);  // ends a friendship, refuses one, or takes back the question
void SendPacket_AllCancelReceve();
void SendPacket_AllCancelSend();

// Both fill `dRecommendFriends`.
void SendPacket_FindFriend(const std::string& FriendName);
void SendPacket_RecommendFriend();

// Friendship points for one, and for all.
void SendPacket_FriendIncome(int FriendCSN);
void SendPacket_FriendIncomeAll();

void SendPacket_OtherUserDetailInfo(int nCSN, const std::string& FriendName);  // the reply shows the profile

/// The red dot: whether somebody waits for the player's answer.
void CheckFriendIndicator();

}  // namespace NetworkManager
