/*
 * Describes the results of raid fights and carries them over the wire. The base Record handles the
 * fields before LOCAL; the remaining four follow by hand, with the scores turned into a text and
 * back.
 */
#include "state/guild/GuildRaidResultData.h"

#include "engine/base/Describe.h"
#include "net/wire/InPacket.h"
#include "net/wire/OutPacket.h"
#include "net/wire/PacketHelper.h"

// From `heroScores` on, it reads and writes its fields by itself.
DESCRIBE(GuildRaidResultData, nRSN, nBattleTime, nSeason, nGuildSN, nCSN, UserName, nStageIndex,
         nInfoBossIndex, nDungeonScore, LOCAL, heroScores, nRecordTime, sDeckList, nDeleted)
DESCRIBE(GuildRaidResultDatas, Datas)

void GuildRaidResultData::DecodeData(InPacket& packet) {
    Record::DecodeData(packet);
    // These reads must keep the order of the writes in EncodeData, or every later field is read
    // from the wrong bytes.
    heroScores = PacketHelper::ConvertToDictionary(packet.DecodeStr());
    nRecordTime = packet.Decode4();
    sDeckList = packet.DecodeStr();
    nDeleted = packet.Decode4();
}
void GuildRaidResultData::EncodeData(OutPacket& packet) const {
    Record::EncodeData(packet);
    packet.EncodeStr(PacketHelper::ConvertToString(heroScores));
    packet.Encode4(nRecordTime);
    packet.EncodeStr(sDeckList);
    packet.Encode4(nDeleted);
}

int GuildRaidResultData::GetScore(int nKey) const {
    // A hero that fought and scored nothing also gives 0; CheckContainKey tells the two apart.
    const int* score = heroScores.Find(nKey);
    return score ? *score : 0;
}
