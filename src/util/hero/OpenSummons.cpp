/*
 * Decides which summons are locked, on offer or free, from the account's cleared stages, the
 * running events and the draw counts. HasFreeHeroSummon joins the three hero checks for each free
 * event, and HasFreeItemSummon does the like for the item summon.
 */
#include "util/hero/OpenSummons.h"

#include <algorithm>

#include "data/RowOf.h"
#include "framework/time/ServerTime.h"
#include "net/Tuning.h"
#include "net/requests/shop/Summons.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/event/EventStore.h"
#include "state/event/GMEventData.h"
#include "state/shop/ShopStore.h"
#include "util/item/Price.h"
#include "util/stage/StageQueries.h"

// Type 0 is never locked, whatever the stage.
bool IsSummonLocked(const SummonRules::Summon& summon) {
    return summon.Type != 0 && UserData::sCharacterData->StageClear < Tuning("c_store_summon_open");
}

bool IsItemSummonOpen() {
    return UtilFunction::IsStageCleared(Tuning("c_button_summon_mystery_open"));
}

bool IsSummonOnOffer(const SummonRules::Summon& summon) {
    if (!SummonRules::IsHeroSummon(summon) ||
        (summon.prev_stage && !UtilFunction::IsStageCleared(summon.prev_stage)))
        return false;
    // Outside pick-ups, a summon that is not always on still shows while the player holds some of
    // its resource1.
    if (!SummonRules::IsPickUp(summon)) return summon.always_on == 1 || AmountOwned(summon.resource1) > 0;
    return UserData::lGMEventDatas->GetActiveDataByValue1(_tagGMEVENT_TYPE::PICKUP_HERO_GACHA, summon.ID) !=
           nullptr;
}

// No value means that the draw is not free at all, and 0 that its free draws are used up.
// Comparing with > 0 is false for both. A count beyond the limit, such as 3 draws of 1, also gives
// 0.
std::optional<int> FreeSummonsLeft(int drawID) {
    auto event = UserData::lGMEventDatas->GetActiveDataByValue1(_tagGMEVENT_TYPE::FREE_HERO_GACHA, drawID);
    if (!event || !SummonRules::MayBeFree(drawID)) return {};
    return std::max(0, event->nValue2 - UserData::dHeroDrawResetDatas->GetDrawCount(drawID));
}

bool HasFreeHeroSummon() {
    auto events = UserData::lGMEventDatas->GetDatas(_tagGMEVENT_TYPE::FREE_HERO_GACHA);
    return std::ranges::any_of(events->Datas, [](auto& event) {
        auto summon = FindRowOf<DataMain_DrawStructure>(event->nValue1);
        // Being in the list of events is not enough: FreeSummonsLeft looks for the active one
        // again.
        return summon && IsSummonOnOffer(summon->excelData) && !IsSummonLocked(summon->excelData) &&
               FreeSummonsLeft(event->nValue1) > 0;
    });
}

bool HasFreeItemSummon() {
    int now = UtilFunction::GetNowGmTimeSecond();
    return IsItemSummonOpen() && SummonRules::FreeItemSummonsLeft(*UserData::dHeroDrawResetDatas, now) > 0;
}
