#include "sandbox/live/Neighbours.h"

#include "sandbox/live/ChatServer.h"
#include "sandbox/world/Now.h"
#include "sandbox/world/OtherPlayers.h"

namespace {

constexpr int COUNT = 11;  // of the other players, who have something to say

const char* const TALK[] = {
    "Has anybody beaten the tower's twentieth floor without a healer?",
    "Bring two water heroes and it falls over by itself.",
    "Looking for a guild that raids in the evening.",
    "My rune broke a record today: plus twelve at the first try.",
    "The ancient shop has spirit stones again.",
    "Who is up for a friendly match?",
    "Good morning from the harbour!",
};
const char* const REPLIES[] = {"Well said.", "Welcome, good to see you here!",
                               "Ask Torvald, he has been there.", "Haha!"};

constexpr int LINE_PAUSE = 25;  // seconds between two lines
constexpr int REPLY_AFTER = 3;

}  // namespace

void Neighbours::OnTime() {
    if (Now() < m_nextTime) return;
    bool isFirst = m_nextTime == 0;
    m_nextTime = Now() + LINE_PAUSE;
    if (isFirst) return;  // nobody is there yet
    ++m_lines;
    Say(m_lines % COUNT, m_isAsked ? REPLIES[m_lines % std::size(REPLIES)] : TALK[m_lines % std::size(TALK)]);
    m_isAsked = false;
}

void Neighbours::Hear(const UserChatData& line) {
    if (line.nRoomSri != 0 || line.eChatType != _tagChatType::UserMessage) return;
    m_isAsked = true;
    m_nextTime = Now() + REPLY_AFTER;
}

void Neighbours::Say(int who, const char* text) {
    auto line = New<UserChatData>();
    const OtherPlayer& speaker = OtherPlayers()[static_cast<size_t>(who)];
    line->nSenderCSN = speaker.CSN;
    line->nSenderUSN = speaker.USN;
    line->sSenderName = speaker.name;
    line->sDesc = text;
    m_chat.Post(0, line);
}
