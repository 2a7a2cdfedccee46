/*
 * Throws snowballs at a boss for show. The game copies a ball from its template at one of two
 * hands and aims it near the boss; the ball then flies its own arc frame by frame, bursts when it
 * comes down within the boss's radius, and makes the boss flinch. The damage arrives with the
 * throw and is only displayed, so nothing here decides it.
 */
#include "menus/events/minigames/snow/SnowToy.h"

#include <cmath>
#include <numbers>

#include "engine/base/Clock.h"
#include "engine/base/Format.h"
#include "engine/base/Random.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "framework/AudioController.h"
#include "framework/elements/Hierarchy.h"
#include "framework/elements/TimedRoutines.h"
#include "framework/elements/UiElements.h"

COMPONENT(ZP_Event_Snow_UnitControll, Component) FIELDS(m_Picture, m_radius) NEEDS(m_Picture);
COMPONENT(ZP_Event_Snow_Ball, Component)
FIELDS(graphicObj, destroyVFX, m_Damage, m_CriticalDamage) NEEDS(graphicObj, destroyVFX);
COMPONENT(ZP_Event_Snow_Game, Component)
FIELDS(snowBall, firePositionL, firePositionR, targetObj)
HANDLERS(SnowFireLeft, SnowFireRight) NEEDS(snowBall, firePositionL, firePositionR, targetObj);

static constexpr glm::vec2 SNOW_GRAVITY{0, -2400};

void ZP_Event_Snow_UnitControll::ShowBoss(int element) {
    constexpr int ELEMENTS = 5, LOOKS = 2;
    // Each element has two looks, five numbers apart: element 3 gives SnowBoss_3 or SnowBoss_8.
    m_Picture->SetSprite(Format("SnowBoss_{0}", element + ELEMENTS * Random::Range(0, LOOKS)));
    UtilFunction::SetUITween_ResetPlay(&GetObject());
}

bool ZP_Event_Snow_UnitControll::IsHitAt(glm::vec2 place) const {
    return glm::distance(place, glm::vec2(GetObject().Position())) <= m_radius;
}

void ZP_Event_Snow_UnitControll::GetDamage(float inX) {
    constexpr float MOTION_RESET = 0.3f, SHARE_OF_FLINCHES = 0.7f;
    // Hits within 0.3 seconds of the last flinch are passed over, so a quick run of balls does not
    // keep restarting the motion.
    if (motionT > 0) return;
    motionT = MOTION_RESET;
    // About three hits in ten reel the boss, which lasts longer and swings twice as far. The sign
    // depends on which side of the boss the ball struck.
    bool reels = Random::Range(0.f, 1.f) > SHARE_OF_FLINCHES;
    resTime = m_length = reels ? 0.5f : 0.3f;
    m_force = (reels ? 2.f : 1.f) * (GetObject().Position().x >= inX ? 1.f : -1.f);
}

void ZP_Event_Snow_UnitControll::OnUpdate() {
    motionT = std::max(0.f, motionT - Clock::Delta());
    if (resTime <= 0) return;
    resTime = std::max(0.f, resTime - Clock::Delta());
    // As left falls from 1 to 0 the swing rises from 0 to 1 and returns to 0. The last frame has
    // resTime at exactly 0, which puts angle and colour back before the early return takes over.
    float left = resTime / m_length, swing = std::sin(left * left * std::numbers::pi_v<float>);
    m_Picture->GetObject().SetAngle(-4 * m_force * swing);
    m_Picture->SetColor({1 - 0.4f * swing, 1 - 0.2f * swing, 1, 1});
}

void ZP_Event_Snow_Ball::BallFire(glm::vec2 targetP, const Ref<ZP_Event_Snow_UnitControll>& boss,
                                  SnowRules::Batch::Hit hit, bool isPower) {
    constexpr float FLIGHT_SECONDS = 0.45f, AUTO_DIE_SECONDS = 4, POWER_SIZE = 1.6f;
    m_boss = boss;
    // Solves distance = v * t + g * t * t / 2 for v, so the ball reaches the target after 0.45
    // seconds. A target 450 to the right at equal height gives a speed of 1000 across and 540 up.
    m_velocity =
        (targetP - glm::vec2(GetObject().Position())) / FLIGHT_SECONDS - SNOW_GRAVITY * FLIGHT_SECONDS / 2.f;
    graphicObj->SetAngle(Random::Range(0.f, 360.f));
    if (isPower) GetObject().SetScale({POWER_SIZE, POWER_SIZE, 1});
    auto& number = hit.isCritical ? m_CriticalDamage : m_Damage;
    UtilFunction::SetUI_TextNumber(number, hit.damage);
    UtilFunction::SetUI_ActiveSelf(number, hit.damage > 0);
    // Clears away a ball that never meets the boss.
    DestroyBallIn(AUTO_DIE_SECONDS);
}

void ZP_Event_Snow_Ball::OnUpdate() {
    constexpr float STEP = 1 / 120.f;  // so that a slow frame does not carry it through the boss
    glm::vec2 place = GetObject().Position();
    for (float left = Clock::Delta(); left > 0 && !die; left -= STEP) {
        float seconds = std::min(left, STEP);
        // The half step of gravity makes each step exact, so the arc does not depend on the frame
        // rate.
        place += (m_velocity + SNOW_GRAVITY * seconds / 2.f) * seconds;
        m_velocity += SNOW_GRAVITY * seconds;
        // Written before the hit test, because Burst reads the object's position to tell the boss
        // where it was struck.
        GetObject().SetPosition({place, 0});
        // Only a falling ball can hit, so one on its way up passes over the boss. Burst relies on
        // the test for a boss made here.
        if (m_boss && m_velocity.y < 0 && m_boss->IsHitAt(place)) Burst();
    }
}

void ZP_Event_Snow_Ball::Burst() {
    constexpr const char* SOUNDS[] = {"EVENT_water_dmg_01", "EVENT_water_dmg_02", "EVENT_water_dmg_03"};
    constexpr float VFX_SECONDS = 2;
    // Ends the loop in OnUpdate at once and in later frames, so a ball bursts a single time and
    // stays where it is while the effect plays.
    die = true;
    graphicObj->SetActive(false);
    destroyVFX->SetActive(true);
    AudioController::PlayEffect(SOUNDS[Random::Range(0, static_cast<int>(std::size(SOUNDS)))]);
    m_boss->GetDamage(GetObject().Position().x);
    DestroyBallIn(VFX_SECONDS);
}

void ZP_Event_Snow_Ball::DestroyBallIn(float seconds) {
    CallLater("DestroyBall", seconds, [this] { GetObject().Destroy(); });
}

void ZP_Event_Snow_Game::SnowballFire(SnowRules::Batch::Hit hit, bool isPower) {
    constexpr float SCATTER = 55;
    // Moves the aim by up to 55 either way on both axes, so that balls do not all land on one
    // point.
    glm::vec2 aside(Random::Range(-SCATTER, SCATTER), Random::Range(-SCATTER, SCATTER));
    Throw(Random::Range(0, 2) == 0 ? firePositionL : firePositionR, aside, hit, isPower);
}

void ZP_Event_Snow_Game::Throw(const Ref<Object>& from, glm::vec2 aside, SnowRules::Batch::Hit hit,
                               bool isPower) {
    Ref<ZP_Event_Snow_Ball> ball = UtilFunction::AddChild(&GetObject(), snowBall);
    // Must come before BallFire, which works out the speed from where the ball is.
    ball->GetObject().SetPosition(from->Position());
    ball->GetObject().SetActive(true);
    ball->BallFire(glm::vec2(targetObj->GetObject().Position()) + aside, targetObj, hit, isPower);
}
