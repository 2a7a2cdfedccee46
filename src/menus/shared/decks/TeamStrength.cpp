/*
 * Adds up the numbers of a team's heroes and moves three gauges to the sums, gliding when the
 * component is active and at once when it is not.
 */
#include "menus/shared/decks/TeamStrength.h"

#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Slider.h"
#include "framework/elements/TimedRoutines.h"
#include "framework/elements/UiElements.h"
#include "net/Tuning.h"
#include "util/hero/InstantHero.h"

COMPONENT(TeamStrength, Component)
FIELDS(teamAtkSlider, teamDefSlider, teamHpSlider) NEEDS(teamAtkSlider, teamDefSlider, teamHpSlider);

void TeamStrength::Show(const Team& team) {
    int attack = 0, defence = 0, health = 0;
    for (auto& hero : team) {
        if (!hero) continue;
        InstantHero numbers(*hero);
        attack += numbers.GetAtk();
        defence += numbers.GetDef();
        health += numbers.GetHP(false);
    }
    // Ends glides of an earlier call, which would pull the same gauges to old sums. It must come
    // before the `Slide` calls, as they start the new ones.
    StopAllRoutines();
    Slide(teamAtkSlider, "c_team_atk_max", attack);
    Slide(teamDefSlider, "c_team_def_max", defence);
    Slide(teamHpSlider, "c_team_maxhp_max", health);
}

void TeamStrength::Slide(const Ref<Slider>& gauge, const char* maximum, int sum) {
    constexpr float DELAY = 0.1f, SECONDS = 0.3f;
    gauge->SetMax(static_cast<float>(Tuning(maximum)));
    UtilFunction::SetUI_TextNumber(gauge->GetObject().FindIn<Label>(), sum);
    // The label shows the full sum and only the gauge is capped: 1200 with a maximum of 1000 reads
    // 1200 beside a full gauge.
    float value = std::min(static_cast<float>(sum), gauge->Max());
    if (IsActive())
        StartRoutine(UtilFunction::UnitHPGaugeRoutine(DELAY, SECONDS, gauge, value));
    else
        gauge->SetValue(value);
}
