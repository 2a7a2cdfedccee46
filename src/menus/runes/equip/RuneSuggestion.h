#pragma once
#include <vector>

#include "menus/shared/runes/RuneSetMark.h"

struct HeroRecommendRuneStatsDatas;
struct HeroRecommendRuneStatsMainOpDatas;

/// What other players give a hero, ranked, and the six runes that follow from it.
struct RuneSuggestion {
    struct Rank {
        RuneSet set;
        int nCount = 0;
        float percent = 0;      // of the players
        bool isChosen = false;  // for `slots`
    };

    /// `isHighRune`: by the counts of the very best.
    RuneSuggestion(const HeroRecommendRuneStatsDatas& stats, bool isHighRune);

    std::vector<Rank> ranks;     // the most used first
    std::vector<RuneSet> slots;  // six at most
};

/// The `RuneAbility` that most have as the main option of that slot; 0 when none is known.
int FavouriteMainOption(const HeroRecommendRuneStatsMainOpDatas& stats, int slot, bool isHighRune);
