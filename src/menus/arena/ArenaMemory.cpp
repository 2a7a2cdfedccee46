#include "menus/arena/ArenaMemory.h"

UserValue<bool> ArenaMemory::s_isOpenRevengePopup, ArenaMemory::s_isOpenBattleLogScene;
