/*
 * Names the fields of three nested records for DESCRIBE: heroes, stages, all stages.
 */
#include "state/stage/StageClearHeroDeckStatsData.h"

#include "engine/base/Describe.h"

DESCRIBE(StageClearHeroDeckStatsData, nHeroID, nCount, nRank)
DESCRIBE(StageClearHeroDeckStatsDatas, nStageIndex, nTopRankTotalCount, Datas)
DESCRIBE(StageClearStatStageDatas, Datas)
