#pragma once
#include "state/arena/GuardTowerData.h"
#include "state/hero/DeckData.h"
#include "state/hero/HeroAccountStat.h"
#include "state/hero/HeroCostumeData.h"
#include "state/hero/HeroData.h"

/// An opponent in the arena: another player's defence, or one of the computer's.
struct ArenaMatchUserData : Record {
    int nSN = 0;
    int nIsNPC = 0;
    int nAttackerCSN = 0;
    int nDefenderCSN = 0;  // of the computer's: its row in DataStage_Arena_NPC_Deck
    int nUserArenaSN = 0;
    int nMatchSlot = 0;  // in the list
    std::string sUserName;
    int nPlayerExp = 0;
    int nArenaPoint = 0, nMasterGradeRatio = 0;
    int nAttackSuccessCount = 0, nAttackFailCount = 0;
    int nDefenseSuccessCount = 0, nDefenseFailCount = 0;
    int nRewardArenaStar = 0;  // 1 to 3: normal, hard, expert
    int isAlive = 0;           // above 0: not beaten yet
    Ptr<GuardTowerDatas> mGuardTowerData = New<GuardTowerDatas>();
    Ptr<HeroDatas> mHeroDatas = New<HeroDatas>();
    Ptr<DeckData> sDeckList = New<DeckData>();
    Ptr<HeroAccountStat> sHeroAccountStat = New<HeroAccountStat>();
    Ptr<HeroCostumeListDatas> sHeroCostumeListDatas = New<HeroCostumeListDatas>();

    int _NPC_Reward_Count = 0;

    void FindBaseData() override;
};

struct ArenaMatchUserDatas : Record {
    OrderedMap<int, Ptr<ArenaMatchUserData>> Datas;

    Ptr<ArenaMatchUserData> GetData(int key) const { return DataAt(Datas, key); }
};
