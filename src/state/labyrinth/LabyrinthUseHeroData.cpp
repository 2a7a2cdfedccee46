/*
 * Describes what units carry between labyrinth battles and answers how much health one has left.
 */
#include "state/labyrinth/LabyrinthUseHeroData.h"

#include "engine/base/Describe.h"

DESCRIBE(LabyrinthUseHeroSkillData, nSkillID, nRemainTurn)
DESCRIBE(LabyrinthUseHeroSkillDatas, Datas)
DESCRIBE(LabyrinthUseHeroData, nHeroIndex, nHSN, nRemainHP, dLabyrinthHeroSkillDatas)
DESCRIBE(LabyrinthUseHeroDatas, Datas)

int LabyrinthUseHeroDatas::GetRemainHP(int nHeroID, int nHSN) const {
    auto hero = GetData(nHeroID);
    // The same hero id with another nHSN counts as unhurt.
    return hero && hero->nHSN == nHSN ? hero->nRemainHP : 100;
}
