/*
 * Lists the fields of the rune statistics, comments and scores kept for each kind of hero, and
 * merges new rune statistics into old ones.
 */
#include "state/hero/HeroStatsData.h"

#include "engine/base/Describe.h"

DESCRIBE(HeroRecommendRuneStatsData, nRuneType, nCount, nHighCount, nRank)
DESCRIBE(HeroRecommendRuneStatsDatas, nTopRankTotalCount, nTopRankTotalHighCount, Datas)
DESCRIBE(HeroRecommendRuneStatsMainOpData, nRuneSlot, nMainOpIndex, nCount, nHighCount)
DESCRIBE(HeroRecommendRuneStatsMainOpDatas, nTopRankTotalCount, nTopRankTotalHighCount, Datas)
DESCRIBE(HeroStatsMessageData, nSN, tWriteTime, nCSN, sName, nAccountLevel, nLanguageCode, nLikeCount,
         sContents, nAccusationCount, nDeleted, nAdminChoice, Byte(eMessageType), LOCAL, nHeroID)
DESCRIBE(HeroStatsMessageDatas, nLanguage, Datas)
DESCRIBE(HeroStatsLanguageMessageDatas, Datas)
DESCRIBE(HeroStatsData, nHeroID, tReadTime, mHeroStatsLanguageMessageDatas, mHeroRecommendRuneStatsDatas,
         mHeroRecommendRuneStatsMainOpDatas)
DESCRIBE(HeroStatsDatas, Datas)
DESCRIBE(HeroSelectScoreData, HeroID, Count)
DESCRIBE(HeroSelectScoreDatas, Datas)

void HeroRecommendRuneStatsDatas::SetDatas(const HeroRecommendRuneStatsDatas& other) {
    // An answer without entries leaves everything as it was, so sizes of 0 cannot end up beside
    // older counts.
    if (other.Datas.Count() == 0) return;
    // The sizes belong to the counts that come with them: 30 users mean 30% of a sample of 100,
    // but 15% of 200.
    nTopRankTotalCount = other.nTopRankTotalCount;
    nTopRankTotalHighCount = other.nTopRankTotalHighCount;
    // Naming the base is needed, because this method hides the inherited one and would otherwise
    // call itself.
    KeyedDatas::SetDatas(other);
}
