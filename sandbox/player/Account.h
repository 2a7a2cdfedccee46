#pragma once
#include <map>
#include <string>
#include <vector>

#include "net/wire/OutPacket.h"
#include "state/social/UserChatData.h"

/// The one player that the stand-in servers know: everything that outlives a connection. Features add what
/// they keep.
struct Account {
    int USN = 1001;
    int CSN = 2001;
    std::string name = "Wayfarer";

    int guildSN = 0;  // 0: none
    enum Authority { MEMBER, MANAGER, MASTER };
    std::map<int, Authority> guildMembers;  // by CSN

    ChatUserBlockDatas blockedUsers;

    /// What the game server sends unasked, as soon as the client is there.
    std::vector<OutPacket> pushes;
};
