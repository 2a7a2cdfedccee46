/*
 * Two samples that each open one tower popup on its own: the season result with made-up figures,
 * and the clear decks with what UserData holds at that moment.
 */
#include "data/item/ItemID.h"
#include "framework/scenes/SSSceneManager.h"
#include "menus/shared/Sample.h"
#include "state/event/SeasonRewardShowData.h"
#include "state/stage/StageStore.h"
#include "state/stage/TowerStageClearDeckUserData.h"

SAMPLE(TowerSeasonResult) {
    constexpr int SCROLL = 900010;
    auto season = New<TowerSeasonRewardShowData>();
    season->nFloor = 78;
    season->nRank = 5;
    season->nRatio = 66;
    // Both inventory entries are written through at once, so the new show data must bring them
    // along.
    season->sInventoryData1->ItemID = _tagITEMID::GEM;
    season->sInventoryData1->Amount = 300;
    season->sInventoryData2->ItemID = SCROLL;
    season->sInventoryData2->Amount = 5;
    SSSceneManager::PopUp("ZiVuriPopup_TowerStageSeasonReward", season);
}

SAMPLE(TowerDecksAlone) {
    Ptr<TowerStageClearDeckUserDatas> decks = UserData::lTowerStageClearDeckUserData;
    SSSceneManager::PopUp("ZiVuriPopup_TowerStageClearDeck", decks);
}
