/*
 * Writes the options to a packet and reads them back in the same order: country, language, time
 * zone, then the switches. Both directions walk OPTION_SWITCHES, so reordering that table changes
 * what goes over the wire. The plain DecodeData only fills the fields; the one with a flag calls
 * it and then applies the effects.
 */
#include "state/account/OptionData.h"

#include "engine/base/Describe.h"
#include "framework/settings/PlayerPrefManager.h"
#include "net/wire/InPacket.h"
#include "net/wire/OutPacket.h"
#include "state/Stored.h"
#include "util/account/LocalPush.h"

DESCRIBE(OptionData, Country, Language, TimeZoneOffset, ChangeName, ReceiveFriend, PushAll, PushNight,
         PushFriend, PushRift, PushRiftExp, PushRiftSilver, PushSpecialDungeon, PushGuildWar, PushHappyGift,
         PushTrainingCenter, PushGuildJoin, PushLabyrinthTicket, PushItemGacha, LOCAL,
         PushTrainingLastAddTime)

/// What travels behind the time zone, which goes as a sign and an amount.
static constexpr int OptionData::* OPTION_SWITCHES[] = {
    &OptionData::ChangeName,    &OptionData::ReceiveFriend,       &OptionData::PushAll,
    &OptionData::PushNight,     &OptionData::PushFriend,          &OptionData::PushRift,
    &OptionData::PushRiftExp,   &OptionData::PushRiftSilver,      &OptionData::PushSpecialDungeon,
    &OptionData::PushGuildWar,  &OptionData::PushHappyGift,       &OptionData::PushTrainingCenter,
    &OptionData::PushGuildJoin, &OptionData::PushLabyrinthTicket, &OptionData::PushItemGacha,
};

void OptionData::EncodeData(OutPacket& packet) const {
    packet.EncodeStr(Country);
    packet.Encode4(Language);
    // The sign goes first, then the amount: 540 travels as 1 and 540, -300 as 0 and 300, and 0 as
    // 0 and 0.
    packet.Encode4(TimeZoneOffset > 0);
    packet.Encode4(TimeZoneOffset > 0 ? TimeZoneOffset : -TimeZoneOffset);
    for (auto option : OPTION_SWITCHES) packet.Encode4(this->*option);
}

void OptionData::DecodeData(InPacket& packet) {
    Country = packet.DecodeStr();
    Language = packet.Decode4();
    bool isAhead = packet.Decode4() != 0;
    TimeZoneOffset = packet.Decode4();
    // An amount that arrives negative is kept as it is; negating it again would make it positive.
    if (!isAhead && TimeZoneOffset > 0) TimeZoneOffset = -TimeZoneOffset;
    for (auto option : OPTION_SWITCHES) this->*option = packet.Decode4();
}

void OptionData::DecodeData(InPacket& iPacket, bool bForceSetPushAllow) {
    // Taken before decoding overwrites it, or no change could be seen afterwards.
    int pushedBefore = PushAll;
    DecodeData(iPacket);
    ApplyLanguage();
    if (bForceSetPushAllow || PushAll != pushedBefore) UtilFunction::SetPushAllow();
}

void OptionData::ApplyLanguage() const {
    std::string name(LanguageName(Language));
    // A language that the client does not offer has an empty name and leaves the setting alone; an
    // unchanged one saves translating the stored records again.
    if (name.empty() || name == PlayerPrefManager::Setting_Language.Get()) return;
    PlayerPrefManager::Setting_Language.Set(name);
    StoredRecords::Translate();
}
