/*
 * Registers the costs by star, with the five itemlv columns gathered into one list.
 */
#include "data/item/runes/DataItem_Item_Convert_Cost.h"

#include "data/TableClass.h"

TABLE(DataItem_Item_Convert_Cost).Key("star").List(&groupData::listItemLv, "itemlv_{1-5}");
