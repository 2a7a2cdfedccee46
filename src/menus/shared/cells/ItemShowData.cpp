/*
 * Fills the record behind an item card from a stack, another card's record, a rune or a bare table
 * row. The rune and card overloads go through the stack overload, which copies the fields, finds
 * the base row and asks for a redraw. The row overload sets the fields itself, since it already
 * has the row.
 */
#include "menus/shared/cells/ItemShowData.h"

#include "framework/Logging.h"
#include "state/hero/HeroShowData.h"

ItemShowData::ItemShowData(int itemID, int amount) {
    ItemID = itemID;
    Amount = amount;
    FindBaseData();
}

void ItemShowData::SetShowData(const Ptr<InventoryData>& record) {
    ISN = record ? record->ISN : 0;
    ItemID = record ? record->ItemID : 0;
    Amount = record ? record->Amount : 0;
    ExpireTime = record ? record->ExpireTime : 0;
    // The rune is copied deeply, so changes to this record do not reach the player's own. Without
    // one, an empty RuneData stands in, so sRuneData is not null.
    sRuneData = record && record->sRuneData ? record->sRuneData->DeepCopy() : New<RuneData>();
    if (record) {
        isNewItem = record->isNewItem;
        nRewardType = record->nRewardType;
    } else {
        m_isSelect = m_isCheck = false;
    }
    itemBaseData = nullptr;
    FindBaseData();
    SlotUpdate();
}

void ItemShowData::SetShowData(const Ptr<ItemShowData>& other) {
    // The conversion selects the stack overload; passing `other` as it is would call this same
    // function without end.
    SetShowData(Ptr<InventoryData>(other));
    if (!other) return;
    isDrawPieceGauge = other->isDrawPieceGauge;
    isInactive = other->isInactive;
    nMsgValue1 = other->nMsgValue1;
    itemCardCustomParms = other->itemCardCustomParms;
}

void ItemShowData::SetShowData(const Ptr<RuneData>& rune) {
    if (!rune) return SetShowData(Ptr<InventoryData>());
    auto stack = New<InventoryData>();
    stack->ISN = rune->ISN;
    stack->ItemID = rune->ItemID;
    stack->Amount = 1;
    stack->sRuneData = rune;
    // The temporary stack may share the rune, because the overload called here makes the copy.
    SetShowData(stack);
}

void ItemShowData::SetShowData(const Ptr<const DataItem_Item::groupData>& row) {
    ISN = Amount = ExpireTime = nRewardType = 0;
    ItemID = row ? row->excelData.index : 0;
    sRuneData = New<RuneData>();
    if (row) isNewItem = false;
    itemBaseData = row;
    SlotUpdate();
}

// Accepts a hero directly or as the first element of a list. Nothing held, or an empty list,
// quietly gives null; a value of another type is logged and gives null, too.
Ptr<HeroShowData> ItemShowData::GetCustomHeroData() const {
    Value held = itemCardCustomParms;
    if (held.Is<List>()) {
        List all = held.As<List>();
        held = all.empty() ? Value() : all[0];
    }
    if (held.Is<Ptr<HeroShowData>>()) return held.As<Ptr<HeroShowData>>();
    if (!held.IsNone()) UtilFunction::LogError("*** Error SlotItemCard::ItemShowData GetCustomHeroData()");
    return {};
}
