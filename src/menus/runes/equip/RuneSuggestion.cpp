/*
 * Turns the statistics of other players into a ranking of sets and a proposal for the slots. The
 * constructor ranks the used sets first, then goes down the ranking and gives each set that still
 * fits its pieces. FavouriteMainOption works apart from that, on the statistics of main options.
 */
#include "menus/runes/equip/RuneSuggestion.h"

#include "data/RowOf.h"
#include "menus/shared/runes/RuneListFilter.h"
#include "state/hero/HeroStatsData.h"
#include "state/item/RuneData.h"

/// A set that most players use is suggested more than once.
static int PiecesToSuggest(int required, float percent) {
    constexpr float NEARLY_ALL = 83.33333f, HALF = 50;
    // At 90 percent a set that requires 2 gets 6 pieces, but one that requires 4 gets 4. At 60
    // percent both get 4, and at 50 or below just what they require.
    if (percent > NEARLY_ALL && required != 4) return 6;
    return percent > HALF ? 4 : required;
}

RuneSuggestion::RuneSuggestion(const HeroRecommendRuneStatsDatas& stats, bool isHighRune) {
    auto total = static_cast<float>(isHighRune ? stats.nTopRankTotalHighCount : stats.nTopRankTotalCount);
    for (auto& [index, use] : stats.Datas) {
        int count = isHighRune ? use->nHighCount : use->nCount;
        if (RuneSet set = FindRowOf<DataItem_Item_SetData>(use->nRuneType); set && count > 0)
            ranks.push_back({set, count, static_cast<float>(count) / total * 100});
    }
    // Both parts sort downwards, so of two sets with equal counts the one with the higher index
    // comes first.
    std::ranges::sort(ranks, std::greater(),
                      [](const Rank& rank) { return std::pair(rank.nCount, rank.set->excelData.set_index); });

    for (Rank& rank : ranks) {
        int required = rank.set->excelData.set_piece_required,
            room = RuneData::SLOTS - static_cast<int>(slots.size());
        // A set that does not fit is passed over, but a smaller one further down may still be
        // chosen: after 4 pieces, a set of 4 is skipped and a set of 2 fills the rest.
        rank.isChosen = room > 0 && required <= room;
        if (rank.isChosen)
            slots.insert(slots.end(), std::min(room, PiecesToSuggest(required, rank.percent)), rank.set);
    }
}

int FavouriteMainOption(const HeroRecommendRuneStatsMainOpDatas& stats, int slot, bool isHighRune) {
    int most = 0, code = 0;
    for (auto& use : stats.Datas) {
        int count = isHighRune ? use->nHighCount : use->nCount;
        // Of equal counts the first one wins, and a count of 0 never does, so `code` stays 0
        // without any use.
        if (use->nRuneSlot != slot || count <= most) continue;
        most = count;
        code = use->nMainOpIndex;
    }
    return RuneAbility::OfCode(code);
}
