/*
 * Describes chat lines and blocked players, and looks a block up by key.
 */
#include "state/UserChatData.h"

#include "engine/base/Describe.h"

DESCRIBE(UserChatData, nChatSN, nRoomSri, nSenderCSN, nSenderUSN, sSenderName, Byte(eChatType),
         Byte(eChatRoomType), sDesc, nParam1, nParam2, nParam3, nDate, sStringParam, LOCAL, nGuildSN,
         _strChatName, _strChatMessage)
DESCRIBE(UserChatDatas, Datas)
DESCRIBE(ChatUserBlockData, nBlockCSN, nBlockState)
DESCRIBE(ChatUserBlockDatas, Datas)

Ptr<ChatUserBlockData> ChatUserBlockDatas::GetData(int key) const {
    auto* found = Datas.Find(key);
    return found ? *found : nullptr;
}

// Fills the name and message from the fields that were sent. Each run overwrites both, so changes
// made to them in between are lost.
void UserChatData::FindBaseData() {
    _strChatName = sSenderName;
    _strChatMessage = sDesc;
}
