#pragma once
#include "engine/board/ModelView.h"
#include "engine/screen/CanvasGroup.h"

class Label;
class ScrollView;
class Slider;

/// The small animations that screens and battles start with a line each, on a hero and on a unit; the resets
/// of each region; and a view that goes to a place.
class EffectsPage : public Component {
public:
    void OnEnable() override;
    void OnUpdate() override;
    void OnDisable() override;

protected:
    void OnHero(int way);  // on or back in the list of heroes
    void OnHeroEffect(const std::string& effect);
    void OnUnitEffect(const std::string& effect);
    void OnUnitShown();
    void OnRegion(const std::string& region);
    void OnMap(const std::string& place);  // without a name to the middle

    Ref<CanvasGroup> m_Hero;
    Ref<Label> m_HeroName;
    Ref<Slider> m_Gauge;
    Ref<ModelView> m_Unit;
    Ref<ScrollView> m_Map;
    Ref<Label> m_Now, m_Day, m_Week, m_Month;

private:
    Routine MoveHero(std::string effect);
    Routine MoveUnit(std::string effect);
    void RestHero();
    void RestUnit();
    void ShowTimes();

    size_t m_place = 0;  // of the hero, among all
    int m_shownTime = 0;
    std::string m_region;  // the player's own
    Ptr<RunningRoutine> m_heroMoves, m_unitMoves;
};
