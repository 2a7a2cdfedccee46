#pragma once
#include "engine/base/OrderedMap.h"
#include "engine/objects/Component.h"

class BoardCamera;
class PlayerBase;

/// The second camera, which shows a skill from close by. Its object goes to the unit; an animator of the
/// skill's moves the camera below it.
class ZP_VFX_SkillCamera : public Component {
public:
    /// False, and nothing is shown, when there is no such animator.
    bool SetSkillCamera(const Ref<PlayerBase>& unit, const std::string& animationKey);
    void EndSkillCamera();

protected:
    Ref<BoardCamera> skillCamera;  // with an `Animator`; hidden until it is needed
    float CameraFOV = 45;

private:
    void ShowBackground(const std::string& name, PlayerBase& unit);

    OrderedMap<std::string, Ref<Object>> m_lResouceSkillEffectBGManager;  // all that were shown, by template
};
