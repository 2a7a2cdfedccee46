/*
 * Puts up short tips during a battle and takes them down again. The screen's cue or the choice of
 * a target leads to CheckTutorialStatus, which looks up a row for the stage, hero, round and
 * moment, tests its conditions and passes it to ShowInGameTutorialTip. A tip ends through a tap or
 * the delayed call "Finish", both of which fade it and come to Hide. Which tips were shown, and
 * how many, is kept in GameManager; this part has only its running routines and the pending call.
 */
#include "battle/hud/banners/InGameTutorialTipManager.h"

#include "battle/field/MapCues.h"
#include "battle/field/OverlayManager.h"
#include "battle/flow/BattleParts.h"
#include "battle/flow/ScreenCues.h"
#include "battle/hud/controls/InGameOptionManager.h"
#include "battle/hud/controls/SkillManager.h"
#include "battle/hud/controls/SkillRow.h"
#include "engine/base/Clock.h"
#include "engine/base/Numbers.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/CanvasGroup.h"
#include "framework/elements/TimedRoutines.h"
#include "menus/shared/Typewriter.h"
#include "menus/shared/cells/SlotSkillCard.h"
#include "util/hero/InstantHero.h"

COMPONENT(InGameTutorialTipManager, Component)
FIELDS(uiStoryText, uiStoryMovePanel, uiBtn, EffectObject)
HANDLERS(OnFinishTutorialTip) NEEDS(uiStoryText, uiStoryMovePanel, uiBtn, EffectObject);

using TipMoment = DataQuest_TutorialBE_Tip::Action_State;

// Opponents are skipped, and with no friendly unit on the field the answer is false.
template <class Test>
static bool AnyFriend(Test isSo) {
    return std::ranges::any_of(PlayerManager::GetAllUnit(),
                               [&](auto& unit) { return unit->m_bPlayerTeam && isSo(*unit); });
}

// Each condition is off at its neutral value, and those in use must all hold. With
// BE_check_ally_HP at 50, one ally at 50 or below is enough; at 0 the health of the team isn't
// asked about.
static bool Applies(const InGameTutorialTipManager::Tip& tip, TipMoment moment) {
    auto isHurt = [&](PlayerBase& unit) { return ToInt(unit.GetHPPecent()) <= tip.BE_check_ally_HP; };
    auto hasDebuff = [](PlayerBase& unit) {
        return unit.m_sInstantHero->m_SystemEffects.BuffCount(StructSystemEffect::BuffType::DEBUFF) >= 1;
    };
    if (tip.BE_check_ally_HP > 0 && !AnyFriend(isHurt)) return false;
    if (tip.BE_check_ally_debuff >= 1 && !AnyFriend(hasDebuff)) return false;

    const SkillManager& skills = *SkillManager::GetInstance();
    // Slot 0 is a real slot, so only a negative number means that no slot is asked for. At
    // ChangeSkill the slot must be the selected one, at other moments an enabled one.
    if (int slot = tip.BE_check_my_skillslot_on; slot >= 0)
        if (!(moment == TipMoment::ChangeSkill ? skills.GetSelectSlot(slot) : skills.GetEnableSlot(slot)))
            return false;
    return moment != TipMoment::StartTurn_TargetInRange || OverlayManager::GetTargetInRangeEnable();
}

// The first field in use decides: a hero effect gives no object, then comes a skill card, then an
// object found by name below the option bar. An empty result means that the tip is shown without a
// pointer.
static Ref<Object> TargetOf(const InGameTutorialTipManager::Tip& tip) {
    if (tip.BE_hero_effect >= 0) return {};
    if (tip.BE_skillslot_effect >= 0) {
        Ref<SlotSkillCard> card =
            SkillManager::GetInstance()->parentSkillList->CardOf(tip.BE_skillslot_effect);
        return card ? &card->GetObject() : nullptr;
    }
    if (tip.BE_other_effect.empty()) return {};
    return InGameOptionManager::GetInstance()->GetObject().Find(tip.BE_other_effect);
}

void InGameTutorialTipManager::OnEnable() {
    Listen(g_Screen->CheckTutorialStatus, &InGameTutorialTipManager::CheckTutorialStatus);
    Listen(g_Screen->HideTutorialToolTip, &InGameTutorialTipManager::Hide);
    Listen(g_Screen->SetObjectActive, &InGameTutorialTipManager::OnHudShown);
    Listen(g_Map->TargetChosen, &InGameTutorialTipManager::OnTargetChosen);
}

void InGameTutorialTipManager::OnTargetChosen(Ref<PlayerBase> unit) {
    CheckTutorialStatus(unit, static_cast<int>(TipMoment::Select_Target));
}

// The unit must not be null. Opponents and units that play automatically get no tips.
void InGameTutorialTipManager::CheckTutorialStatus(Ref<PlayerBase> sSelectUnit, int nType) {
    const GameManager& game = *GameManager::GetInstance();
    if (!sSelectUnit->m_bPlayerTeam || sSelectUnit->GetAutoState() || game.m_mIngameTutorialTipNoCheck)
        return;
    // The number of tips shown so far is part of the key, so the same moment can find a different
    // row after each new tip.
    auto tip = DataQuest_TutorialBE_Tip::Instance()->GetStageTutorialTip(
        game.StageIndex(), sSelectUnit->HeroID(), game.m_nCurrentRoundStage, nType,
        game.TutorialTooltip_Show_Count);
    if (tip && !game.m_mIngameTutorialCompleteIndex.contains(tip->excelData.BE_tuto_index) &&
        Applies(tip->excelData, static_cast<TipMoment>(nType)))
        ShowInGameTutorialTip(tip->excelData);
}

void InGameTutorialTipManager::ShowInGameTutorialTip(const Tip& tip) {
    GameManager& game = *GameManager::GetInstance();
    // `second` is true only for an index that was not yet in the set, so showing a tip again
    // doesn't raise the count.
    if (game.m_mIngameTutorialCompleteIndex.insert(tip.BE_tuto_index).second)
        game.TutorialTooltip_Show_Count++;
    // This must come before the rest: it stops the fade and the "Finish" call of an earlier tip,
    // which would otherwise close the new one, and it also switches the hero image mode off that
    // the next line switches on.
    Hide();
    SkillManager::GetInstance()->EnableSkillBtnOnlyHeroImage(true);
    uiBtn->SetActive(true);
    // An earlier fade may have left the panel transparent.
    uiStoryMovePanel->SetAlpha(1);
    uiStoryMovePanel->GetObject().SetActive(true);
    uiStoryText->Say(tip.BE_desc_text);

    // Delays run in game time, so they are stretched by the speed: at a scale of 2 a delay of 3
    // becomes 6, which passes in 3 real seconds.
    float second = Clock::TimeScale();  // it is read at the same pace at any speed
    StartRoutine(
        UtilFunction::ActiveRoutine(static_cast<float>(tip.BE_pop_click_delay) * second, false, uiBtn));
    CallLater("Finish", tip.BE_pop_waiting_time * second, Safe([this] { OnFinishTutorialTip(); }));
    if (Ref<Object> target = TargetOf(tip)) StartRoutine(PointAt(target));
}

Routine InGameTutorialTipManager::PointAt(Ref<Object> target) {
    co_await EndOfFrame();  // it has its place then
    // The target may have gone while this waited for the end of the frame.
    if (!target) co_return;
    EffectObject->SetWorldPosition(target->ToWorld() * glm::vec4(target->LocalRect().Center(), 0, 1));
    EffectObject->SetActive(true);
}

// Reached by a tap or by the timer. Cancelling the call keeps a tip that was tapped away early
// from being finished a second time.
void InGameTutorialTipManager::OnFinishTutorialTip() {
    CancelCall("Finish");
    EffectObject->SetActive(false);
    uiBtn->SetActive(false);
    StartRoutine(FadeAway());
}

Routine InGameTutorialTipManager::FadeAway() {
    co_await UtilFunction::FadeOutRoutine(0, 0.3f * Clock::TimeScale(), uiStoryMovePanel);
    // Hide stops all routines, this one included, so nothing that still has to run may follow it.
    Hide();
}

// Only hiding matters here: a tip closed with the HUD stays marked as shown and doesn't come back
// with it.
void InGameTutorialTipManager::OnHudShown(bool isShown) {
    if (!isShown) Hide();
}

// Also runs when no tip is up, so each step has to be harmless then. It gives the skill buttons
// back their usual look, whichever way the tip ended.
void InGameTutorialTipManager::Hide() {
    CancelCall("Finish");
    StopAllRoutines();
    uiStoryMovePanel->GetObject().SetActive(false);
    EffectObject->SetActive(false);
    uiBtn->SetActive(false);
    SkillManager::GetInstance()->EnableSkillBtnOnlyHeroImage(false);
}
