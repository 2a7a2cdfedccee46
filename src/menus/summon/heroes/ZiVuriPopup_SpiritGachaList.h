#pragma once
#include "menus/shared/MenuScene.h"

class Label;
class PriceTag;
class SlotHeroCard;

/// The heroes of the spirit summon once more, to confirm the choice or to give it up. Opened with its
/// `PopupType`; any reply closes it.
class ZiVuriPopup_SpiritGachaList : public MenuScene {
public:
    enum class PopupType { Select, Reset };

    void OnSet(const Value& data) override;

protected:
    void Draw() override;
    void OnButton_Confirm();

    std::vector<Ref<SlotHeroCard>> m_topSlotHeroCards, m_bottomSlotHeroCards;
    Ref<Label> m_title, m_desc;
    Ref<PriceTag> m_resetCost;
    Ref<Object> m_resetObj;

private:
    Routine CheckRestTime();

    PopupType m_curPopupType = PopupType::Select;
};
