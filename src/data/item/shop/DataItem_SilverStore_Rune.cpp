/*
 * Registers the runes of the silver store under two keys together, GroupID first and then SubID.
 */
#include "data/item/shop/DataItem_SilverStore_Rune.h"

#include "data/TableClass.h"
#include "engine/base/Describe.h"

namespace StructResource {
DESCRIBE(stDataItem_SilverStore_Rune, GroupID, SubID, SubIDMAX, StageClear, RuneIDPlus)
}

TABLE(DataItem_SilverStore_Rune).Key("GroupID, SubID").FollowsLanguage();
