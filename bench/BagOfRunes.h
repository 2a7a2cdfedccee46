#pragma once
#include "sandbox/item/Inventory.h"
#include "sandbox/item/Runes.h"
#include "sandbox/player/Chance.h"
#include "state/item/ItemStore.h"

/// The client's inventory gets so many runes with all their options, and nothing else.
inline void FillBagWithRunes(int count) {
    Chance dice;
    UserData::dInventoryDatas->Datas.Clear();
    for (int serial = 1; serial <= count; ++serial) {
        Ptr<RuneData> rune = RollRune(dice, RuneItemID(1 + serial % 6, 0, 1 + serial % 5, 4));
        rune->ISN = serial;
        rune->FindBaseData();
        Ptr<InventoryData> stack = StackOf(rune);
        stack->FindBaseData();
        UserData::dInventoryDatas->Datas.Set(serial, stack);
    }
}
