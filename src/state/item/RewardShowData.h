#pragma once
#include <string>

#include "state/hero/HeroData.h"
#include "state/item/InventoryData.h"

/// What the popup of a single reward, ZiVuriPopup_GetRune, is opened with: alone, or as the first of a list.
struct RewardShowData : Record {
    Ptr<InventoryData> sInventoryData = New<InventoryData>();
    Ptr<HeroData> sHeroData = New<HeroData>();  // when the item stands for a hero
    std::string sGetMessage;                    // the heading
    int nFirstItem = 0, nLongEffect = 0;
    bool bSkipHeroReward = true;
    bool isAutoClose = false;
};
