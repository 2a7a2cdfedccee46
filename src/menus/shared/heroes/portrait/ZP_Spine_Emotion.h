#pragma once
#include <string>

#include "engine/objects/Component.h"

class Portrait;

/// For portraits that have a track each for body, face and mouth: "Motion_happy", "Face_happy", "Talk_happy".
class ZP_Spine_Emotion : public Component {
public:
    enum class SP_AnimationSetup { Normal, Happy, Sad, Angry, Joke };

    void SpUnit_AniSetting();   // shows the mood
    void SpUnit_TalkSetting();  // speaks once in it
    void UnitMotionSetup(const std::string& track0, const std::string& track1, const std::string& track2);
    void UnitTalkSetup(const std::string& track2);

    void OnCreate() override;

    SP_AnimationSetup sp_animation = SP_AnimationSetup::Normal;

protected:
    Ref<Portrait> skeletonanimation;
};
