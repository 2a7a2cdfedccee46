/*
 * Maps ranks 1 to 3 to the sprites Rank_1 to Rank_3, and others to null.
 */
#include "ui/Medals.h"

#include "data/ResManager.h"
#include "engine/base/Format.h"

Ptr<Sprite> MedalOf(int rank) {
    constexpr int MEDALS = 3;
    return rank >= 1 && rank <= MEDALS ? ResManager::GetResSprite(Format("Rank_{0}", rank)) : nullptr;
}
