#pragma once
#include "menus/shared/Card.h"
#include "menus/shared/cells/ItemShowData.h"

class Label;

/// A gem with what it can give, to be chosen: the kit's `RuneWorkCard`. One whose `nMsgValue1` names a text
/// is grey, and a tap shows that text.
class RuneWorkCard : public Card {
public:
    void SetCardData(Ptr<ItemShowData> gem, bool isChosen, std::function<void()> tapped);

protected:
    void Draw() override;
    void OnClickSlotCard();

    Ref<SlotItemCard> slotItemCard;
    Ref<Label> itemDesc, m_Name;
    Ref<Object> DisableBG, slotCheck;

private:
    Ptr<ItemShowData> itemShowData;
    bool m_isChosen = false;
    std::function<void()> checkClickHandler;
};
