#pragma once
#include "engine/objects/Component.h"

class Image;
class Label;
struct BattleOutcome;

/// Stages the outcome: the place of the battle, its best hero, the word on its cloth, and the stars.
class ResultScene : public Component {
public:
    void Show(const BattleOutcome& outcome);

protected:
    Ref<Image> m_land, m_portrait;
    Ref<Object> aniResultWin, aniResultLose, m_bestHero;
    Ref<Label> m_loseText, StageNameText, m_bestName, m_bestDamage;
    Ref<Object> PanelStar;
    std::vector<Ref<Object>> m_lStarIcon;  // lit, over the empty ones
    std::vector<Ref<Label>> m_lStarDesc;

private:
    void DrawBestHero(const BattleOutcome& outcome);
    void drawStar(const BattleOutcome& outcome);
    Routine LightStars(std::array<int, 3> earned);
};
