#pragma once
#include "engine/objects/Component.h"

class Graphic;
class Label;
class NewHeroCard;
class Sound;

enum class _tagGACHA_ANI_STATUS { NONE, GACHA_START, GACHA_RARE, GACHA_RARE_FINISH, GACHA_RESULT };

/// The summoning of one hero, the kit's `HeroReveal`: the circle wakes, its light climbs to the colour of the
/// stars and waits, it bursts, and the hero stands there. Each phase has parts that move when they are shown.
class UIFX_Gacha_AnimControl : public Component {
public:
    void SetRarity(int eGrade);  // begins anew, and runs up to GACHA_RARE
    void SkipAnimation();        // from there to the result
    _tagGACHA_ANI_STATUS GetGachaAniStatus() const { return m_phase; }
    float GetAnimationLength() const;  // seconds of this phase, when nothing holds it

    Ref<NewHeroCard> m_Card;

protected:
    Ref<Object> m_Circle, m_Omen, m_Burst;
    Ref<Object> m_Surge;                 // with each step of the light
    Ref<Object> m_Hint;                  // that a touch is waited for
    std::vector<Ref<Graphic>> m_Lights;  // take the colour of the stars
    Ref<Label> m_BalloonDesc;

private:
    void Enter(_tagGACHA_ANI_STATUS phase);
    void ShowOmen(int omen);
    void SetLight(int omen);
    Routine Run(_tagGACHA_ANI_STATUS phase, _tagGACHA_ANI_STATUS next);
    Routine RareMagicCircle();

    _tagGACHA_ANI_STATUS m_phase = _tagGACHA_ANI_STATUS::NONE;
    int GachaRare = 5;
    Ptr<Sound> m_sound;
};
