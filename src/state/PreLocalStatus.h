#pragma once
#include "engine/base/Record.h"
#include "state/Stored.h"

/// What one screen leaves for another until the client ends.
namespace PreLocalStatus {

struct SelectStageInfo : Record {
    int nStageIndex = 0;  // the stage that was chosen

    // The player's own chat lines, counted against a flood. Times are GMT seconds.
    int nSendChatMessageCount = 0;
    int nSendLastChatMessageTime = 0;  // of the first line counted
    int nSendChatBlockCoolTime = 0;    // until then the player may not write
    int nRequestChatFriend = 0;        // 1: somebody wants to be a friend
};
extern StoredRecord<SelectStageInfo> g_SelectStageInfo;

}  // namespace PreLocalStatus
