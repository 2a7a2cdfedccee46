#pragma once
#include "engine/base/Record.h"

class CardList;
struct TowerStageClearDeckUserDatas;

/// Fills the kit's `ClearDeckList` with how others have won that stage, the latest first. There may be no
/// decks, and the stage may be 0.
void ShowClearDeckList(CardList& list, const Ptr<TowerStageClearDeckUserDatas>& decks, int nStageIndex);
