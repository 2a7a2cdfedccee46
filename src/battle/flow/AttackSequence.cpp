/*
 * Plays one attack as a single chain of waits: cut scene or camera aim, swing, landing with push
 * and damage, then a counter-strike if one was announced, and last the hand-over to `TurnFlow`.
 * Two cues feed it: one starts the chain, the other merely notes the counterer in `m_counterer`,
 * which the chain reads once the damage is resolved. Attack, counter and pincer each get a
 * `Strike` of their own; the first two share `Land`. Pincer partners run in routines beside the
 * chain, which does not wait for them, and they go through neither `Push` nor `Resolve`.
 */
#include "battle/flow/AttackSequence.h"

#include "battle/camera/BattleView.h"
#include "battle/camera/ZP_CameraShakePresets.h"
#include "battle/field/FlowCues.h"
#include "battle/field/HudCues.h"
#include "battle/field/OverlayManager.h"
#include "battle/field/ShowCues.h"
#include "battle/field/map/MapTargets.h"
#include "battle/flow/BattleOptions.h"
#include "battle/flow/BattleParts.h"
#include "battle/flow/ScreenCues.h"
#include "battle/flow/TurnFlow.h"
#include "battle/rules/attack/Attack.h"
#include "battle/rules/attack/Knockback.h"
#include "battle/rules/attack/Pincer.h"
#include "battle/show/Strike.h"
#include "battle/show/StrikeCues.h"
#include "battle/show/UnitFigure.h"
#include "battle/teams/Monsters.h"
#include "data/ResManagerMessage.h"
#include "engine/base/Clock.h"
#include "engine/objects/ComponentClass.h"
#include "engine/sound/Music.h"
#include "framework/AudioController.h"
#include "util/hero/HeroVoice.h"
#include "util/hero/InstantHero.h"

COMPONENT(AttackSequence, Component);

namespace {

constexpr float AFTER_TEXTS = 0.4f;  // seconds in which the last text of a blow can be read

glm::vec3 BodyOf(const PlayerBase& unit) {
    return unit.GetFixedPos(DataHero_SkillBase::SkillEffectNodeType::BODY);
}

bool Lives(const Ref<PlayerBase>& unit) {
    return unit && !unit->bDead;
}

// Moves the units by the rules first and lets the figures catch up: the old places are noted,
// `Knockback` runs for each shaken unit, then each figure slides from where it stood. A counter
// that does no harm pushes nobody.
void Push(const Strike& strike) {
    if (!strike.attacker || (strike.kind == Strike::COUNTER && !strike.Harms())) return;
    std::vector<std::pair<Ref<PlayerBase>, glm::vec3>> places;
    // Taken before any knockback, because afterwards the starting points of the slides would be
    // lost. All units are noted, not just the shaken ones.
    for (const Ref<PlayerBase>& unit : PlayerManager::GetAllUnit())
        places.emplace_back(unit, unit->GetObject().WorldPosition());
    int index = 0;
    for (const Ref<PlayerBase>& unit : strike.Shaken()) {
        if (unit)
            Knockback::KnockbackSkill(*strike.attacker, *unit, strike.skill->eSkillPosType,
                                      strike.skill->excelData.pos_function_distance, index);
        // Counts empty entries too, so that the index a unit passes to `KnockbackSkill` stays its
        // position in `Shaken()`.
        index++;
    }
    for (auto& [unit, place] : places) UnitFigure::Of(*unit).SlideFrom(place);
}

// Puts the unit's effects and facing back after its blow. A unit that is gone or has died in the
// meantime is left alone, so callers need not check.
void EndSwing(const Ref<PlayerBase>& unit) {
    if (!Lives(unit)) return;
    g_Show->InitMyAttackSkillEffect(unit);
    UnitFigure::Of(*unit).CorrectionPlayerRotation(false);
}

}  // namespace

Ref<AttackSequence> AttackSequence::GetInstance() {
    return BesideUnits<AttackSequence>();
}

void AttackSequence::OnEnable() {
    Listen(g_Flow->RunAttackAnimation, &AttackSequence::OnAttack);
    Listen(g_Flow->RevengeAttackAnimation, &AttackSequence::OnCounterAttack);
}

void AttackSequence::OnAttack(bool bPlayCutScene) {
    m_playing = StartRoutine(RunAttackAnimation(bPlayCutScene));
}

// Plays nothing yet. `RunAttackAnimation` strikes back with this unit after its own blow has
// landed, and `Land` lengthens the pause because of it.
void AttackSequence::OnCounterAttack(Ref<PlayerBase> counterer, Ref<PlayerBase>, float) {
    m_counterer = counterer;
}

Routine AttackSequence::RunAttackAnimation(bool bPlayCutScene) {
    PlayerManager& units = *PlayerManager::GetInstance();
    // Copied at the start, because `RevengeAttackAnimation` swaps the two units in the
    // `PlayerManager`, and the end of this routine still needs the first attacker.
    Ref<PlayerBase> attacker = units.m_sAttackPlayer, target = units.m_sDefenderPlayer;
    auto strike = New<Strike>(Strike::ATTACK, attacker, target);
    units.m_bRevengeAttackState = false;
    // Left over from an earlier attack, it would make `Land` and the end of this routine see a
    // counter that nobody announced.
    m_counterer = nullptr;
    OverlayManager::ClearAllOverlay();

    if (bPlayCutScene)
        co_await PlayCutScene(strike);
    else if (BattleView::IsFollowingWalk())
        co_await Seconds(0.5f);
    g_Show->HighlightUnit(true);
    // After a cut scene `AimAttack` is not called at all; otherwise it aims the camera and its
    // result is the time to wait.
    co_await Seconds(
        bPlayCutScene ? 0 : BattleView::AimAttack(*attacker, target, strike->skill->excelData.camera_zoom));

    if (strike->look && !strike->look->excelData.VFX_my_sound_cast.empty())
        AudioController::PlayEffect(strike->look->excelData.VFX_my_sound_cast);
    if (strike->Harms() && target) {
        for (const Ref<PlayerBase>& partner : Pincer::GetPincerUnit(*attacker, *target)) {
            // Partners join with slot 0, whatever they had selected before. The slot is set here,
            // ahead of the delay in `PincerAnimation`.
            partner->setSkillSlot(0);
            StartRoutine(PincerAnimation(partner, target));
        }
    }
    co_await Strike::Swing(strike, this);
    BattleView::Shake(ZP_CameraShakePresets::SlashSide_Small);
    // An attack without a target is recorded on the attacker's own hex.
    g_Flow->AddActionData_Skill(attacker, attacker->getSkillSlot(attacker->m_nSelectSkillID),
                                (target ? target : attacker)->m_sCurHex);
    co_await Land(strike);

    if (m_counterer) co_await RevengeAttackAnimation(m_counterer, attacker);
    if (Lives(attacker)) g_Show->InitMyAttackSkillEffect(attacker);
    // Comes after the counter, since that may have killed the attacker; `TurnOver` is told whether
    // he is gone.
    TurnFlow::GetInstance()->TurnOver(!Lives(attacker));
}

// Pausing the music and clearing the stage are both undone after the wait of `cutscene_delay`, so
// a routine stopped in between leaves the music paused and the other units hidden.
Routine AttackSequence::PlayCutScene(Ptr<Strike> strike) {
    const auto& skill = strike->skill->excelData;
    PlayerBase& unit = *strike->attacker;
    if (!skill.cutscene_sound.empty()) AudioController::PlayEffect(skill.cutscene_sound);
    Music::Pause(0);
    if (!skill.cutscene_efx.empty()) g_Strike->CutscenceSkillEffect(&unit);
    ClearStageFor(&unit, true);
    g_Show->UnitAnimation(&unit, UnitAniType::SKILL1, true);
    UtilFunction::PlayHeroIngameVoice(unit.m_sSkillSound);
    BattleView::BeginCutScene(unit, skill.animaiton_cutscene, strike->target);
    co_await Seconds(skill.cutscene_delay);

    BattleView::EndCutScene(unit);
    ClearStageFor(&unit, false);
    Music::Resume(0);
}

/// From the moment at which the swing ends. Push and damage come in the order of their delays, the push
/// first on a tie.
Routine AttackSequence::Land(Ptr<Strike> strike) {
    if (strike->Shoots()) co_await Strike::Shoot(strike, this);
    strike->ShowImpact(*this);

    const UnitSkillData& times = strike->times;
    bool pushes = !times.lVFX_tg_motion_delay.empty() &&
                  strike->skill->eSkillPosType != DataHero_SkillBase::SkillPosType::None;
    float damageAt = times.nVFX_tg_text_delay;
    // Without a push this equals `damageAt`, so neither of the extra waits below applies.
    float pushAt = pushes ? times.lVFX_tg_motion_delay.back() : damageAt;
    // With a push at 0.3 and damage at 0.5 it waits 0.3, pushes, waits 0.2 and resolves. With the
    // push at 0.8 it waits 0.5, resolves, waits 0.3 and pushes.
    co_await Seconds(std::min(pushAt, damageAt));
    if (pushes && pushAt <= damageAt) Push(*strike);
    if (pushAt < damageAt) co_await Seconds(damageAt - pushAt);

    float texts = Resolve(*strike);
    // Read after `Resolve`, so that a counter announced while the damage is dealt still counts.
    // The kind is checked because `m_counterer` is still set while the counter itself lands.
    bool isAnswered = strike->kind == Strike::ATTACK && m_counterer;
    float rest = isAnswered ? texts + 1 : std::max(times.nVFX_turnend_delay, texts + AFTER_TEXTS);
    if (pushAt > damageAt) {
        co_await Seconds(pushAt - damageAt);
        Push(*strike);
        // The late push uses up part of the pause, so the total stays the same: a rest of 1.4 with
        // a push 0.3 after the damage leaves 1.1.
        rest -= pushAt - damageAt;
    }
    co_await Seconds(rest);
}

/// The seconds that its texts take.
float AttackSequence::Resolve(const Strike& strike) {
    // Asked first, so a counter is resolved as a counter whatever the type of its skill. A summon
    // deals no damage here and gets a fixed time instead of one taken from its texts.
    if (strike.kind == Strike::COUNTER)
        return Attack::RevengeSkillDamageAndBuffAnimation(*strike.attacker, *strike.target).nTextDelayTime;
    if (strike.skill->eSkillType != PlayerBase::SkillType::Summon)
        return Attack::SkillDamageAndBuffAnimation().nTextDelayTime;
    Monsters::CreateSummonMonster(*strike.attacker, *strike.skill);
    return 1.5f;
}

Routine AttackSequence::RevengeAttackAnimation(Ref<PlayerBase> counterer, Ref<PlayerBase> attacker) {
    constexpr int COUNTER_ATTACK = 100301;
    // Deaths from the first blow have to be settled before the checks below decide whether both
    // units can still fight.
    co_await TurnFlow::DeathsComplete();
    if (!Lives(counterer) || !Lives(attacker) || GameManager::GetInstance()->m_bGameOver) co_return;
    counterer->setSkillSlot(0);
    if (!counterer->SelectedSkill()) co_return;

    PlayerManager& units = *PlayerManager::GetInstance();
    // The roles are swapped for the rules and the display. `m_bRevengeAttackState` stays set after
    // this routine; the next `RunAttackAnimation` clears it.
    units.m_sAttackPlayer = counterer;
    units.m_sDefenderPlayer = attacker;
    units.m_bRevengeAttackState = true;
    g_Show->InitMyAttackSkillEffect(attacker);
    g_Hud->drawIngameText(0, BodyOf(*counterer), ResManagerMessage::GetMsg(COUNTER_ATTACK), TextType::BUFF,
                          "");
    MapTargets::RevengeDrawAttackTargetHex(counterer, attacker);

    auto strike = New<Strike>(Strike::COUNTER, counterer, attacker);
    co_await Strike::Swing(strike, this);
    co_await Land(strike);
    EndSwing(counterer);
}

Routine AttackSequence::PincerAnimation(Ref<PlayerBase> partner, Ref<PlayerBase> target) {
    constexpr int JOINS_IN = 100316, PINCER_RUNES = 14;
    co_await Seconds(GameManager::GetInstance()->m_nPincerAniDelay);
    // Checked after the delay, in which the partner may have died. The target only has to exist;
    // it may be dead already.
    if (!Lives(partner) || !target) co_return;
    partner->SetPincerState(true, target);
    bool byRunes = partner->m_sInstantHero->GetEquipRuneSet(PINCER_RUNES);
    g_Hud->drawIngameText(0, BodyOf(*partner) + glm::vec3(0, 0, 0.5f), ResManagerMessage::GetMsg(JOINS_IN),
                          byRunes ? TextType::PLAYSKILL : TextType::BUFF, byRunes ? "i_rune_text_14" : "");

    auto strike = New<Strike>(Strike::PINCER, partner, target);
    co_await Strike::Swing(strike, this);
    if (strike->Shoots()) {
        co_await Seconds(0.2f);
        co_await Strike::Shoot(strike, this);
        co_await Seconds(0.8f);
    } else {
        strike->ShowImpact(*this);
        // With a text delay of 0.5 and a turn-end delay of 0.3 this waits 0.9, as `AFTER_TEXTS` is
        // the least that follows the text.
        co_await Seconds(strike->times.nVFX_tg_text_delay +
                         std::max(strike->times.nVFX_turnend_delay, AFTER_TEXTS));
    }
    // A partner that is busy with another action by now keeps its effects and facing.
    if (partner && partner->m_sAct == ACT::IDLE) EndSwing(partner);
}

void AttackSequence::ClearStageFor(const Ref<PlayerBase>& unit, bool isCleared) {
    g_Screen->SetObjectActive(!isCleared);
    g_Screen->ShowUnitOverlay(!isCleared);
    ShowHexMarks(!isCleared);
    ShowPlayer(unit, !isCleared);
    isCleared ? g_Screen->HideTextOverlay() : g_Screen->UpdateExceptTargetAllUnitBuffIcon(unit);
}

void AttackSequence::ShowPlayer(const Ref<PlayerBase>& sAttacker, bool bShow) {
    for (const Ref<PlayerBase>& unit : PlayerManager::GetInstance()->UnitsAndTowers())
        if (unit != sAttacker) unit->GetObject().SetActive(bShow);
}

Routine AttackSequence::HitTimeDelay(float nDelay) {
    // The old scale is not saved: `UpdateGameSpeed` works it out again from the mode and the
    // chosen speed.
    Clock::SetTimeScale(0.3f);
    co_await Seconds(nDelay);
    BattleOptions::UpdateGameSpeed();
}
