#pragma once
#include "menus/shared/cells/SlotItemCard.h"
#include "util/item/Recipes.h"

/// A place for a rune or a gem that is given for a recipe. While it is empty it shows the least that fits.
class SlotProductCard : public Component {
public:
    void SetFirst();               // empty, and nothing is asked for yet
    void SetBackSlot(int itemID);  // empty, and it asks for the like of that item
    /// Takes one of the entry, if that fits.
    bool SetFrontSlot(const Ptr<ItemShowData>& entry);
    void SetFrontSlotDisable();
    void SetSlotEffect(bool isOn);  // it is the next to be filled

    const Recipes::Requirement& Requirement() const { return m_requirement; }
    const Ptr<ItemShowData>& GetFrontItemShowData() const { return FrontSlotItem->itemShowData; }
    bool IsItemChoice() const { return static_cast<bool>(GetFrontItemShowData()); }

    std::function<void()> slotClickHandler;  // a tap has emptied it

protected:
    Ref<SlotItemCard> BackSlotItem, FrontSlotItem;
    Ref<Object> BeforeImage, SlotEffect, m_Wanted, RarityPanel;
    Ref<Image> RarityArrow;
    Ref<Label> RarityText;

private:
    Recipes::Requirement m_requirement;
};
