/*
 * Checks both limits on the client before it asks the player, and sends the invitation only from
 * the answer to that question.
 */
#include "menus/shared/FriendInvite.h"

#include "data/ResManagerMessage.h"
#include "engine/draw/TextMarks.h"
#include "net/Tuning.h"
#include "net/requests/social/FriendRequests.h"
#include "state/social/FriendData.h"
#include "state/social/SocialStore.h"
#include "ui/popups/Ask.h"

void AskToBeFriends(Component* owner, int csn, const std::string& name, std::function<void()> sent) {
    using ResManagerMessage::GetMsg;
    constexpr int TOO_MANY_FRIENDS = 20213, TOO_MANY_REQUESTS = 20217, REALLY_ASK = 20225;
    const FriendDatas& friends = *UserData::dFriendDatas;
    if (friends.GetStatusCount(_tagFRIENDSTATUS::ACCEPTED) >= Tuning("c_alliance_max"))
        return Tell(GetMsg(TOO_MANY_FRIENDS));
    if (friends.GetStatusCount(_tagFRIENDSTATUS::WAIT) >= Tuning("c_alliancereq_max"))
        return Tell(GetMsg(TOO_MANY_REQUESTS));
    // The name is a player's own text, so its marks are escaped, lest they format the question.
    Ask(owner, GetMsg(REALLY_ASK, {EscapeMarks(name)}), [csn, sent] {
        NetworkManager::SendPacket_FriendInvite(csn);
        // Runs as soon as the send call returns; no reply is looked at here.
        if (sent) sent();
    });
}
