#pragma once
#include <string>

#include "engine/objects/Component.h"

class Portrait;

enum class SP_AnimationSetupp { Idle, Glad, Angry, Sad, Confused };

/// The face of a living portrait; the kit's `Portrait` has it on its root.
///
///     if (auto face = place->FindIn<ZP_Spine_Emotion_new>()) face->React("glad", 4);
class ZP_Spine_Emotion_new : public Component {
public:
    using Motion = SP_AnimationSetupp;

    /// Of the word by which tables name a face: "glad" …; Idle for any other.
    static Motion MotionOf(std::string_view word);
    bool Has(Motion motion, bool isTalking = false) const;
    void React(std::string_view word, float seconds);  // that face for a while, if it has it

    // These four end a return to the idle face that is still to come.
    void SetFaceMotion(Motion motion);
    void SetFaceMotionAfterIdle(Motion motion, float time);
    void SetFaceTalking(Motion motion);
    void Stop_FaceMotion();
    void SetMotionFace(Motion motion);

    void SpUnit_AniSetting();
    void SpUnit_TalkSetting();
    void UnitMotionSetup(const std::string& track0, const std::string& track1);

    void OnCreate() override;

    Motion sp_animation = Motion::Idle;

protected:
    Ref<Portrait> skeletonanimation;
    Ref<Object> eff_idle, eff_glad, eff_angry, eff_sad, eff_confused;
    std::string Pose_Idle = "Pose_idle";
};
