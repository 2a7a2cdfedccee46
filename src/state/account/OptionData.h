#pragma once
#include <string>

#include "engine/base/Record.h"
#include "state/account/SystemLanguage.h"

/// The options that the server keeps for the account. A switch is on when it is above 0.
struct OptionData : Record {
    std::string Country;
    int Language = SystemLanguage::English;  // the player's own options begin with the device's setting
    int TimeZoneOffset = 0;
    int ChangeName = 0;  // how often the name was changed
    int ReceiveFriend = 1;
    int PushAll = 1, PushNight = 1, PushFriend = 1, PushRift = 1, PushRiftExp = 1, PushRiftSilver = 1,
        PushSpecialDungeon = 1, PushGuildWar = 1, PushHappyGift = 1, PushTrainingCenter = 1,
        PushGuildJoin = 1, PushLabyrinthTicket = 1, PushItemGacha = 1;
    int PushTrainingLastAddTime = 0;  // when the client last planned the notice of a mission's end

    void EncodeData(OutPacket& packet) const override;
    void DecodeData(InPacket& packet) override;  // the fields, and no more

    /// The player's own options: also takes over their language and, when it has changed, the leave to push.
    void DecodeData(InPacket& iPacket, bool bForceSetPushAllow);
    void ApplyLanguage() const;  // makes `Language` the device's setting
};
