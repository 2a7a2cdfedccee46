/*
 * Checks two limits before it asks the player and sends a friend request: first the accepted
 * friends, then the waiting requests. Each limit has its own message.
 */
#include "menus/shared/social/FriendInvite.h"

#include "data/ResManagerMessage.h"
#include "engine/draw/text/TextMarks.h"
#include "net/Tuning.h"
#include "net/requests/social/FriendRequests.h"
#include "state/social/FriendData.h"
#include "state/social/SocialStore.h"
#include "ui/popups/Ask.h"

using ResManagerMessage::GetMsg;

bool HasRoomForFriend() {
    constexpr int TOO_MANY_FRIENDS = 20213;
    // With a limit of 30, 29 friends leave room and 30 do not.
    if (UserData::dFriendDatas->GetStatusCount(_tagFRIENDSTATUS::ACCEPTED) < Tuning("c_alliance_max"))
        return true;
    Tell(GetMsg(TOO_MANY_FRIENDS));
    return false;
}

void AskToBeFriends(Component* owner, int csn, const std::string& name, std::function<void()> sent) {
    constexpr int TOO_MANY_REQUESTS = 20217, REALLY_ASK = 20225;
    if (!HasRoomForFriend()) return;
    if (UserData::dFriendDatas->GetStatusCount(_tagFRIENDSTATUS::WAIT) >= Tuning("c_alliancereq_max"))
        return Tell(GetMsg(TOO_MANY_REQUESTS));
    // The answer comes later, so csn and sent are captured by value.
    Ask(owner, GetMsg(REALLY_ASK, {EscapeMarks(name)}), [csn, sent] {
        NetworkManager::SendPacket_FriendInvite(csn);
        if (sent) sent();
    });
}
