/*
 * Passes calls on to one camera, which OnEnable must have found unless the fields name it, since
 * the handlers use it unchecked.
 */
#include "battle/camera/ZP_SkillCamera_Controll.h"

#include "engine/board/BoardCamera.h"
#include "engine/objects/ComponentClass.h"

COMPONENT(ZP_SkillCamera_Controll, Component)
FIELDS(skillCam, baseFOV, layer1, layer2, layer3)
HANDLERS(SetCameraCullMask, cameraMaskSelectLayer1, cameraMaskSelectLayer2, cameraMaskSelectLayer3,
         cameraFOVSetup);

void ZP_SkillCamera_Controll::OnEnable() {
    // A camera that is already set keeps its field of view: baseFOV goes just to one found here.
    if (skillCam) return;
    skillCam = GetObject().Get<BoardCamera>();
    skillCam->SetFieldOfView(baseFOV);
}

void ZP_SkillCamera_Controll::SetCameraCullMask(const std::string& layers) {
    skillCam->SetSeenLayers(layers);
}

void ZP_SkillCamera_Controll::cameraFOVSetup(int degrees) {
    skillCam->SetFieldOfView(static_cast<float>(degrees));
}
