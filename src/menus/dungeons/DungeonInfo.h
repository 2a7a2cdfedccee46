#pragma once
#include "engine/objects/Component.h"

class HeroPortrait;
class HeroSheet;
class Image;
class Label;
class SlotItemCard;

/// What the list of dungeons shows of the chosen one: its land, its master, and what a stage may give.
class DungeonInfo : public Component {
public:
    void Show(int nAreaIndex, int nStageIndex);  // 0: none is chosen

protected:
    Ref<Image> DungeonBG;
    Ref<Label> m_name, DungeonText;
    Ref<HeroPortrait> UI_HeroSpineBase;
    Ref<HeroSheet> m_boss;
    Ref<Object> m_rewards, m_mainItemEffect;
    Ref<SlotItemCard> m_rewardCard;

private:
    void DrawBoss(int nStageIndex);
};
