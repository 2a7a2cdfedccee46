/*
 * Opens the recommendation popup with made-up statistics, so that it can be seen without real
 * ones. The sets get separate counts for all players and for the best, and main options are given
 * for slots 2, 4 and 6 only.
 */
#include "framework/scenes/SSSceneManager.h"
#include "menus/shared/Sample.h"
#include "state/hero/HeroStatsData.h"

SAMPLE(RecommendedRunes) {
    constexpr int PLAYERS = 400, BEST_PLAYERS = 100;
    auto sets = New<HeroRecommendRuneStatsDatas>();
    sets->nTopRankTotalCount = PLAYERS;
    sets->nTopRankTotalHighCount = BEST_PLAYERS;
    // The counts add up to 400 and the high counts to 100. Set 4 has 35 of 400 but 58 of 100, so
    // the two rankings differ, and set 2 drops out of the second with its 0.
    for (auto [set, count, highCount] :
         {std::array{1, 187, 12}, {2, 21, 0}, {3, 48, 21}, {4, 35, 58}, {5, 96, 6}, {6, 13, 3}}) {
        auto use = New<HeroRecommendRuneStatsData>();
        std::tie(use->nRuneType, use->nCount, use->nHighCount) = std::tie(set, count, highCount);
        sets->SetData(use);
    }
    auto options = New<HeroRecommendRuneStatsMainOpDatas>();
    for (auto [slot, code] : {std::array{2, 570}, {4, 600}, {6, 540}}) {
        auto& use = options->Datas.emplace_back(New<HeroRecommendRuneStatsMainOpData>());
        use->nRuneSlot = slot;
        use->nMainOpIndex = code;
        use->nCount = use->nHighCount = BEST_PLAYERS;
    }
    SSSceneManager::PopUp("ZiVuriPopup_RecommandHeroRune", List{sets, options, 0});
}
