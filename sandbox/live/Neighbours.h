#pragma once
#include <deque>
#include <string>
#include <vector>

#include "engine/base/Record.h"
#include "sandbox/player/Chance.h"
#include "state/social/UserChatData.h"

class Account;
class ChatServer;
struct OtherPlayer;

/// The other players in the chat. They talk in the player's room and in the guild's, tell of their luck,
/// answer whoever writes there, and accept friends.
class Neighbours {
public:
    Neighbours(ChatServer& chat, const Account& account) : m_chat(chat), m_account(account) {}

    void OnTime();
    void Hear(const UserChatData& line);                               // what a player wrote in a room
    void HearTalk(const std::string& name, const UserChatData& line);  // and to one of them
    // Before the player came, oldest first.
    std::vector<Ptr<UserChatData>> EarlierInWorld();
    std::vector<Ptr<UserChatData>> EarlierInGuild();

private:
    struct Due {
        int time = 0;  // GMT seconds
        Ptr<UserChatData> line;
    };

    std::vector<const OtherPlayer*> GuildMates() const;
    Ptr<UserChatData> NextInWorld();
    const char* NextInGuild();
    Ptr<UserChatData> InGuild(const std::string& text);  // empty without mates
    void Say(const Ptr<UserChatData>& line);
    void AskForFriendship();

    ChatServer& m_chat;
    const Account& m_account;
    Chance m_dice;
    std::deque<Due> m_answers;
    int m_nextTime = 0;                                   // of the next line that nobody has asked for
    int m_lines = 0, m_worldLines = 0, m_guildLines = 0;  // said so far
    bool m_hasAskedForFriendship = false;
};
