#pragma once
#include "engine/objects/Component.h"

class Image;
class Label;
class NumberAction;
class ResultHeroDeck;
class Slider;
struct BattleOutcome;

/// What the battle has given to the heroes and to the player, and what the enemies have dropped.
class ResultTeam : public Component {
public:
    /// It also notes in the outcome who has reached the highest level.
    void Show(BattleOutcome& outcome);

protected:
    Ref<Object> HeroList_Panel;
    Ref<ResultHeroDeck> m_heroCell;

    Ref<Object> objUserLevelPanel, _LevelUpFX;
    Ref<Image> _HeroIcon;
    Ref<Slider> _expSlider;
    Ref<Label> _levelText, _UserNameText, _NeedExpText;
    Ref<NumberAction> _expAddText;

    Ref<Label> RewardSilverText, RewardCrytalText, RewardAPText;
    Ref<Object> ui_SilverEventMarker, ui_SilverBoosterMarker;

private:
    void drawHero(BattleOutcome& outcome);
    void drawUser(const BattleOutcome& outcome);
    void DrawDrops(const BattleOutcome& outcome);
};
