#include "menus/summon/heroes/HeroOffers.h"

#include "data/item/ItemID.h"
#include "menus/shared/Prices.h"
#include "net/Tuning.h"
#include "net/requests/shop/Summons.h"
#include "state/event/EventStore.h"
#include "state/event/GMEventData.h"
#include "state/shop/ShopStore.h"
#include "util/stage/StageQueries.h"

namespace HeroOffers {

using SummonRules::Summon;

std::optional<int> FreeSummonsLeft(int drawID) {
    auto event = UserData::lGMEventDatas->GetActiveDataByValue1(_tagGMEVENT_TYPE::FREE_HERO_GACHA, drawID);
    if (!event) return {};
    return std::max(0, event->nValue2 - UserData::dHeroDrawResetDatas->GetDrawCount(drawID));
}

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

bool IsOnOffer(const Summon& summon) {
    if (!SummonRules::IsHeroSummon(summon) ||
        (summon.prev_stage && !UtilFunction::IsStageCleared(summon.prev_stage)))
        return false;
    if (!SummonRules::IsPickUp(summon)) return summon.always_on == 1 || AmountOwned(summon.resource1) > 0;
    return UserData::lGMEventDatas->GetActiveDataByValue1(_tagGMEVENT_TYPE::PICKUP_HERO_GACHA, summon.ID) !=
           nullptr;
}

std::vector<Summon> Listed() {
    std::vector<Summon> summons;
    for (auto& row : DataMain_DrawStructure::Instance()->GetResEnumerator())
        if (IsOnOffer(row.excelData)) summons.push_back(row.excelData);
    std::ranges::stable_sort(summons, {}, [](const Summon& summon) {
        return summon.ID == MONTHLY_CHOICE_DRAW_ID && MonthlyChoicesLeft() < 1 ? 2
               : SummonRules::IsPickUp(summon)                                 ? 0
                                                                               : 1;
    });
    return summons;
}

}  // namespace HeroOffers
