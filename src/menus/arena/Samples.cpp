/*
 * Two samples: ArenaWeekReward fills a reward with made-up amounts and opens its popup directly,
 * without a request, while ArenaEntered sends the real request for the list of opponents and
 * leaves the rest to its reply.
 */
#include "data/item/ItemID.h"
#include "framework/scenes/SSSceneManager.h"
#include "menus/shared/Sample.h"
#include "net/requests/arena/ArenaRequests.h"
#include "state/event/SeasonRewardShowData.h"

SAMPLE(ArenaWeekReward) {
    auto week = New<ArenaWeekRewardShowData>();
    week->nArenaPoint = 1580;
    week->nMatserGradeRatio = 1000;
    week->sInventoryData1->ItemID = _tagITEMID::GEM;
    week->sInventoryData1->Amount = 160;
    week->sInventoryData2->ItemID = _tagITEMID::HONORPOINT;
    week->sInventoryData2->Amount = 400;
    SSSceneManager::PopUp("ZiVuriPopup_Arena_WeekReward", week);
}

SAMPLE(ArenaEntered) {
    NetworkManager::SendPacket_ArenaMatchUserList();
}
