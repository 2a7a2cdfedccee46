#pragma once
#include "engine/objects/Component.h"

class Image;
class Label;
class SlotPowerCard;

/// The powers of the enemies: the first one's picture and their number, which unfolds to a card for each.
class PowerToolTip : public Component {
public:
    void OnEnable() override;

protected:
    /// Of `DataStage_Empower_Group`; 0 where it has nothing to show.
    virtual int PowerGroup(bool isAfterArrangement) const = 0;
    void OnClick_PowerButton();

    Ref<Object> PowerButton, PowerContent;
    Ref<Image> PowerImage;
    Ref<Label> PowerCount;
    Ref<SlotPowerCard> m_template;

private:
    void OnRound(int, int, bool bArrangeEnd, bool);
};

class SkillTowerHardToolTip : public PowerToolTip {
protected:
    int PowerGroup(bool) const override;
};

class SkillGuildBossRaidToolTip : public PowerToolTip {
protected:
    int PowerGroup(bool isAfterArrangement) const override;
};
