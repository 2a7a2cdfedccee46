/*
 * Carries the boss raid's records to and from packets. Each overriding method leaves the fields
 * before LOCAL to Record and then handles further ones by hand, with scores and deck lists as
 * text. Reads have to follow the order of the writes, since each takes the next value in the
 * packet.
 */
#include "state/stage/BossRaidData.h"

#include "engine/base/Describe.h"
#include "net/wire/InPacket.h"
#include "net/wire/OutPacket.h"
#include "net/wire/PacketHelper.h"

// From `heroScores` on, each record reads and writes its fields by itself.
DESCRIBE(BossRaidDungeonData, nCSN, nDungeonElement, nDungeonBestScore, LOCAL, heroScores)
DESCRIBE(BossRaidDungeonDatas, Datas)
DESCRIBE(BossRaidRankingData, nCSN, nDungeonElement, nDungeonBestScore, Name, GuildSN, GuildEmblemType,
         GuildName, nPlayTime, nPlayDate, LOCAL, heroScores, lDeckList, aSlotHeroHSN)
DESCRIBE(BossRaidRankingDatas, Datas)
DESCRIBE(BossRaidDeckUseData, nHeroID, UseCount)
DESCRIBE(BossRaidDeckUseDatas, Datas)
DESCRIBE(BossRaidResultData, nRSN, tBattleTime, nCSN, nDungeonElement, nDungeonScore, LOCAL, heroScores,
         nRecordTime, sDeckList)
DESCRIBE(BossRaidResultDatas, Datas)

void BossRaidDungeonData::DecodeData(InPacket& packet) {
    // Record's fields were written first, so they must be read before the text of the scores.
    Record::DecodeData(packet);
    heroScores = PacketHelper::ConvertToDictionary(packet.DecodeStr());
}
void BossRaidDungeonData::EncodeData(OutPacket& packet) const {
    Record::EncodeData(packet);
    packet.EncodeStr(PacketHelper::ConvertToString(heroScores));
}

void BossRaidRankingData::DecodeData(InPacket& packet) {
    Record::DecodeData(packet);
    // Two texts follow each other here; swapped, the deck would be parsed as scores without any
    // difference in type to show it.
    heroScores = PacketHelper::ConvertToDictionary(packet.DecodeStr());
    lDeckList = PacketHelper::ConvertToList(packet.DecodeStr());
}
void BossRaidRankingData::EncodeData(OutPacket& packet) const {
    Record::EncodeData(packet);
    packet.EncodeStr(PacketHelper::ConvertToString(heroScores));
    std::string deck;
    // Each number is followed by "~", the last one too: 7 and 12 become "7~12~". An empty list is
    // sent as an empty text.
    for (int hero : lDeckList) deck += std::to_string(hero) + "~";
    packet.EncodeStr(deck);
}

void BossRaidResultData::DecodeData(InPacket& packet) {
    Record::DecodeData(packet);
    heroScores = PacketHelper::ConvertToDictionary(packet.DecodeStr());
    nRecordTime = packet.Decode4();
    // Kept as text, unlike lDeckList in the ranking, so neither direction converts it.
    sDeckList = packet.DecodeStr();
}
void BossRaidResultData::EncodeData(OutPacket& packet) const {
    Record::EncodeData(packet);
    packet.EncodeStr(PacketHelper::ConvertToString(heroScores));
    packet.Encode4(nRecordTime);
    packet.EncodeStr(sDeckList);
}
