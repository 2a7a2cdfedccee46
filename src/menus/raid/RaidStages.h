#pragma once
#include "data/hero/DataHero_HeroBase.h"
#include "data/stage/DataStage_AreaBase.h"

class Image;

// What the screens of both raids and of the guild's dungeon ask alike.

/// The first monster of the last round, unless the stage is won by felling a leader behind it. May be empty.
Ptr<const DataHero_HeroBase::groupData> BossOfStage(int stageIndex);

/// Makes the first stage of that area the one to be played, and answers with the area. When it or its root
/// has no row, nothing is chosen.
Ptr<const DataStage_AreaBase::groupData> ChooseRaidArea(int rootIndex, int areaIndex);

void ShowBossPortrait(const Ref<Image>& image, const Ptr<const DataHero_HeroBase::groupData>& boss);
