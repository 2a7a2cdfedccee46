#pragma once
#include "menus/shared/Card.h"

class Image;
class Label;
class Slider;
class SlotItemCard;

/// A quest of a step of the main quest. Only those of the current step show progress and buttons.
class SlotMainQuestCard : public Card {
public:
    void SetCardData(int nIndex);

protected:
    void Draw() override;
    void OnRecieveButton();
    void OnShortcutButton();

    Ref<Object> m_Panel, ShortcutButton, ShortcutNoneButton, RecieveButton, DisablePanel, CompletePanel,
        RecieveEff;
    Ref<SlotItemCard> slotItemCard;
    Ref<Image> QuestIcon;
    Ref<Label> TitleText, DescText, ProgressText;
    Ref<Slider> ProgressGauge;

private:
    int m_QuestIndex = 0;
};
