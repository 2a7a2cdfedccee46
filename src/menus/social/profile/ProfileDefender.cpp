/*
 * Shows a hero's portrait and colours the glow, effect, particles and background after the hero's
 * element. A hero without base data gives an empty portrait in the first set of colours.
 */
#include "menus/social/profile/ProfileDefender.h"

#include "data/hero/DataHero_HeroBase.h"
#include "engine/motion/Particles.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/effects/GradientEffect.h"
#include "framework/values/TextHelpers.h"
#include "menus/shared/heroes/portrait/HeroPortrait.h"
#include "state/hero/HeroData.h"

using UtilFunction::HexToColor;

COMPONENT(ProfileDefender, Component)
FIELDS(m_Portrait, m_UserInfoGlowBG, m_UserInfoEffect, m_EffectParticle, m_UserInfoBG)
NEEDS(m_Portrait, m_UserInfoGlowBG, m_UserInfoEffect, m_EffectParticle);

void ProfileDefender::Show(const HeroData& hero, bool isInCostume) {
    constexpr struct {
        const char *tint, *particles, *ground;
    } LIGHTS[] = {{"#3f96cd", "#1e2e5c", "#1e2e5c"},  // water, and what has no element
                  {"#d4412e", "#e7c549", "#362534"},
                  {"#3ead5b", "#8efd5f", "#25474a"},
                  {"#cb822b", "#f6cf3d", "#3f3923"},
                  {"#8846eb", "#c07fea", "#3e315a"}};
    // Works on a clone, so taking off the costume leaves the caller's hero as it was.
    Ptr<HeroData> shown = hero.heroBaseData ? hero.Clone() : nullptr;
    if (shown && !isInCostume) shown->HeroCostume = 0;
    m_Portrait->Show(shown);

    int element = shown ? hero.heroBaseData->excelData.elenemt : 0;
    // Elements count from 1 and rows from 0: element 2 takes row 1, while 0 or 6 falls back to row
    // 0.
    auto& light = LIGHTS[element > 0 && element <= std::ssize(LIGHTS) ? element - 1 : 0];
    m_UserInfoGlowBG->SetColor(HexToColor(light.tint));
    // Takes the new tint but keeps the transparency already set on the image.
    m_UserInfoEffect->SetColor(HexToColor(light.tint).WithAlpha(m_UserInfoEffect->GetColor().a));
    m_EffectParticle->SetStartColor(HexToColor(light.particles));
    // Replaces the lower colour only; the upper one is read back and set again.
    if (m_UserInfoBG) m_UserInfoBG->SetColors(m_UserInfoBG->Top(), HexToColor(light.ground));
}
