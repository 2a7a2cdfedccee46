/*
 * Turns experience into a level through the level table; without experience or without the table
 * it is 1.
 */
#include "state/social/PlayerLevel.h"

#include "data/main/DataMain_PlayerLv.h"
#include "engine/base/Format.h"

int PlayerLevelOf(int playerExp) {
    auto& levels = DataMain_PlayerLv::Instance();
    return playerExp > 0 && levels ? levels->GetPlayerExpLevel(playerExp) : 1;
}

std::string PlayerLevelText(int playerExp) {
    return Format("Lv.{0}", PlayerLevelOf(playerExp));
}
