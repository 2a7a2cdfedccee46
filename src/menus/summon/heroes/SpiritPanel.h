#pragma once
#include <vector>

#include "engine/objects/Component.h"

class Countdown;
class HeroPortrait;
class PriceTag;
class SlotSpiritChoiceCard;

/// The eight heroes that the player chooses for the spirit summon, on the summon screen.
class SpiritPanel : public Component {
public:
    static bool CheckSaveSpiritHeroID();  // the choice is whole, and the server has it
    void MakeSpiritGachaPanel();

protected:
    void OnButtonSpiritSelectHeroButton();
    void OnClickSpiritResetButton();
    void OnButtonSpiritGachaInfo();

    std::vector<Ref<SlotSpiritChoiceCard>> m_SpiritGachaHeroList;
    Ref<Object> m_SpiritGrade4NoticePanel, m_SpiritGrade4SlotPanel, m_SpiritGachaSelectHeroButton;
    Ref<Object> m_SpiritGachaResetPanel;
    Ref<Countdown> m_SpiritResetRemainTime;
    Ref<PriceTag> m_SpiritResetPrice;
    Ref<HeroPortrait> m_SpiritHeroBase;

private:
    void OnClickSpiritHeroSlot(int index);
    void Choose(int stars, int index);
    std::vector<int> FillSlots();  // the heroes in them, in their order
    void DrawReset();
    Routine CheckSpiritHeroSpine(std::vector<int> lSpiritHeroID);
};
