#pragma once
#include "net/wire/ReadRecord.h"
#include "state/hero/HeroData.h"
#include "state/item/InventoryData.h"

/// What most replies carry. Each reads the next record, applies it to what the player has, and returns it.
namespace NetworkManager {

Ptr<InventoryData> TakeCost(InPacket& iPacket);
Ptr<InventoryDatas> TakeCosts(InPacket& iPacket);
Ptr<InventoryData> TakeGain(InPacket& iPacket);
Ptr<ListInventoryDatas> TakeGains(InPacket& iPacket);
Ptr<InventoryData> TakeStack(InPacket& iPacket);  // as it is now
Ptr<HeroData> TakeHero(InPacket& iPacket);        // a new one, or as it is now
Ptr<HeroDatas> TakeHeroes(InPacket& iPacket);

/// What was bought or won: heroes when the item stands for one, else a stack.
struct Goods {
    Ptr<InventoryData> entry;  // for heroes, one that is only to be shown
    bool areHeroes = false;
    Ptr<HeroData> firstHero;
};
Goods TakeGoods(InPacket& iPacket, const DataItem_Item::groupData& item);

}  // namespace NetworkManager
