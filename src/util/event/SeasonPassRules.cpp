/*
 * Answers questions about the season pass by comparing the player's shared pass state with the
 * table of levels. The two claim counters hold the last level paid on each track, so a reward
 * waits wherever a counter is below the level reached.
 */
#include "util/event/SeasonPassRules.h"

#include "data/RowOf.h"
#include "data/item/events/DataItem_event_Pass.h"
#include "framework/time/ServerTime.h"
#include "state/event/EventStates.h"
#include "state/event/EventStore.h"
#include "state/item/InventoryData.h"
#include "state/item/ItemStore.h"
#include "util/event/Packs.h"
#include "util/quest/QuestGates.h"

namespace SeasonPassRules {

int ExpOf(int level) {
    auto row = FindRowOf<DataItem_event_Pass>(level);
    return row ? row->excelData.pass_need_exp : 0;
}

bool HoldsTicket() {
    auto ticket = UserData::dInventoryDatas->GetDataByItemID(Packs::SEASON_PASS_ITEM);
    // The ticket must still be in stock and unexpired; in the second of ExpireTime itself it no
    // longer counts.
    return ticket && ticket->Amount > 0 && UtilFunction::GetNowGmTimeSecond() < ticket->ExpireTime;
}

bool IsAtLastLevel() {
    return NetworkManager::GetTarrowPassLevel() >= DataItem_event_Pass::Instance()->GetMaxLevel();
}

int ExpToLastLevel() {
    int needed = ExpOf(DataItem_event_Pass::Instance()->GetMaxLevel());
    // With 900 of 1000 points this gives 100; points beyond the last level give 0, not a negative
    // number.
    return std::max(needed - UserData::sEventTarrowPassData->nGetTarrowPassExp, 0);
}

bool HasRewardToClaim() {
    const EventTarrowPassData& pass = *UserData::sEventTarrowPassData;
    int level = NetworkManager::GetTarrowPassLevel();
    return pass.nGetNormalRewardLevel < level || (HoldsTicket() && pass.nGetSpecialRewardLevel < level);
}

int NextReward(Track track) {
    const EventTarrowPassData& pass = *UserData::sEventTarrowPassData;
    return 1 + (track == Track::NORMAL ? pass.nGetNormalRewardLevel : pass.nGetSpecialRewardLevel);
}

}  // namespace SeasonPassRules
