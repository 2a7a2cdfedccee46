/*
 * Describes those who take part in a guild war, both in the lobby's short form and in full with
 * heroes, towers and decks. The short list is put in order as soon as it is decoded, and its count
 * of beaten players also decides CheckAllKill.
 */
#include "state/guild/GuildPVPUserData.h"

#include "engine/base/Describe.h"
#include "engine/base/TolerantSort.h"

DESCRIBE(GuildPVPSimpleUserData, nSN, nCSN, nGuildSN, nGuildKey, nMainExp, sUserName, sGuildName,
         nGuildPVPAttackCount, nAreaNumber, nTotalPower, nLeaderHeroIndex, nAllTotalHPGauge,
         nLastOtherAttackerBattleTime, nLastOtherAttakerCSN, sLastOtherUserName, nLastOtherAttackerReTryCount)
DESCRIBE(GuildPVPSimpleUserDatas, Datas)
DESCRIBE(GuildPVPHeroData, nHSN, sHeroData, nRemainHP)
DESCRIBE(GuildPVPHeroDatas, Datas)
DESCRIBE(GuildPVPUserData, nSN, nCSN, nGuildSN, nGuildWarKey, nMainExp, sUserName, sGuildName,
         nGuildPVPAttackCount, nAreaSlotNumber, nTotalPower, nLeaderHeroIndex, nAllTotalHPGauge, sHeroData,
         nAttackTowerLevel, nTowerLevel1, nTowerHP1, nTowerLevel2, nTowerHP2, nLastOtherAttackerBattleTime,
         nLastOtherAttakerCSN, sLastOtherUserName, nLastOtherAttackerReTryCount, mGuildPVPDeckData)
DESCRIBE(GuildPVPUserDatas, Datas)

void GuildPVPSimpleUserDatas::OnDecoded() {
    // Power decides and experience only breaks ties: power 500 with experience 20 comes before 500
    // with 10, and both before 400 with 90.
    TolerantSort(Datas, [](auto& a, auto& b) {
        return std::pair(a->nTotalPower, a->nMainExp) > std::pair(b->nTotalPower, b->nMainExp);
    });
}

// An empty list gives 0, which equals its size, so CheckAllKill is true for it.
int GuildPVPSimpleUserDatas::GetKillCount() const {
    auto isBeaten = [](auto& player) { return player->nAllTotalHPGauge < 1; };
    return static_cast<int>(std::ranges::count_if(Datas, isBeaten));
}
