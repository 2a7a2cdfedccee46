#include "menus/summon/heroes/HeroOffers.h"

#include "data/item/ItemID.h"
#include "menus/shared/Prices.h"
#include "net/Tuning.h"
#include "net/requests/shop/Summons.h"
#include "state/shop/ShopStore.h"
#include "util/hero/OpenSummons.h"

namespace HeroOffers {

using SummonRules::Summon;

int MonthlyChoicesLeft() {
    return Tuning("c_summon_selectsummon_count_per_month") -
           UserData::dHeroDrawResetDatas->GetDrawCount(MONTHLY_CHOICE_DRAW_ID);
}

SummonOffer One(const Summon& summon) {
    return {1, summon.resource1, summon.count, FreeSummonsLeft(summon.ID) > 0};
}

SummonOffer Many(const Summon& summon) {
    int count = SummonRules::MOST_AT_ONCE;
    if (summon.ID == SCROLL_DRAW_ID && AmountOwned(_tagITEMID::PASS_SCROLL) > 0)
        return {count, _tagITEMID::PASS_SCROLL, 1};
    if (!summon.is_tenth && summon.count > 0)
        count = std::min(count, AmountOwned(summon.resource1) / summon.count);
    return {count, summon.resource1, summon.count * count};
}

std::vector<Summon> Listed() {
    std::vector<Summon> summons;
    for (auto& row : DataMain_DrawStructure::Instance()->GetResEnumerator())
        if (IsSummonOnOffer(row.excelData)) summons.push_back(row.excelData);
    std::ranges::stable_sort(summons, {}, [](const Summon& summon) {
        return summon.ID == MONTHLY_CHOICE_DRAW_ID && MonthlyChoicesLeft() < 1 ? 2
               : SummonRules::IsPickUp(summon)                                 ? 0
                                                                               : 1;
    });
    return summons;
}

}  // namespace HeroOffers
