/*
 * Carries a unit into its next phase between two turns, when `g_Screen` raises its cue.
 * `TuronOverChangeUnit` looks up the phase, lets either the cut scene or the effect on the field
 * run to its end, and then begins the turn. Both ways call `EnterPhase`, so the choice affects
 * what is shown and not which phase the unit gets. A stage whose change was seen before offers to
 * skip the scene, which sets a flag that the waiting loop reads each frame.
 */
#include "battle/show/PhaseCutScene.h"

#include "battle/ai/UnitSkills.h"
#include "battle/camera/InGameCameraControl.h"
#include "battle/field/GameManager.h"
#include "battle/field/ShowCues.h"
#include "battle/flow/AttackSequence.h"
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

COMPONENT(PhaseCutScene, Component);

namespace {

void EnterPhase(PlayerBase& unit) {
    UnitSetUp::PhaseUnitSkill(unit, unit.m_sInstantHero->m_nChangePhase_index);
}

/// True when it was seen before.
bool NotePhaseSeen() {
    int stage = GameManager::GetInstance()->StageIndex();
    // The old answer is fetched before the save overwrites it, so the first time returns false.
    bool wasSeen = PreLocalStatus::g_SelectStageInfo->checkBossPhaseSkipStageIndex(stage);
    PreLocalStatus::g_SelectStageInfo->SaveBossPhaseSkipStageIndex(stage);
    return wasSeen;
}

}  // namespace

void PhaseCutScene::OnEnable() {
    Listen(g_Screen->TuronOverChangeUnit, &PhaseCutScene::OnChange);
}

void PhaseCutScene::OnChange(Ref<PlayerBase> unit, bool isLightFading, float seconds) {
    // The cue brings the flag before the seconds; `Pause` takes them in the opposite order.
    StartRoutine(TuronOverChangeUnit(unit, {seconds, isLightFading}));
}

Routine PhaseCutScene::TuronOverChangeUnit(Ref<PlayerBase> unit, TurnFlow::Pause pause) {
    Phase phase =
        DataHero_PhaseChangeInfo::Instance()->GetResource(unit->m_sInstantHero->m_nChangePhase_index);
    if (phase) {
        Skill skill = DataHero_SkillBase::Instance()->FindResource(phase->excelData.cutscene_skillid);
        bool isStaged = skill && !skill->excelData.cutscene_efx.empty() &&
                        !skill->excelData.animaiton_cutscene.empty() &&
                        !GameManager::GetInstance()->CheckRaidPhaseSkipStatus();
        if (isStaged)
            co_await ChangeInCutScene(unit, phase, skill);
        else
            co_await ChangeOnItsField(unit, phase);
        if (unit) UnitSkills::DrawPreRaidBossAutoPlayerSkillSlot(*unit);
        co_await Seconds(1);
    }
    // Outside the condition, since the turn must begin even for a unit without a further phase.
    TurnFlow::GetInstance()->BeginTurn(pause);
}

Routine PhaseCutScene::ChangeOnItsField(Ref<PlayerBase> unit, Phase phase) {
    g_Show->SummonSKillEffect(0, phase->excelData.cutscene_skillid_effect, unit->m_sCurHex);
    // Only a change timed for the end of the scene is noted here; an earlier one leaves the record
    // as it was.
    if (phase->excelData.change_prefab_timing >= 1) NotePhaseSeen();
    PlayIfNamed(phase->excelData.cutscene_skillid_effect_sound);
    co_await Seconds(0.5f);
    if (unit) EnterPhase(*unit);
}

Routine PhaseCutScene::ChangeInCutScene(Ref<PlayerBase> unit, Phase phase, Skill skill) {
    co_await Seconds(1);
    // The unit may be gone after the wait. Nothing has been paused or cleared yet, so there is
    // nothing to undo.
    if (!unit) co_return;
    // The skill is selected only to be shown: who skips the scene must have the same battle.
    int selected = std::exchange(unit->m_nSelectSkillID, skill->excelData.id);
    PlayIfNamed(skill->excelData.cutscene_sound);
    Music::Pause(0);
    g_Strike->CutscenceSkillEffect(unit);
    AttackSequence::ClearStageFor(unit, true);
    UtilFunction::PlayHeroIngameVoice(unit->m_sSkillSound);
    InGameCameraControl::GetInstance()->PlayCutScene(unit, skill->excelData.animaiton_cutscene, true, true);
    // Put back before the first wait of the scene, so no other routine meets the borrowed skill.
    unit->m_nSelectSkillID = selected;

    // A timing of 0 changes the unit before `PHASE1` plays; 1 lets it play `PHASE2` first and
    // changes it after the loop.
    bool changesFirst = phase->excelData.change_prefab_timing < 1;
    if (changesFirst) EnterPhase(*unit);
    g_Show->UnitAnimation(unit, changesFirst ? UnitAniType::PHASE1 : UnitAniType::PHASE2, true);
    // `EndChangeUnitCutscene` may have been called with no scene playing, and its flag would end
    // this one at once.
    m_bCallEndChangeUnitCutscene = false;
    if (NotePhaseSeen()) g_Screen->ShowChangeUnitSkipActive(Safe([this] { EndChangeUnitCutscene(); }));
    // The scene ends with whichever comes first, the skip or `cutscene_delay` seconds of game
    // time. What follows the loop is the same for both.
    double end = Clock::GameTime() + double{skill->excelData.cutscene_delay};
    while (!m_bCallEndChangeUnitCutscene && Clock::GameTime() < end) co_await NextFrame();

    g_Screen->ShowChangeUnitSkipActive(nullptr);
    if (!changesFirst) EnterPhase(*unit);
    Sounds::Stop(skill->excelData.cutscene_sound);
    if (!phase->excelData.change_bgm.empty())
        SSSceneManager::Audio_PlayMusic(phase->excelData.change_bgm, true);
    // From here the opening is undone: music, camera and stage return, and the unit goes back to
    // `Idle`.
    Music::Resume(0);
    InGameCameraControl::GetInstance()->PlayCutScene(unit, "", false, true);
    AttackSequence::ClearStageFor(unit, false);
    UnitFigure::Of(*unit).UnitAnimation("Idle", false);
    UnitFigure::Of(*unit).DisableRaidBossCutsceneAniEffect();
}
