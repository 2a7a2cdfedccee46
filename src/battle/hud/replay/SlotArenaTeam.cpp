/*
 * Shows the summed health of one team as a bar, a percentage and effects for loss and gain.
 * InitTeamHP must come when the units are already on the field, since the sum at that moment
 * becomes the 100%. From then on OnLateUpdate compares the sum on each frame and starts PlayHP
 * when it has changed.
 */
#include "battle/hud/replay/SlotArenaTeam.h"

#include "battle/field/PlayerManager.h"
#include "engine/base/Format.h"
#include "engine/draw/text/TextMarks.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Slider.h"
#include "framework/components/Wiggle.h"
#include "framework/elements/TimedRoutines.h"
#include "net/Tuning.h"
#include "util/hero/InstantHero.h"

COMPONENT(SlotArenaTeam, Component)
FIELDS(sliderHP, HpText, NameText, plusAni, wiggle) NEEDS(sliderHP, HpText, NameText, plusAni, wiggle);

int SlotArenaTeam::Health() const {
    int sum = 0;
    // Health below zero counts as 0, so it does not lessen the sum of the others.
    for (const Ref<PlayerBase>& unit : PlayerManager::GetAllUnit())
        if (unit->m_bPlayerTeam == m_isAttacker) sum += std::max(unit->m_sInstantHero->GetHP(false), 0);
    return sum;
}

void SlotArenaTeam::InitTeamHP(bool isAttacker, std::string_view name) {
    m_isAttacker = isAttacker;
    MaxHP = CurHP = Health();
    // Marks within a name are escaped, so they appear as plain text.
    NameText->SetText(EscapeMarks(name));
    HpText->SetText("100%");
    sliderHP->SetValue(1);
    wiggle->SetEnabled(false);
}

void SlotArenaTeam::OnLateUpdate() {
    int before = std::exchange(CurHP, Health());
    // A team that began without health has no share to show, and the division would be by zero.
    if (before == CurHP || MaxHP < 1) return;
    auto shareOf = [this](int health) { return static_cast<float>(health) / static_cast<float>(MaxHP); };
    HpText->SetText(Format("{0:0}%", shareOf(CurHP) * 100));
    // A new change replaces the running animation; PlayHP sets both effects anew at its start.
    StopAllRoutines();
    StartRoutine(PlayHP(shareOf(before), shareOf(CurHP)));
}

Routine SlotArenaTeam::PlayHP(float from, float to) {
    constexpr float SECONDS = 0.7f;
    auto shakesFrom = static_cast<float>(Tuning("c_arena_replay_ui_shake_rate"));  // points lost at once
    // With the setting at 10, a fall from 80% to 65% shakes the bar and one to 75% does not. A
    // negative setting turns the shaking off.
    wiggle->SetEnabled(shakesFrom >= 0 && (from - to) * 100 >= shakesFrom);
    plusAni->SetActive(to > from);
    co_await UtilFunction::UnitHPGaugeRoutine(0, SECONDS, sliderHP, to);
    wiggle->SetEnabled(false);
    plusAni->SetActive(false);
}
