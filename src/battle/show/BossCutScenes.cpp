/*
 * Plays the entrance of a raid boss and the change of phase between two turns, each started by a
 * cue of `g_Screen`. Both scenes go through `OpenScene`, `Watch` and `CloseScene` in that order,
 * because the last undoes what the first did to music, stage and camera. A change without a staged
 * skill happens on the unit's field instead. The entrance ends by telling `BattleLoading`, the
 * change by beginning the next turn. What was seen is kept by stage index and decides whether a
 * skip is offered.
 */
#include "battle/show/BossCutScenes.h"

#include "battle/ai/UnitSkills.h"
#include "battle/camera/InGameCamera.h"
#include "battle/camera/InGameCameraControl.h"
#include "battle/field/GameManager.h"
#include "battle/field/ShowCues.h"
#include "battle/flow/AttackSequence.h"
#include "battle/flow/BattleLoading.h"
#include "battle/flow/InGameManager.h"
#include "battle/flow/ScreenCues.h"
#include "battle/rules/UnitSetUp.h"
#include "battle/show/StrikeCues.h"
#include "battle/show/UnitFigure.h"
#include "engine/base/Clock.h"
#include "engine/objects/ComponentClass.h"
#include "engine/sound/Music.h"
#include "engine/sound/Sounds.h"
#include "framework/scenes/SSSceneManager.h"
#include "state/stage/PreLocalStatus.h"
#include "util/hero/HeroVoice.h"
#include "util/hero/InstantHero.h"

COMPONENT(BossCutScenes, Component);

namespace {

void EnterPhase(PlayerBase& unit) {
    UnitSetUp::PhaseUnitSkill(unit, unit.m_sInstantHero->m_nChangePhase_index);
}

/// True when it was seen before.
bool NotePhaseSeen() {
    int stage = GameManager::GetInstance()->StageIndex();
    // Asked before it is saved; the other way round, a first viewing would already count as seen.
    bool wasSeen = PreLocalStatus::g_SelectStageInfo->checkBossPhaseSkipStageIndex(stage);
    PreLocalStatus::g_SelectStageInfo->SaveBossPhaseSkipStageIndex(stage);
    return wasSeen;
}

using StagedSkill = Ptr<const DataHero_SkillBase::groupData>;

// A scene needs both an effect and an animation; a missing skill counts as not staged.
bool IsStaged(const StagedSkill& skill) {
    return skill && !skill->excelData.cutscene_efx.empty() && !skill->excelData.animaiton_cutscene.empty();
}

void OpenScene(const Ref<PlayerBase>& unit, const StagedSkill& skill, bool darkensLand, float timeScale) {
    // The skill is selected only to be shown: who does without the scene must have the same battle.
    int selected = std::exchange(unit->m_nSelectSkillID, skill->excelData.id);
    PlayIfNamed(skill->excelData.cutscene_sound);
    Music::Pause(0);
    g_Strike->CutscenceSkillEffect(unit);
    AttackSequence::ClearStageFor(unit, true);
    UtilFunction::PlayHeroIngameVoice(unit->m_sSkillSound);
    InGameCameraControl::GetInstance()->PlayCutScene(unit, skill->excelData.animaiton_cutscene, true,
                                                     darkensLand, timeScale);
    // Whatever has to see the scene's skill as the selected one must be called above this line.
    unit->m_nSelectSkillID = selected;
}

void CloseScene(const Ref<PlayerBase>& unit, const StagedSkill& skill) {
    Sounds::Stop(skill->excelData.cutscene_sound);
    Music::Resume(0);
    // The empty animation with `false` is the counterpart of the call in `OpenScene`.
    InGameCameraControl::GetInstance()->PlayCutScene(unit, "", false, true);
    AttackSequence::ClearStageFor(unit, false);
    UnitFigure::Of(*unit).UnitAnimation("Idle", false);
    UnitFigure::Of(*unit).DisableRaidBossCutsceneAniEffect();
}

}  // namespace

void BossCutScenes::OnEnable() {
    Listen(g_Screen->BossRaidIntroCutscene, &BossCutScenes::OnIntro);
    Listen(g_Screen->TuronOverChangeUnit, &BossCutScenes::OnChange);
}

void BossCutScenes::OnIntro(Ref<PlayerBase> boss, int skillID) {
    Skill skill = DataHero_SkillBase::Instance()->FindResource(skillID);
    if (IsStaged(skill)) StartRoutine(BossRaidIntroCutscene(boss, skill));
}

Routine BossCutScenes::BossRaidIntroCutscene(Ref<PlayerBase> boss, Skill skill) {
    InGameManager::Instance()->EnableBlackBG(true);
    co_await Seconds(DARK_BEFORE_INTRO);
    InGameManager::Instance()->EnableBlackBG(false);
    OpenScene(boss, skill, false, 1);
    UnitFigure::Of(*boss).PlayEntrance();
    int stage = GameManager::GetInstance()->StageIndex();
    bool wasSeen = PreLocalStatus::g_SelectStageInfo->checkBossIntroSkipStageIndex(stage);
    PreLocalStatus::g_SelectStageInfo->SaveBossIntroSkipStageIndex(stage);
    // `wasSeen` was read before the save, so the first entrance on a stage has no skip.
    co_await Watch(skill, wasSeen);

    InGameCamera::GetInstance()->ChangeChapter();
    CloseScene(boss, skill);
    BattleLoading::GetInstance()->EndIntroCutscene();
}

void BossCutScenes::OnChange(Ref<PlayerBase> unit, bool isLightFading, float seconds) {
    StartRoutine(TuronOverChangeUnit(unit, {seconds, isLightFading}));
}

// Each way through ends in `BeginTurn`, also when there is no phase to change to; otherwise the
// battle would wait for its next turn. The extra second is spent only after a change. The unit is
// asked for again because it may be gone after the waits.
Routine BossCutScenes::TuronOverChangeUnit(Ref<PlayerBase> unit, TurnFlow::Pause pause) {
    Phase phase =
        DataHero_PhaseChangeInfo::Instance()->GetResource(unit->m_sInstantHero->m_nChangePhase_index);
    if (phase) {
        Skill skill = DataHero_SkillBase::Instance()->FindResource(phase->excelData.cutscene_skillid);
        if (IsStaged(skill) && !GameManager::GetInstance()->CheckRaidPhaseSkipStatus())
            co_await ChangeInCutScene(unit, phase, skill);
        else
            co_await ChangeOnItsField(unit, phase);
        if (unit) UnitSkills::DrawPreRaidBossAutoPlayerSkillSlot(*unit);
        co_await Seconds(1);
    }
    TurnFlow::GetInstance()->BeginTurn(pause);
}

Routine BossCutScenes::ChangeOnItsField(Ref<PlayerBase> unit, Phase phase) {
    g_Show->SummonSKillEffect(0, phase->excelData.cutscene_skillid_effect, unit->m_sCurHex);
    // A phase timed to change at the end of its scene is noted as seen even though only the effect
    // was shown.
    if (phase->excelData.change_prefab_timing >= 1) NotePhaseSeen();
    PlayIfNamed(phase->excelData.cutscene_skillid_effect_sound);
    co_await Seconds(0.5f);
    if (unit) EnterPhase(*unit);
}

Routine BossCutScenes::ChangeInCutScene(Ref<PlayerBase> unit, Phase phase, Skill skill) {
    co_await Seconds(1);
    // Leaves only this routine: the caller goes on and still begins the turn.
    if (!unit) co_return;
    OpenScene(unit, skill, true, 0);
    // With a timing of 0 the unit enters its phase first and plays `PHASE1` in its new state. With
    // 1 it plays `PHASE2` as it was, and enters the phase once the scene is over or skipped.
    bool changesFirst = phase->excelData.change_prefab_timing < 1;
    if (changesFirst) EnterPhase(*unit);
    g_Show->UnitAnimation(unit, changesFirst ? UnitAniType::PHASE1 : UnitAniType::PHASE2, true);
    // The argument is evaluated before the watching starts, so the scene is saved as seen even if
    // the player skips it.
    co_await Watch(skill, NotePhaseSeen());

    if (!changesFirst) EnterPhase(*unit);
    // The new music is set before `CloseScene` resumes the paused music.
    if (!phase->excelData.change_bgm.empty())
        SSSceneManager::Audio_PlayMusic(phase->excelData.change_bgm, true);
    CloseScene(unit, skill);
}

Routine BossCutScenes::Watch(Skill skill, bool maySkip) {
    // Cleared first, or a skip of the previous scene would end this one at once.
    m_isSkipped = false;
    if (maySkip) g_Screen->ShowChangeUnitSkipActive(Safe([this] { m_isSkipped = true; }));
    // Measured in game time from here: a `cutscene_delay` of 3 ends the scene at the first frame 3
    // seconds on, and 0 ends it without waiting a frame.
    double end = Clock::GameTime() + double{skill->excelData.cutscene_delay};
    while (!m_isSkipped && Clock::GameTime() < end) co_await NextFrame();
    // Reached after a skip as well as after the full time, so the offer does not outlast the
    // scene.
    g_Screen->ShowChangeUnitSkipActive(nullptr);
}
