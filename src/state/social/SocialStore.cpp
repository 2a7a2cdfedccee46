/*
 * Defines the shared records of friends, helpers, proposals, guild chat and blocks. Chat lines
 * take their colours from dFriendDatas, so its state matters when they are composed.
 */
#include "state/social/SocialStore.h"

#include "state/social/FriendData.h"
#include "state/social/OtherUserData.h"
#include "state/social/RequestFriendHeroData.h"
#include "state/social/UserChatData.h"

namespace UserData {

UserRecord<FriendDatas> dFriendDatas;
UserRecord<RequestFriendHeroDatas> lRequestFriendHeroDatas;
UserRecord<OtherUserDatas> dRecommendFriends;
UserRecord<OtherUserDatas> dRecommendGuildFriends;
UserRecord<UserChatDatas> lGuildBoardChatData;
UserRecord<ChatUserBlockDatas> dChatUserBlockDatas;

}  // namespace UserData
