#pragma once
#include "battle/field/PlayerBase.h"

class SlotSkillCard;

/// The cards of a unit's skills. A slot is the place of a skill in the unit's list; slots without a card are
/// passed over, so it is not always the place of the card.
class SkillRow : public Component {
public:
    static constexpr int NO_SLOT = -1;

    void OnCreate() override;

    /// With `hasAll` also its leader skill and those that are locked.
    void Show(const PlayerBase& unit, bool hasAll);
    void Clear();
    void Mark(int slot);  // as the selected one
    /// Makes it the unit's skill, and shows what that can reach.
    void Select(PlayerBase& unit, int slot);

    Ref<SlotSkillCard> CardOf(int slot) const;  // empty when it has none
    int CardCount() const { return static_cast<int>(m_slots.size()); }

    Event<int> tapped;  // the card of that slot
    int currentButtonID = NO_SLOT;
    std::vector<Ref<SlotSkillCard>> buttonList;

private:
    std::vector<int> m_slots;  // of the cards that are shown
};
