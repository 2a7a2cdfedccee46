/*
 * Defines the shared records of the player's heroes, costumes and decks, one object each for the
 * whole program. The header promises them with forward declarations, so code that looks inside a
 * record must include its data type too; here those headers make the types complete.
 */
#include "state/hero/HeroStore.h"

#include "state/hero/DeckData.h"
#include "state/hero/HeroAccountStat.h"
#include "state/hero/HeroBookData.h"
#include "state/hero/HeroCostumeData.h"
#include "state/hero/HeroData.h"
#include "state/hero/HeroStatsData.h"
#include "state/hero/SaveDeckData.h"

namespace UserData {

UserRecord<HeroDatas> dHeroDatas;
UserRecord<HeroDatas> dHeroStorageDatas;
StoredRecord<HeroDatas> dHeroTrainningDatas;
UserRecord<HeroBookDatas> dHeroBookDatas;
UserRecord<HeroStatsDatas> dHeroStatsDatas;

UserRecord<HeroAccountStat> sMyHeroAccountStat;
UserRecord<HeroAccountStats> dOtherHeroAccountStat;

UserRecord<HeroCostumeListDatas> dMyHeroCostumeListDatas;
UserRecord<HeroCostumeListDatas> dOtherHeroCostumeListDatas;
UserRecord<HeroCostumeListDatas> dOtherGuildPVPHeroCostumeListDatas;
UserRecord<HeroCostumeListDatas> dHelpFriendHeroCostumeListDatas;

UserRecord<DeckDatas> sStageClearDeckDatas;
UserRecord<SaveDeckDatas> dSaveDeckDatas;

}  // namespace UserData
