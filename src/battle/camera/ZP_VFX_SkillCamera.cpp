/*
 * Stages a close shot of one unit: it moves to the unit, sets up the camera and its animator, then
 * shows a background made for the skill or the common one. Backgrounds are made on first use and
 * kept by name, so a later shot shows the same object again. EndSkillCamera hides the camera and
 * the backgrounds.
 */
#include "battle/camera/ZP_VFX_SkillCamera.h"

#include "battle/field/PlayerBase.h"
#include "battle/show/effects/CutSceneBackdrop.h"
#include "data/ResManager.h"
#include "engine/board/BoardCamera.h"
#include "engine/motion/Animator.h"
#include "engine/objects/ComponentClass.h"
#include "framework/elements/Hierarchy.h"

COMPONENT(ZP_VFX_SkillCamera, Component) FIELDS(skillCamera, CameraFOV) NEEDS(skillCamera);

bool ZP_VFX_SkillCamera::SetSkillCamera(const Ref<PlayerBase>& unit, const std::string& animationKey) {
    // Comes before the checks, so a call that returns false also ends the earlier shot, and no old
    // background stays under a new one.
    EndSkillCamera();
    Ptr<AnimatorController> controller = unit ? ResManager::GetResAnimator(animationKey) : nullptr;
    if (!controller) return false;
    // Figures are flat and face any camera: the shot takes the unit's place, but neither its turn nor its
    // side.
    GetObject().SetWorldPosition(unit->GetObject().WorldPosition());
    // In the place of the usual camera: one further up would cover the caption and the skip button.
    if (Ref<BoardCamera> usual = BoardCamera::Showing(*skillCamera->GetBoard()))
        skillCamera->SetDepth(usual->Depth());
    skillCamera->SetFieldOfView(CameraFOV);
    skillCamera->GetObject().Get<Animator>()->SetController(controller);
    skillCamera->GetObject().SetActive(true);

    auto skill = unit->SelectedSkill();
    // The common background serves both a unit with no selected skill and a skill that names none.
    bool hasOwn = skill && !skill->excelData.background_cutscene.empty();
    ShowBackground(hasOwn ? skill->excelData.background_cutscene : "VFX_SkillCamera_BG_Common", *unit);
    return true;
}

void ZP_VFX_SkillCamera::ShowBackground(const std::string& name, PlayerBase& unit) {
    // A reference into the map, so what is made below is stored there. If nothing could be made,
    // the entry stays empty and the next shot tries again.
    Ref<Object>& background = m_lResouceSkillEffectBGManager[name];
    if (!background)
        background = UtilFunction::AddChild(GetObject().Parent(), ResManager::GetResPrefab(name));
    if (!background) return;
    background->SetWorldPosition(GetObject().WorldPosition());
    background->SetActive(true);
    if (auto backdrop = background->Get<CutSceneBackdrop>()) backdrop->Show(unit, *skillCamera);
}

void ZP_VFX_SkillCamera::EndSkillCamera() {
    skillCamera->GetObject().SetActive(false);
    for (auto& [name, background] : m_lResouceSkillEffectBGManager)
        UtilFunction::SetActiveObject(background, false);
}
