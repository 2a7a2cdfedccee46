#pragma once
#include <array>
#include <string>

#include "state/Datas.h"

// The boss raid has one boss for each element. A score is the damage dealt to it; `heroScores` has the share
// of each hero, by its id, and travels as a text.

/// A player's best fight against one boss.
struct BossRaidDungeonData : Record {
    int nCSN = 0;
    int nDungeonElement = 0;
    int nDungeonBestScore = 0;
    OrderedMap<int, int> heroScores;

    void DecodeData(InPacket& packet) override;
    void EncodeData(OutPacket& packet) const override;
};
struct BossRaidDungeonDatas : KeyedDatas<BossRaidDungeonData, &BossRaidDungeonData::nDungeonElement> {};

struct BossRaidRankingData : Record {
    int nCSN = 0;
    int nDungeonElement = 0;
    int nDungeonBestScore = 0;
    std::string Name;
    int GuildSN = 0;
    int GuildEmblemType = 101;
    std::string GuildName;
    int nPlayTime = 0, nPlayDate = 0;
    OrderedMap<int, int> heroScores;
    std::array<int, 6> aSlotHeroHSN{};
    std::vector<int> lDeckList;

    void DecodeData(InPacket& packet) override;
    void EncodeData(OutPacket& packet) const override;
};
struct BossRaidRankingDatas : KeyedDatas<BossRaidRankingData, &BossRaidRankingData::nCSN> {};

/// A kind of hero that has fought today, and may not again.
struct BossRaidDeckUseData : Record {
    int nHeroID = 0;
    int UseCount = 0;
};
struct BossRaidDeckUseDatas : KeyedDatas<BossRaidDeckUseData, &BossRaidDeckUseData::nHeroID> {
    int GetData(int key) const { return NumberAt(key, &BossRaidDeckUseData::UseCount); }
};

/// One fight, as the client reports it.
struct BossRaidResultData : Record {
    int nRSN = 0, tBattleTime = 0;  // the server sets these
    int nCSN = 0;
    int nDungeonElement = 0;
    int nDungeonScore = 0;
    OrderedMap<int, int> heroScores;
    int nRecordTime = 0;    // milliseconds
    std::string sDeckList;  // the heroes' serials: "101~205~"

    void DecodeData(InPacket& packet) override;
    void EncodeData(OutPacket& packet) const override;
};
struct BossRaidResultDatas : KeyedDatas<BossRaidResultData, &BossRaidResultData::nRSN> {};
