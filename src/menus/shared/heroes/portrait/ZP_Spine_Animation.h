#pragma once
#include <string>

#include "engine/objects/Component.h"

class Portrait;

/// Moves a character of a mini-game, on one track.
class ZP_Spine_Animation : public Component {
public:
    /// `track0` loops once the present motion has ended; `track1` plays now, once, in place of everything.
    void UnitMotionSetup(const std::string& track0, const std::string& track1);
    void SpUnit_AniSetting(const std::string& str1, const std::string& str2) { UnitMotionSetup(str1, str2); }

    void OnCreate() override;

protected:
    Ref<Portrait> skeletonanimation;
    std::string motion_Idle = "Idle";
};
