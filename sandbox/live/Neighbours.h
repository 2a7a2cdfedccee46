#pragma once

class ChatServer;
struct UserChatData;

/// A few players who talk in the first world room, among themselves and with whoever writes there.
class Neighbours {
public:
    explicit Neighbours(ChatServer& chat) : m_chat(chat) {}

    void OnTime();
    void Hear(const UserChatData& line);  // what a player wrote

private:
    void Say(int who, const char* text);

    ChatServer& m_chat;
    int m_nextTime = 0;  // GMT seconds
    int m_lines = 0;     // said so far
    bool m_isAsked = false;
};
