/*
 * Builds the lists of heroes from which a player may pick, for a box, the monthly choice and the
 * spirit choice. All three start from the contents of a drop group, reduced to entries that stand
 * for a hero. A box's list is then filtered and ranked by how often players chose each hero, the
 * spirit list is gathered from several groups.
 */
#include "menus/items/HeroCandidates.h"

#include <set>

#include "data/RowOf.h"
#include "data/hero/DataHero_DrawRate.h"
#include "data/main/heroes/DataMain_DrawStructure.h"
#include "net/requests/shop/Summons.h"
#include "state/hero/HeroBookData.h"
#include "state/hero/HeroStatsData.h"
#include "state/hero/HeroStore.h"
#include "state/item/InventoryData.h"
#include "util/item/Boxes.h"

// Contents for which HeroOfCard gives 0 are not heroes and are left out.
static HeroCandidates CandidatesOfDrop(int group) {
    HeroCandidates candidates;
    for (auto& content : ContentsOfDrop(group))
        if (int heroID = HeroOfCard(content.itemID))
            candidates.push_back({heroID, content.itemID, content.selectID});
    return candidates;
}

HeroCandidates CandidatesOfBox(const InventoryData& box, const HeroSelectScoreDatas& scores) {
    if (!box.itemBaseData) return {};
    HeroCandidates candidates = CandidatesOfDrop(box.itemBaseData->excelData.system_efx_param1);
    if (GivesOnlyKnownHeroes(box.itemBaseData->excelData))
        std::erase_if(candidates, [](auto& candidate) {
            return !IsKnownHero(candidate.nHeroID, *UserData::dHeroBookDatas);
        });

    // The total runs over all scores, even those of heroes this box does not offer, so the
    // percentages shown may add up to less than 100.
    int64_t total = 0;
    std::set<int, std::greater<>> counts;
    for (auto& [heroID, score] : scores.Datas) {
        total += score->Count;
        counts.insert(score->Count);
    }
    for (auto& candidate : candidates) {
        auto score = scores.GetData(candidate.nHeroID);
        if (!score || score->Count < 1 || total < 1) continue;
        candidate.percent = 100.f * static_cast<float>(score->Count) / static_cast<float>(total);
        // The set holds each count once, highest first. With counts 50, 50, 30, 20 and 10, the
        // ranks are 0, 0, 1, 2 and 3, so four heroes are favourites.
        candidate.isFavourite = std::distance(counts.begin(), counts.find(score->Count)) < 3;
    }
    // Being stable, it leaves heroes of equal share in the order of the drop, as when there are no
    // scores at all.
    std::ranges::stable_sort(candidates, std::greater(), &ItemHeroSelectData::percent);
    return candidates;
}

HeroCandidates CandidatesOfMonthlyChoice() {
    constexpr int MONTHLY_GROUP = 5;
    return CandidatesOfDrop(MONTHLY_GROUP);
}

HeroCandidates CandidatesOfSpiritChoice(int stars) {
    HeroCandidates candidates;
    auto summon = RowOf<DataMain_DrawStructure>(SPIRIT_CHOICE_DRAW_ID);
    if (!summon) return {};
    for (auto& rate : DataHero_DrawRate::Instance()->GetResources(summon->excelData.Type))
        if (rate->excelData.summon_grade == stars)
            std::ranges::copy(CandidatesOfDrop(rate->excelData.reward_group), std::back_inserter(candidates));
    std::ranges::stable_sort(candidates, std::greater(), &ItemHeroSelectData::nSelectID);
    return candidates;
}
