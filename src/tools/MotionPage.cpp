/*
 * Passes what the page's buttons and events ask for on to animators, particles and numbers, and
 * keeps count of the blows.
 */
#include "tools/MotionPage.h"

#include "engine/objects/ComponentClass.h"

COMPONENT(MotionPage, Component)
FIELDS(m_Portrait, m_Left, m_Right, m_Sparks, m_Lights, m_Ground, m_Damage, m_Coins)
HANDLERS(OnFace, OnUnit, OnFall, OnBlow, OnLightsEnded)
NEEDS(m_Portrait, m_Left, m_Right, m_Sparks, m_Lights, m_Ground, m_Damage, m_Coins);
COMPONENT(MotionPageUnit, Component) FIELDS(blow) HANDLERS(event_startattack);

void MotionPage::OnFace(const std::string& animation) {
    m_Portrait->Set(1, animation, true);
}

void MotionPage::OnUnit(const std::string& trigger) {
    m_Left->SetTrigger(trigger);
}

void MotionPage::OnFall() {
    // The flag is turned over, so the same handler lets the unit fall and get up again.
    m_Right->SetBool("boolDie", !m_Right->GetBool("boolDie"));
}

void MotionPage::OnBlow() {
    m_Right->SetTrigger("triggerDamage");
    // The sum of all blows so far: the third one shows 3 × 1,250 = 3,750.
    m_Damage->UpdateValue(++m_blows * 1'250);
    m_Coins->SetAnimationText(0, 60);
    // The sparks may still be asleep at the first blow, so they are woken before they are rewound.
    m_Sparks->GetObject().SetActive(true);
    m_Sparks->Rewind();
    m_Ground->Shake({.magnitude = 6, .roughness = 20, .fadeOut = 0.3f, .move = {1, 1, 0}, .turn = {0, 0, 0}});
}

void MotionPage::OnLightsEnded() {
    CallLater("lights", 1, Safe([this] { m_Lights->Rewind(); }));
}
