#pragma once
#include "engine/objects/Component.h"

class Image;
class Label;
class SlotItemCard;

/// What a stage asks for and what it gives: the goal, the turns, the conditions of its stars, and its drops.
class ZiVuriPopup_Start_Explore_Info : public Component {
public:
    void DrawUI(int nStageIndex);

protected:
    std::vector<Ref<Label>> listMissionText;
    std::vector<Ref<Image>> listMissionStar;
    std::vector<Ref<SlotItemCard>> listReward;
    Ref<Object> m_DropsTitle;
    Ref<Label> ClearText, TurnText;
    Ref<Label> m_TurnLimitText;  // the turns that win the second star
};
