#pragma once
#include "engine/objects/Component.h"

class GradientEffect;
class HeroPortrait;
class Image;
class Particles;
struct HeroData;

/// The hero who stands for a player, in the light of its element: the kit's `ProfileDefender`.
class ProfileDefender : public Component {
public:
    void Show(const HeroData& hero, bool isInCostume);

protected:
    Ref<HeroPortrait> m_Portrait;
    Ref<Image> m_UserInfoGlowBG, m_UserInfoEffect;
    Ref<Particles> m_EffectParticle;
    Ref<GradientEffect> m_UserInfoBG;  // optional
};
