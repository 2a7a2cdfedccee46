#include "state/social/PlayerLevel.h"

#include "data/main/DataMain_PlayerLv.h"

int PlayerLevelOf(int playerExp) {
    auto& levels = DataMain_PlayerLv::Instance();
    return playerExp > 0 && levels ? levels->GetPlayerExpLevel(playerExp) : 1;
}
