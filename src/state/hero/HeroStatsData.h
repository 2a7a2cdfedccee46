#pragma once
#include <string>

#include "state/Datas.h"

// What all players make of one kind of hero: the runes that the best of them give it, and their comments.

/// How many of the sampled players use a set of runes; `High` is the smaller sample of the very best.
struct HeroRecommendRuneStatsData : Record {
    int nRuneType = 0;  // the set
    int nCount = 0, nHighCount = 0;
    int nRank = 0;
};
struct HeroRecommendRuneStatsDatas
    : KeyedDatas<HeroRecommendRuneStatsData, &HeroRecommendRuneStatsData::nRuneType> {
    int nTopRankTotalCount = 0, nTopRankTotalHighCount = 0;  // sizes of the samples

    void SetDatas(const HeroRecommendRuneStatsDatas& other);  // with the sizes, unless it has no entries
};

/// The same for a main option in one slot.
struct HeroRecommendRuneStatsMainOpData : Record {
    int nRuneSlot = 0;
    int nMainOpIndex = 0;
    int nCount = 0, nHighCount = 0;
};
struct HeroRecommendRuneStatsMainOpDatas : Record {
    int nTopRankTotalCount = 0, nTopRankTotalHighCount = 0;
    std::vector<Ptr<HeroRecommendRuneStatsMainOpData>> Datas;
};

enum class _tagHeroStatsMessageType { NEW, BEST, ADMIN_CHOICE };

/// One comment.
struct HeroStatsMessageData : Record {
    int nSN = 0;
    int nHeroID = 0;     // does not travel with it
    int tWriteTime = 0;  // GMT seconds
    int nCSN = 0;        // the author
    std::string sName;
    int nAccountLevel = 0;
    int nLanguageCode = 0;
    int nLikeCount = 0;
    std::string sContents;
    int nAccusationCount = 0;
    int nDeleted = 0;
    int nAdminChoice = 0;
    _tagHeroStatsMessageType eMessageType = _tagHeroStatsMessageType::NEW;
};
struct HeroStatsMessageDatas : KeyedDatas<HeroStatsMessageData, &HeroStatsMessageData::nSN> {
    static constexpr int ALL_LANGUAGES = 1000;
    int nLanguage = 0;

    void DelData(int nSN) { Datas.Remove(nSN); }
};
struct HeroStatsLanguageMessageDatas : KeyedDatas<HeroStatsMessageDatas, &HeroStatsMessageDatas::nLanguage> {
};

struct HeroStatsData : Record {
    int nHeroID = 0;
    int tReadTime = 0;  // when it arrived, in GMT seconds
    Ptr<HeroStatsLanguageMessageDatas> mHeroStatsLanguageMessageDatas = New<HeroStatsLanguageMessageDatas>();
    Ptr<HeroRecommendRuneStatsDatas> mHeroRecommendRuneStatsDatas = New<HeroRecommendRuneStatsDatas>();
    Ptr<HeroRecommendRuneStatsMainOpDatas> mHeroRecommendRuneStatsMainOpDatas =
        New<HeroRecommendRuneStatsMainOpDatas>();
};
struct HeroStatsDatas : KeyedDatas<HeroStatsData, &HeroStatsData::nHeroID> {};

/// The score that stands beside a hero where the player may choose one.
struct HeroSelectScoreData : Record {
    int HeroID = 0;
    int Count = 0;
};
struct HeroSelectScoreDatas : KeyedDatas<HeroSelectScoreData, &HeroSelectScoreData::HeroID> {};
