#pragma once
#include <functional>

#include "engine/objects/Value.h"
#include "state/item/InventoryData.h"

class SlotItemCard;
struct HeroShowData;

/// What an item's card shows: a copy of a stack or a rune, and the marks that this place puts on it.
struct ItemShowData : InventoryData {
    using ItemClickHandler = std::function<void(const Ptr<ItemShowData>&)>;
    using CheckItemDataHandler = std::function<bool(const Ptr<ItemShowData>&)>;

    ItemShowData() = default;
    explicit ItemShowData(const Ptr<InventoryData>& record) { SetShowData(record); }
    explicit ItemShowData(const Ptr<ItemShowData>& other) { SetShowData(other); }
    explicit ItemShowData(const Ptr<RuneData>& rune) { SetShowData(rune); }
    explicit ItemShowData(const Ptr<const DataItem_Item::groupData>& row) { SetShowData(row); }
    ItemShowData(int itemID, int amount);  // a prize or a price

    void SetShowData(const Ptr<InventoryData>& record);  // none: empty, and no longer selected or checked
    void SetShowData(const Ptr<ItemShowData>& other);    // without its marks and handlers
    void SetShowData(const Ptr<RuneData>& rune);
    void SetShowData(const Ptr<const DataItem_Item::groupData>& row);  // an item that nobody owns

    /// Asks its card to draw anew: after one of the plain fields has changed.
    void SlotUpdate() { isUpdateSlot = true; }

    bool isMinus() const { return m_isMinus; }
    bool isSelect() const { return m_isSelect; }
    bool isCheck() const { return m_isCheck; }
    bool isChange() const { return m_isChange; }
    void SetMinus(bool isOn) { SetMark(m_isMinus, isOn); }
    void SetSelect(bool isOn) { SetMark(m_isSelect, isOn); }
    void SetCheck(bool isOn) { SetMark(m_isCheck, isOn); }
    void SetChange(bool isOn) { SetMark(m_isChange, isOn); }

    /// The hero that `itemCardCustomParms` holds, alone or first in a list.
    Ptr<HeroShowData> GetCustomHeroData() const;

    Ref<SlotItemCard> slotCard;  // the card that shows it, if that was asked for
    bool isUpdateSlot = false;
    ItemClickHandler slotClickHandler;
    CheckItemDataHandler slotcheckSellItemHandler;  // whether it is among what will be sold

    bool isPiece = false,
         isDrawPieceGauge = false;  // the amount reads "held/needed"; the latter adds a gauge
    bool isInactive = false;
    bool isDisableLock = false;
    bool isPassDisable = false;          // takes taps even when it is drawn disabled
    int nMinRariry = 0, nMaxRarity = 0;  // what a box may hold, from 1 to 5
    int nOriginAmount = 0;               // before a use that is being prepared: the card shows the decrease

    // Kept for the screen; the card does not read them.
    int slotSeqNo = -1;
    int nMsgValue1 = 0;
    Value itemCardCustomParms;

private:
    void SetMark(bool& mark, bool isOn) { isUpdateSlot |= std::exchange(mark, isOn) != isOn; }

    bool m_isMinus = false, m_isSelect = false, m_isCheck = false, m_isChange = false;
};
