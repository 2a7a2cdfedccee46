#pragma once
#include "engine/objects/Component.h"
#include "util/event/GameRules.h"

class Image;
class Label;

// Snowballs that fly and a boss who is hit. They only show what the page has counted.

/// The boss: it flinches away from each ball, and now and then reels.
class ZP_Event_Snow_UnitControll : public Component {
public:
    void ShowBoss(int element);
    bool IsHitAt(glm::vec2 place) const;  // in the units of its parent
    void GetDamage(float inX);
    void OnUpdate() override;

protected:
    Ref<Image> m_Picture;
    float m_radius = 0;

private:
    float m_length = 1, resTime = 0;  // of the reaction, and what is left of it
    float motionT = 0;                // until it reacts again
    float m_force = 0;                // above 0: to the right
};

class ZP_Event_Snow_Ball : public Component {
public:
    void BallFire(glm::vec2 targetP, const Ref<ZP_Event_Snow_UnitControll>& boss, SnowRules::Batch::Hit hit,
                  bool isPower);
    void OnUpdate() override;

protected:
    Ref<Object> graphicObj, destroyVFX;
    Ref<Label> m_Damage, m_CriticalDamage;

private:
    void Burst();
    void DestroyBallIn(float seconds);

    Ref<ZP_Event_Snow_UnitControll> m_boss;
    glm::vec2 m_velocity{0};
    bool die = false;
};

/// The throwing places, the boss and the balls are children of its object.
class ZP_Event_Snow_Game : public Component {
public:
    void SnowballFire(SnowRules::Batch::Hit hit, bool isPower);

protected:
    // For a template's buttons: a ball that counts for nothing, straight at the boss.
    void SnowFireLeft() { Throw(firePositionL, {0, 0}, {}, false); }
    void SnowFireRight() { Throw(firePositionR, {0, 0}, {}, false); }

    Ref<ZP_Event_Snow_Ball> snowBall;  // the template
    Ref<Object> firePositionL, firePositionR;
    Ref<ZP_Event_Snow_UnitControll> targetObj;

private:
    void Throw(const Ref<Object>& from, glm::vec2 aside, SnowRules::Batch::Hit hit, bool isPower);
};
