/*
 * Reads the next record of a reply, applies it to the inventory or the heroes, and hands the same
 * record back for the caller to show. Each call moves the packet on, so callers must keep to the
 * order of the packet and take each record once.
 */
#include "net/requests/item/Gains.h"

#include "state/hero/HeroStore.h"
#include "state/item/ItemStore.h"

namespace NetworkManager {

// The record says how much was used up, not what is left.
Ptr<InventoryData> TakeCost(InPacket& iPacket) {
    auto cost = Read<InventoryData>(iPacket);
    UserData::dInventoryDatas->UseData(cost);
    return cost;
}

Ptr<InventoryDatas> TakeCosts(InPacket& iPacket) {
    auto costs = Read<InventoryDatas>(iPacket);
    UserData::dInventoryDatas->UseDatas(*costs);
    return costs;
}

Ptr<InventoryData> TakeGain(InPacket& iPacket) {
    auto gain = Read<InventoryData>(iPacket);
    UserData::dInventoryDatas->AddData(gain, true);
    return gain;
}

Ptr<ListInventoryDatas> TakeGains(InPacket& iPacket) {
    auto gains = Read<ListInventoryDatas>(iPacket);
    UserData::dInventoryDatas->AddDatas(*gains);
    return gains;
}

Ptr<InventoryData> TakeStack(InPacket& iPacket) {
    auto stack = Read<InventoryData>(iPacket);
    UserData::dInventoryDatas->SetData(stack);
    return stack;
}

Ptr<HeroData> TakeHero(InPacket& iPacket) {
    auto hero = Read<HeroData>(iPacket);
    UserData::dHeroDatas->SetData(hero, true);
    return hero;
}

Ptr<HeroDatas> TakeHeroes(InPacket& iPacket) {
    auto heroes = Read<HeroDatas>(iPacket);
    UserData::dHeroDatas->SetDatas(*heroes, true);
    return heroes;
}

Goods TakeGoods(InPacket& iPacket, const DataItem_Item::groupData& item) {
    // The item's effect decides how the packet is read: only `Cash_hero` is followed by a list of
    // heroes.
    if (item.excelData.system_efx != "Cash_hero") return {TakeGain(iPacket), false, nullptr};
    auto heroes = TakeHeroes(iPacket);
    // This entry never enters the inventory. For three heroes it has the item's ID and an amount
    // of 3.
    auto entry = New<InventoryData>();
    entry->ItemID = item.excelData.index;
    entry->Amount = heroes->Datas.Count();
    entry->FindBaseData();
    return {entry, true, heroes->GetBeginData()};
}

}  // namespace NetworkManager
