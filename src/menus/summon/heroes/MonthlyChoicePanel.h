#pragma once
#include "menus/shared/Card.h"

class Countdown;
class HeroPortrait;
class Label;
class SlotHeroCard;

/// The hero whom the player wishes for from the summon of the month, on the summon screen.
class MonthlyChoicePanel : public Card {
public:
    void OnEnable() override { MarkDue(); }

protected:
    void Draw() override;
    void OnClickChoiceHeroSlot();
    void OnButtonChoiceHeroInfo();

    Ref<HeroPortrait> m_GachaChoiceHeroSpineBase;
    Ref<Object> m_TalkButton;
    Ref<SlotHeroCard> m_GachaChoiceHeroSlot;
    Ref<Object> m_GachaChoiceHeroSlotEffect;
    Ref<Label> m_ChosenName, m_GachaChoiceHeroRemainCount;
    Ref<Countdown> m_GachaChoiceHeroRemainTime;
};
