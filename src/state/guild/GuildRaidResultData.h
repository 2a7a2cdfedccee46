#pragma once
#include <string>

#include "state/Datas.h"

/// One member's fight in the guild's raid.
struct GuildRaidResultData : Record {
    int nRSN = 0, nBattleTime = 0, nSeason = 0;  // the server sets these
    int nGuildSN = 0;
    int nCSN = 0;
    std::string UserName;
    int nStageIndex = 0;
    int nInfoBossIndex = 0;
    int nDungeonScore = 0;
    OrderedMap<int, int> heroScores;  // by the hero's id; travels as a text
    int nRecordTime = 0;              // milliseconds
    std::string sDeckList;            // the heroes' serials: "101~205~"
    int nDeleted = 0;

    void DecodeData(InPacket& packet) override;
    void EncodeData(OutPacket& packet) const override;

    bool CheckContainKey(int nKey) const { return heroScores.Has(nKey); }
    int GetScore(int nKey) const;  // 0 for a hero that did not fight
};
struct GuildRaidResultDatas : KeyedDatas<GuildRaidResultData, &GuildRaidResultData::nRSN> {};
