#pragma once
#include "battle/hud/UIObject.h"

class Slider;

/// The parts of a plain button for a skill, for a scene that wants no `SlotSkillCard`.
class SkillUIButton : public UIObject {
public:
    void SetActive(bool flag) override;

    Ref<Image> imgHighlight, imgDisHighlight, LeaderIcon;
    Ref<Label> reaminTurn;
    Ref<Slider> coolTimeBG;
};

/// The same on a boss's panel.
class UIBossUnitSkill : public SkillUIButton {};
