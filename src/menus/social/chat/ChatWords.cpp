/*
 * Picks the name and message to show for a chat line, with stock texts in place of what a blocked
 * player typed.
 */
#include "menus/social/chat/ChatWords.h"

#include "data/ResManagerMessage.h"
#include "menus/social/Acquaintance.h"
#include "state/social/UserChatData.h"

ChatWords::ChatWords(const UserChatData& line) : name(line._strChatName), message(line._strChatMessage) {
    constexpr int BLOCKED_PLAYER = 21978, HIDDEN_MESSAGE = 21967;
    // Lines of other types keep their own words.
    if (line.eChatType != _tagChatType::UserMessage || !IsChatBlocked(line.nSenderCSN)) return;
    name = ResManagerMessage::GetMsg(BLOCKED_PLAYER);
    message = ResManagerMessage::GetMsg(HIDDEN_MESSAGE);
}
