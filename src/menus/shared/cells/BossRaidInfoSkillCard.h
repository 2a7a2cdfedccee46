#pragma once
#include "engine/objects/Component.h"

class Label;
class SlotSkillCard;

/// An enemy's skill with its name and what it does: the kit's `BossRaidInfoSkillCard`.
class BossRaidInfoSkillCard : public Component {
public:
    void SetCardData(int nSkillID);

protected:
    Ref<SlotSkillCard> SelectButton;
    Ref<Label> SkilName, SkillDesc;
};
