#pragma once
#include "data/stage/DataStage_StageBase.h"

struct HeroUnitData;

/// Makes a monster as much stronger or weaker as its stage says; the leaders of a boss fight have figures of
/// their own.
void SetCorrections(HeroUnitData& monster, const DataStage_StageBase::groupData& stage);
