#pragma once
#include "engine/objects/Component.h"

class Label;
class SlotItemCard;

/// An item's card with its amount beside or below it, not on it.
class SlotItemSimpleCard : public Component {
public:
    void SetCardData(int nItemID, int nAmount);  // an unknown item hides all of it

    Ref<Object> m_Panel;
    Ref<SlotItemCard> slotItemCard;
    Ref<Label> AmountText;
    int m_nItemID = 0, m_nAmount = 0;
};
