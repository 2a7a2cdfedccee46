#pragma once
#include "state/stage/RiftDungeonData.h"

/// The numbers behind the red dots of the menus.
struct IndicatorData : Record {
    /// An item was used as soon as it came: there is nothing left to look at.
    void ForgetNewItem() { addInvenCount = std::max(addInvenCount - 1, 0); }

    int MailCount = 0;    // unread
    int FriendCount = 0;  // above 0: somebody waits for an answer
    /// The open rift that lasts longest.
    Ptr<RiftDungeonData> LongRemainTimeRiftDungeonData = New<RiftDungeonData>();
    int nGuildInvateCount = 0;       // guilds that have invited the player
    int nGuildRequestJoinCount = 0;  // players who want to join the own one
    int nGuildAttendanceTime = 0;

    // The client's own: what the player has got and not yet looked at.
    int addHeroCount = 0, addInvenCount = 0, addInvenPieceCount = 0, nAddRuneCount = 0;
    int nAddChallengeMissionCount = 0;
    int QuestCount = 0;  // rewards to claim
};
