#pragma once
#include "state/Stored.h"

struct ChatUserBlockDatas;
struct FriendDatas;
struct OtherUserDatas;
struct RequestFriendHeroDatas;
struct UserChatDatas;

/// The other players that this one has to do with.
namespace UserData {

extern UserRecord<FriendDatas> dFriendDatas;
extern UserRecord<RequestFriendHeroDatas> lRequestFriendHeroDatas;  // heroes on offer as helpers
extern UserRecord<OtherUserDatas> dRecommendFriends;                // proposed, or found by name
extern UserRecord<OtherUserDatas> dRecommendGuildFriends;           // proposed for the guild
extern UserRecord<UserChatDatas> lGuildBoardChatData;
extern UserRecord<ChatUserBlockDatas> dChatUserBlockDatas;

}  // namespace UserData
