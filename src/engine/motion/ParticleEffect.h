#pragma once
#include <glm/vec2.hpp>
#include <string_view>

#include "engine/base/Record.h"
#include "engine/draw/Sprite.h"
#include "engine/motion/ColorRamp.h"
#include "engine/motion/Curve.h"

struct SceneElement;

enum class ParticleShape { POINT, CIRCLE, BOX };

/// How particles come, fly and fade. Lengths are units of the object that emits them, times seconds, angles
/// degrees against the clock from the right. Where two numbers stand, each particle gets one in between.
struct ParticleValues : Record {
    // When they come.
    float duration = 1;  // of one round
    bool loop = false;
    float rate = 0;  // in a second
    int burst = 0;   // at once, at the beginning of a round

    // Where: anywhere in a shape around the object.
    ParticleShape shape = ParticleShape::POINT;
    glm::vec2 area{0};  // its width and height

    // How they fly: from a CIRCLE outwards, else within `spread` around `direction`.
    float direction = 90, spread = 360;
    glm::vec2 speed{0};  // a second
    glm::vec2 gravity{0};
    glm::vec2 lifetime{1};

    // What they look like.
    Ptr<Sprite> sprite;            // none: a soft dot
    bool glows = false;            // brightens what lies behind
    glm::vec2 size{10};            // of the longer side
    glm::vec2 angle{0}, spin{0};   // at the beginning, and a second
    ColorRamp startColor;          // by the moment of the round in which they come
    ColorRamp color;               // over their life, times the first
    Curve grow = Curve({{0, 1}});  // over their life, times `size`
};

/// Values under a name, from content/effects: `<effect burst="20" lifetime="0.4,0.8" …/>`. Many emitters
/// share one.
class ParticleEffect : public Counted {
public:
    ParticleValues values;

    /// Empty, with a line in the log, when there is none.
    static Ptr<ParticleEffect> Find(std::string_view name);
    static Ptr<ParticleEffect> Read(const SceneElement& element);
};
