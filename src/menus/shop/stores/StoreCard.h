#pragma once
#include <functional>

#include "menus/shared/Card.h"
#include "state/item/RuneData.h"
#include "util/item/Price.h"

class Label;
class PriceTag;
class SlotItemCard;

/// A place in the silver store or the crystal store. Its goods are sold once.
struct StoreSlot {
    int id = 0;  // 0: the place is empty
    int itemID = 0, amount = 0;
    Price price;  // of a locked one: what opens it, if it is the next
    bool isSold = false, isLocked = false;
    const char* tag = nullptr;  // a text
    Ptr<RuneData> rune = {};    // as it was rolled
};

class StoreCard : public Card {
public:
    void SetCardData(const StoreSlot& slot, bool isSelected, std::function<void()> clicked);

protected:
    void Draw() override;
    void OnButton();

    Ref<SlotItemCard> sSlotItemCard;
    Ref<Label> NameText, TagText;
    Ref<PriceTag> m_Price;
    Ref<Object> m_Panel, EmptyPanel, CompletePanel, LockPanel, SelectImage, Tag;

private:
    StoreSlot m_slot;
    bool m_isSelected = false;
    std::function<void()> m_ClickHandler;
};
