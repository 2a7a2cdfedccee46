/*
 * Describes a logged fight and the log, and derives the attacker's hero row and player level. Both
 * are results of the last FindBaseData, so a change of the hero index or experience needs another
 * call.
 */
#include "state/arena/ArenaResultData.h"

#include "data/RowOf.h"
#include "engine/base/Describe.h"
#include "state/social/PlayerLevel.h"

DESCRIBE(ArenaResultData, nRSN, tBattleTime, Byte(eResult), nAttackerCSN, sAttackerName, nAttackerPlayerExp,
         nAttackerArenaPoint, nAttackerGetPoint, nAttackerHeroIndex, nAttackerMasterGradeRatio, nDefenderCSN,
         sDefenderName, nDefenderPlayerExp, nDefenderArenaPoint, nDefenderGetPoint, Byte(eRevengeStatus),
         nRewardArenaStar, nAttackerHeroID, LOCAL, _heroBaseData, _attackerPlayerLevel)
DESCRIBE(ArenaResultDatas, Datas)

void ArenaResultData::FindBaseData() {
    _heroBaseData = RowOf<DataHero_HeroBase>(nAttackerHeroIndex);
    _attackerPlayerLevel = PlayerLevelOf(nAttackerPlayerExp);
}
