#pragma once
#include "state/guild/GuildPVPDeckData.h"
#include "state/hero/HeroData.h"

/// One who takes part in a guild war, as its lobby lists them.
struct GuildPVPSimpleUserData : Record {
    int nSN = 0;
    int nCSN = 0;
    int nGuildSN = 0, nGuildKey = 0;
    int nMainExp = 0;
    std::string sUserName, sGuildName;
    int nGuildPVPAttackCount = 0;
    int nLeaderHeroIndex = 0;
    int nAreaNumber = 0;  // on the war's map
    int nTotalPower = 0;
    int nAllTotalHPGauge = 0;  // of the whole defence; below 1: beaten
    // The last attack on this player; one that was cut off can be taken up until that time.
    int nLastOtherAttackerBattleTime = 0;
    int nLastOtherAttakerCSN = 0;
    std::string sLastOtherUserName;
    int nLastOtherAttackerReTryCount = 0;
};
struct GuildPVPSimpleUserDatas : Record {
    std::vector<Ptr<GuildPVPSimpleUserData>> Datas;  // the strongest first

    void OnDecoded() override;
    Ptr<GuildPVPSimpleUserData> GetData(int nCSN) const {
        return FirstWith(Datas, &GuildPVPSimpleUserData::nCSN, nCSN);
    }
    int GetKillCount() const;  // how many are beaten
    bool CheckAllKill() const { return GetKillCount() == std::ssize(Datas); }
};

/// A hero in the war, whose wounds last.
struct GuildPVPHeroData : Record {
    int nHSN = 0;
    Ptr<HeroData> sHeroData = New<HeroData>();
    int nRemainHP = 0;  // below 1: fallen
};
struct GuildPVPHeroDatas : KeyedDatas<GuildPVPHeroData, &GuildPVPHeroData::nHSN> {};

/// One who takes part, in full.
struct GuildPVPUserData : Record {
    int nSN = 0;
    int nCSN = 0;
    int nGuildSN = 0, nGuildWarKey = 0;
    int nMainExp = 0;
    std::string sUserName, sGuildName;
    int nGuildPVPAttackCount = 0;
    int nAreaSlotNumber = 0;
    int nTotalPower = 0;
    int nLeaderHeroIndex = 0;
    int nAllTotalHPGauge = 0;
    Ptr<GuildPVPHeroDatas> sHeroData = New<GuildPVPHeroDatas>();
    int nAttackTowerLevel = 0;
    int nTowerLevel1 = 0, nTowerHP1 = 0, nTowerLevel2 = 0, nTowerHP2 = 0;  // of the defence
    int nLastOtherAttackerBattleTime = 0;
    int nLastOtherAttakerCSN = 0;
    std::string sLastOtherUserName;
    int nLastOtherAttackerReTryCount = 0;
    Ptr<GuildPVPDeckDatas> mGuildPVPDeckData = New<GuildPVPDeckDatas>();
};
struct GuildPVPUserDatas : Record {
    std::vector<Ptr<GuildPVPUserData>> Datas;
};
