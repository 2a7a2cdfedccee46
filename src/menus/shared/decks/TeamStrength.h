#pragma once
#include "engine/objects/Component.h"
#include "menus/shared/decks/Team.h"

class Slider;

/// Attack, defence and health of a team, summed up, as three gauges: the kit's `TeamStrength`.
class TeamStrength : public Component {
public:
    void Show(const Team& team);

protected:
    Ref<Slider> teamAtkSlider, teamDefSlider, teamHpSlider;

private:
    void Slide(const Ref<Slider>& gauge, const char* maximum, int sum);
};
