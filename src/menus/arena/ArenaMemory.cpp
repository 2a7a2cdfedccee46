/*
 * Take reads a wish and clears it, so it is followed once.
 */
#include "menus/arena/ArenaMemory.h"

UserValue<bool> ArenaMemory::s_isOpenRevengePopup, ArenaMemory::s_isOpenBattleLogScene;

bool ArenaMemory::Take(UserValue<bool>& wish) {
    bool wasSet = wish;
    wish = false;
    return wasSet;
}
