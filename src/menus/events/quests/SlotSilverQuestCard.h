#pragma once
#include "menus/shared/Card.h"

class Label;
class SlotItemCard;

/// A step of the silver event. When it is reached, its button stands in place of its title.
class SlotSilverQuestCard : public Card {
public:
    void SetCardData(int nQuestIndex, int nQuestCount, bool isShowArrow);

protected:
    void Draw() override;
    void OnButtonReceive();

    Ref<Label> TitleText;
    Ref<SlotItemCard> slotItemCard;
    Ref<Object> RecieveButton, CompleteBg, Arrow;

private:
    int m_nQuestIndex = 0, m_nQuestCount = 0;
    bool m_isShowArrow = false;  // from the step before it
};
