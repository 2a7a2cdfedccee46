#pragma once
#include "engine/objects/Component.h"

class BoardCamera;

/// What the clips of a cut scene may call on their camera.
class ZP_SkillCamera_Controll : public Component {
public:
    void SetCameraCullMask(const std::string& layers);  // as `Layers::Mask` takes them
    void cameraMaskSelectLayer1() { SetCameraCullMask(layer1); }
    void cameraMaskSelectLayer2() { SetCameraCullMask(layer2); }
    void cameraMaskSelectLayer3() { SetCameraCullMask(layer3); }
    void cameraFOVSetup(int degrees);

    void OnEnable() override;

protected:
    Ref<BoardCamera> skillCam;  // else that of its object
    float baseFOV = 45;
    std::string layer1 = "Default SkillEffect Unit",
                layer2 = "Default TransparentFX SkillEffect Terrain Unit", layer3 = "Nothing";
};
