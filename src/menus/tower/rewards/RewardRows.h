#pragma once
#include "menus/tower/TowerMode.h"

class CardList;

struct TowerRewardRow {
    std::string title;
    TowerFloor::Prize prize;
    bool isReceived = false;
    bool isGrand = false;      // it has a gold edge
    int quest = 0, floor = 0;  // of one that is claimed here: see `SlotTowerRewardCard`
};

/// Fills a list of `SlotTowerRewardCard`s, whose buttons claim their quests.
void ShowTowerRewardRows(CardList& list, const std::vector<TowerRewardRow>& rows);
