#pragma once
#include "menus/shared/Card.h"

class Label;
class SlotItemCard;

/// A quest of a pack for clearing areas, with its reward.
class SlotStageClearPackCard : public Card {
public:
    void SetQuest(int index);

protected:
    void Draw() override;
    void OnButtonReceive();

    Ref<Label> Title;
    Ref<SlotItemCard> slotItemCard;
    Ref<Object> RecieveButton, CompleteBg;

private:
    int QuestIndex = 0;
};
