#pragma once
#include "engine/objects/Component.h"

class Image;
class Label;

/// The button that counts the events and boosters that work for the player just now: the kit's
/// `SlotBuffIconCard`.
class SlotBuffIconCard : public Component {
public:
    void SetData(bool isShowRemainTime);  // of the booster of experience
    void EnableIndicater(bool isShown);

    void OnUpdate() override;

    std::function<bool()> mayOpen;  // the list of buffs, on a tap

protected:
    void OnButton();

    Ref<Object> m_Panel, m_Effect, m_RemainTimePanel, m_Indicator;
    Ref<Image> m_Icon;
    Ref<Label> m_RemainTimeText, m_BuffCountText;
};
