/*
 * Hands a made-up draw of seven prizes to the gacha callback, so that its result can be seen
 * without sending a request.
 */
#include "menus/shared/Sample.h"
#include "net/requests/event/EventGames.h"
#include "state/item/InventoryData.h"

SAMPLE(LuckMachineResult) {
    auto drawn = New<ListInventoryDatas>();
    // Item 10 comes twice and stays two entries.
    for (auto [itemID, amount] :
         {std::pair{10, 5000}, {11, 20}, {900050, 1}, {6, 20}, {10, 5000}, {900900, 5}, {900010, 1}}) {
        InventoryData& prize = *drawn->Datas.emplace_back(New<InventoryData>());
        prize.ItemID = itemID;
        prize.Amount = amount;
    }
    NetworkManager::CallbackEventGacha(drawn);
}
