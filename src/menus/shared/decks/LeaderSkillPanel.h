#pragma once
#include "data/stage/AreaModeType.h"
#include "engine/objects/Component.h"

class Label;
class SlotSkillCard;
struct HeroData;

/// The skill with which a hero leads a team, or that there is none: the kit's `LeaderSkillPanel`.
class LeaderSkillPanel : public Component {
public:
    void Show(const Ptr<HeroData>& leader, AreaModeType mode);

protected:
    Ref<SlotSkillCard> leaderSlotSkillCard;
    Ref<Object> leaderSlotSkillEmpty;
    Ref<Label> leaderSkillDesc;
};
