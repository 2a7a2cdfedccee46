/*
 * Turns pieces into finished things: the data rows, the number of pieces and the free room are
 * checked in that order, and a request goes to the server when all three pass.
 */
#include "menus/items/Crafting.h"

#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "net/requests/item/ItemUse.h"
#include "state/item/InventoryData.h"
#include "ui/popups/Ask.h"
#include "util/item/StorageLimits.h"
#include "util/item/UseItem.h"

using namespace UtilFunction;

bool HasRoomToUse(int itemID, int uses) {
    return !CheckMaxRuneInventory(itemID, 1, uses) && !CheckMaxHeroInventory(itemID, 1, uses);
}

bool Craft(const InventoryData& pieces, int count) {
    constexpr int TOO_FEW_PIECES = 20651;
    auto row = RowOf<DataItem_Item>(pieces.ItemID);
    if (!row || !RowOf<DataItem_Item>(row->excelData.system_efx_param1)) return false;
    // One thing takes system_efx_param2 pieces, so at 50 apiece a count of 2 needs 100.
    int needed = row->excelData.system_efx_param2 * count;
    if (pieces.Amount < needed) {
        Tell(ResManagerMessage::GetMsg(TOO_FEW_PIECES));
        return false;
    }
    if (!HasRoomToUse(row->excelData.system_efx_param1, count)) return false;
    NetworkManager::SendPacket_ItemUse(SomeOf(pieces, needed));
    return true;
}
