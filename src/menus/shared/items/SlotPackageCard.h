#pragma once
#include <functional>

#include "menus/shared/Card.h"
#include "util/item/Boxes.h"

class Label;
class SlotItemCard;

/// One of the things in a package, or to be chosen from a box: the kit's `SlotPackageCard`.
class SlotPackageCard : public Card {
public:
    /// `itemName`: the number of a text in place of its name.
    void SetCardData(int ItemID, int Amount, int SelectID = 0, int itemName = 0);
    void SetContent(const BoxContent& content) {
        SetCardData(content.itemID, content.amount, content.selectID);
    }
    /// The amount follows the name, each in its colour.
    void SetShowAmount(bool isShowAmount, std::string sNameColor = "ffffff",
                       std::string sAmountColor = "ffe682");
    void SetSelect(bool isSelect);

    std::function<void(int selectID)> m_ClickHandler;

protected:
    void Draw() override;
    void OnButton();
    void OnButtonPackageInfo();

    Ref<Object> m_Panel, SelectImage, InfoButton;
    Ref<SlotItemCard> sSlotItemCard;
    Ref<Label> ItemName;

private:
    int m_ItemID = 0, m_Amount = 0, m_SelectID = 0, m_nameText = 0;
    bool m_isShowAmount = false;
    std::string m_sNameColor, m_sAmountColor;
};
