#pragma once
#include "engine/objects/Component.h"

class CardList;
class Image;
class Label;
class SlotItemCard;

/// All about one item, where it is bought, used or sold: its card, name, text and amount, and what is in a
/// package. Every part is optional.
class ItemInfoPanel : public Component {
public:
    /// Outside of a shop, pieces show how many of them the player has. An unknown item changes nothing.
    void SetData(int nItemID, int nAmount, bool isShop = true);

    Ref<Label> m_NameText, m_DescText, m_AmountText;
    Ref<Label> m_StatText;  // left to its screen
    Ref<SlotItemCard> m_SlotItemCard;
    Ref<Image> m_ItemIcon;        // large, in place of the card of a package to choose from
    Ref<CardList> m_PackageList;  // of SlotItemCard; shown for a package only
    int m_nItemID = 0, m_nAmount = 0;
};
