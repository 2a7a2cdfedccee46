/*
 * Describes the chat records and joins lists of lines; the texts shown are composed in
 * UserChatText.cpp.
 */
#include "state/social/UserChatData.h"

#include "engine/base/Describe.h"

DESCRIBE(UserChatData, nChatSN, nRoomSri, nSenderCSN, nSenderUSN, sSenderName, Byte(eChatType),
         Byte(eChatRoomType), sDesc, nParam1, nParam2, nParam3, nDate, sStringParam, LOCAL, nGuildSN,
         _strChatName, _strChatMessage)
DESCRIBE(UserChatDatas, Datas)
DESCRIBE(ChatUserBlockData, nBlockCSN, nBlockState)
DESCRIBE(ChatUserBlockDatas, Datas)

void UserChatDatas::AddDatas(const UserChatDatas& dDatas) {
    // Neither sorts nor drops duplicates, so GetBoardLastSN gives the highest number only if lines
    // arrive in order.
    Datas.insert(Datas.end(), dDatas.Datas.begin(), dDatas.Datas.end());
}

int UserChatDatas::GetBoardLastSN() const {
    return Datas.empty() ? 0 : Datas.back()->nChatSN;
}
