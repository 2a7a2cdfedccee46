#include "util/hero/OpenSummons.h"

#include "data/RowOf.h"
#include "framework/time/ServerTime.h"
#include "net/Tuning.h"
#include "net/requests/shop/Summons.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/event/EventStore.h"
#include "state/event/GMEventData.h"
#include "state/shop/ShopStore.h"
#include "util/stage/StageQueries.h"

bool IsSummonLocked(const SummonRules::Summon& summon) {
    return summon.Type != 0 && UserData::sCharacterData->StageClear < Tuning("c_store_summon_open");
}

bool IsItemSummonOpen() {
    return UtilFunction::IsStageCleared(Tuning("c_button_summon_mystery_open"));
}

bool HasFreeHeroSummon() {
    auto summon = FindRowOf<DataMain_DrawStructure>(SCROLL_DRAW_ID);
    auto event =
        UserData::lGMEventDatas->GetActiveDataByValue1(_tagGMEVENT_TYPE::FREE_HERO_GACHA, SCROLL_DRAW_ID);
    return event && event->nValue2 > UserData::dHeroDrawResetDatas->GetDrawCount(SCROLL_DRAW_ID) &&
           !(summon && IsSummonLocked(summon->excelData));
}

bool HasFreeItemSummon() {
    int now = UtilFunction::GetNowGmTimeSecond();
    return IsItemSummonOpen() && SummonRules::FreeItemSummonsLeft(*UserData::dHeroDrawResetDatas, now) > 0;
}
