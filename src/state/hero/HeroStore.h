#pragma once
#include "state/Stored.h"

struct DeckDatas;
struct HeroAccountStat;
struct HeroAccountStats;
struct HeroBookDatas;
struct HeroCostumeListDatas;
struct HeroDatas;
struct HeroStatsDatas;
struct SaveDeckDatas;

namespace UserData {

extern UserRecord<HeroDatas> dHeroDatas;
extern UserRecord<HeroDatas> dHeroStorageDatas;
extern StoredRecord<HeroDatas> dHeroTrainningDatas;
extern UserRecord<HeroBookDatas> dHeroBookDatas;
extern UserRecord<HeroStatsDatas> dHeroStatsDatas;

extern UserRecord<HeroAccountStat> sMyHeroAccountStat;
extern UserRecord<HeroAccountStats> dOtherHeroAccountStat;

extern UserRecord<HeroCostumeListDatas> dMyHeroCostumeListDatas;
extern UserRecord<HeroCostumeListDatas> dOtherHeroCostumeListDatas;          // of the player last looked at
extern UserRecord<HeroCostumeListDatas> dOtherGuildPVPHeroCostumeListDatas;  // of the opponent in a guild war
extern UserRecord<HeroCostumeListDatas> dHelpFriendHeroCostumeListDatas;     // of the friend who helps

extern UserRecord<DeckDatas> sStageClearDeckDatas;
extern UserRecord<SaveDeckDatas> dSaveDeckDatas;

}  // namespace UserData
