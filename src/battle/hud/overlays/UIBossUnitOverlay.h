#pragma once
#include "battle/hud/overlays/UnitPanel.h"

class SlotSkillCard;

/// A boss's panel at the top of the screen: its gauges, its effects, and its skills with their waits. Those
/// of two bosses stand side by side; when one falls, the other takes the middle.
class UIBossUnitOverlay : public UnitPanel {
public:
    /// Lifts the card of the skill that the boss announces; -1: none.
    void SetHeadUpSkillSlot(int nSlotIdx);

protected:
    void Draw() override;

    std::vector<Ref<SlotSkillCard>> m_aBossUnitSkill;
    float m_headupScale = 1.2f;

private:
    void updateSkill();
};
