#pragma once
#include <string>

#include "engine/objects/Component.h"

class Portrait;

/// Lets a living portrait breathe and blink, and strike its pose once when asked. On the root of each.
class ZP_Spine_UnitMotion : public Component {
public:
    void UnitMotionIdle();
    void Skill01Animaion();  // and idles again `skill01Time` after the last call
    void ReloadMotionIdle();

    void OnEnable() override { UnitMotionIdle(); }

    Ref<Portrait> skeletonanimation;

protected:
    std::string poseDefault = "Pose_idle", eyeDefault = "Eye_idle", skill01Default = "Skill01";
    float skill01Time = 4;

private:
    void Stop();
};
