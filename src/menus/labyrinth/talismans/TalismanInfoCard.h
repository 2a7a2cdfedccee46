#pragma once
#include "engine/objects/Component.h"
#include "util/labyrinth/TalismanOffer.h"

class Label;
class SlotTalismanCard;

/// A talisman with its name and what it does: the kit's `TalismanInfoCard`.
class TalismanInfoCard : public Component {
public:
    /// `isReward`: it is offered, so it also says how far it can still be raised.
    void SetCard(const TalismanRow& row, bool isReward);
    void ActiveSelectImage(bool isActive);
    /// Veils it under the text of that number; 0 lifts the veil.
    void ActiveDisableImage(int disableDescKey);

protected:
    Ref<SlotTalismanCard> m_slotCard;
    Ref<Label> m_title, m_desc, m_upgradeDesc, m_disableDesc, m_gradeText;
    Ref<Object> m_selectImg, m_disableImg;
};
