#pragma once
#include "data/item/ItemTypes.h"
#include "state/item/RuneData.h"

/// A stack of one item: in the inventory, or as a reward or a cost. Currencies travel as stacks too.
struct InventoryData : Record {
    int ISN = 0;  // serial of the stack
    int ItemID = 0;
    int Amount = 0;
    int ExpireTime = 0;  // 0: lasts. Of a stack that is held, GMT seconds; of a reward, how long it will last
    Ptr<RuneData> sRuneData = New<RuneData>();  // all zeros when the item is no rune

    Ptr<const DataItem_Item::groupData> itemBaseData;  // by FindBaseData
    bool isNewItem = false;
    int nGetTitleMessage = 0;  // the heading under which it is shown as a reward; 0: the usual one
    int nSortValue = 0;
    int nRewardType = 0;  // 2: dropped by an event

    void FindBaseData() override;
    Ptr<InventoryData> Clone() const { return new InventoryData(*this); }  // shares the rune

    // Both are false without a row.
    bool Is(_tagITEMTYPE type) const;
    bool HasEffect(std::string_view system_efx) const;
};

/// Rewards, in the order in which they are shown.
struct ListInventoryDatas : Record {
    std::vector<Ptr<InventoryData>> Datas;

    void DictionaryToList(const struct InventoryDatas& dDatas);  // the same stacks, not copies
};

/// Stacks by their serial: the player's inventory, or what a reply gives or takes.
struct InventoryDatas : Record {
    /// The player's own inventory also keeps balances, tickets and counters in step.
    InventoryDatas() = default;
    explicit InventoryDatas(bool bUpdateMyPoint) : m_bUpdateMyPoint(bUpdateMyPoint) {}

    OrderedMap<int, Ptr<InventoryData>> Datas;
    bool m_bUpdateMyPoint = false;

    Ptr<InventoryData> GetData(int key) const { return DataAt(Datas, key); }
    Ptr<InventoryData> GetDataByItemID(int ItemID) const {
        return FirstWith(Datas, &InventoryData::ItemID, ItemID);
    }
    static int GetAmountByItemID(int nItemID);  // that the player has

    void GetRuneInventoryCount(int& RuneCount, int& RuneAmplifyCount, int& RuneConvertCount) const;
    int GetPossibleHeroPieceCount() const;  // 1 when there are pieces enough for a hero
    int GetPossibleGachaCount() const;      // 1 when a summon is free, or can be paid with an item

    // Changes (ItemRouting.cpp). Those that take one record keep that very one.
    void OnDecoded() override;
    void SetData(const Ptr<InventoryData>& sData);  // as the server states it
    void SetDatas(const InventoryDatas& dDatas);
    void AddData(const Ptr<InventoryData>& sData, bool isNewItem);  // a gain
    void AddDatas(const InventoryDatas& dDatas);                    // copies, as new items
    void AddDatas(const ListInventoryDatas& lDatas);
    void UseData(const Ptr<InventoryData>& sData);  // a cost
    void UseDatas(const InventoryDatas& dDatas);
};

/// What a series of repeated battles has brought so far.
struct RepeatWarListInventoryDatas : Record {
    std::vector<Ptr<InventoryData>> Datas;

    void AddData(const Ptr<InventoryData>& sData);  // onto the first of its kind, if the item adds up
};
