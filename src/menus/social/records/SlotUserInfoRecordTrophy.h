#pragma once
#include "engine/objects/Component.h"

class bl_ToolTipItem;
class Image;
class Label;
class Slider;
struct ModeRecord;

/// The trophy of one mode, and the way to the next: the kit's `SlotUserInfoRecordTrophy`.
class SlotUserInfoRecordTrophy : public Component {
public:
    void SetData(const ModeRecord& record);

protected:
    Ref<Image> m_TrophyIconImage;
    std::vector<Ref<bl_ToolTipItem>> m_GaugeFlagList;  // on the grades to be earned, from BRONZE on
    Ref<Slider> m_TrophyGauge;
    Ref<Label> m_GoalText, m_NextText;
};
