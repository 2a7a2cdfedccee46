/*
 * Works out what the request board shows: each slot's table row, how many offers and parties the
 * player's level allows, and whether the board needs attention. The level rules are static and
 * take the level, while the Get methods feed them the current player's. A mission's nCompleteTime
 * alone decides whether its party counts as running, and reset marks are kept apart by slot.
 */
#include "state/quest/RequestMissionData.h"

#include "engine/base/Describe.h"
#include "framework/time/ServerTime.h"
#include "net/Tuning.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"

DESCRIBE(RequestMissionData, nSlot, nRequestIndex, nRequestLv, nCompleteTime, nAutoResetTime, nNormalRewardID,
         nNormalRewardAmount, nBigRewardID, nBigRewardCount, nGetBigRaewardRate, aBonusDeckID, aSlotHero,
         LOCAL, sRequestBaseData, nBonusDeckType)
DESCRIBE(RequestMissionDatas, Datas)
DESCRIBE(RequestMissionResetData, aSlotReset)

void RequestMissionData::FindBaseData() {
    auto& requests = DataQuest_Request_List::Instance();
    // Index 0 clears the row, and with it the bonus type, so a slot that lost its request keeps
    // nothing of the old one.
    sRequestBaseData = requests && nRequestIndex > 0 ? requests->GetResource(nRequestIndex) : nullptr;
    nBonusDeckType = sRequestBaseData ? sRequestBaseData->excelData.bonus_type : 0;
}

void RequestMissionDatas::SetData(const Ptr<RequestMissionData>& sData) {
    if (sData->nSlot > 0) Datas.Set(sData->nSlot, sData);
}

/// One more every so many levels.
static int GrownWithLevel(int atFirst, int level, int levelsForOne) {
    // A step below 1 would divide by zero or shrink the count, so it means no growth. From 3 with
    // a step of 10, level 25 gives 3 + 2 = 5; level 40 would give 7 and is held at SLOTS.
    return levelsForOne < 1 ? atFirst : std::min(atFirst + level / levelsForOne, RequestMissionData::SLOTS);
}

int RequestMissionDatas::OpenSlots(int playerLevel) {
    return GrownWithLevel(3, playerLevel, Tuning("c_request_list_lv"));
}
int RequestMissionDatas::OpenParties(int playerLevel) {
    return GrownWithLevel(2, playerLevel, Tuning("c_request_party_lv"));
}
int RequestMissionDatas::GetRequestMissionOpenSlot() const {
    return OpenSlots(UserData::sCharacterData->GetPlayerLevel());
}
int RequestMissionDatas::GetRequestMissionOpenPartyCount() const {
    return OpenParties(UserData::sCharacterData->GetPlayerLevel());
}

int RequestMissionDatas::GetRequestMissionRunningPartyCount() const {
    int count = 0;
    // A party that is back still counts, as long as its slot keeps the completion time.
    for (auto& [slot, mission] : Datas) count += mission->nCompleteTime > 0;
    return count;
}

bool RequestMissionDatas::CheckRequestMissionEvent() const {
    int now = UtilFunction::GetNowGmTimeSecond();
    // Looks for returned parties first, since with every party out the count below could not raise
    // the dot.
    for (auto& [slot, mission] : Datas)
        if (mission->nCompleteTime > 0 && now >= mission->nCompleteTime) return true;
    return GetRequestMissionRunningPartyCount() < GetRequestMissionOpenPartyCount();
}

static bool IsRequestSlot(int slot) {
    return slot >= 1 && slot <= RequestMissionData::SLOTS;
}

bool RequestMissionResetData::GetSlotReset(int nSlot) const {
    // Slot 1 is element 0; the range test must come first, or slot 0 would read before the array.
    return IsRequestSlot(nSlot) && aSlotReset[nSlot - 1] > 0;
}

void RequestMissionResetData::SetSlotReset(int nSlot) {
    if (IsRequestSlot(nSlot)) aSlotReset[nSlot - 1] = 1;
}
