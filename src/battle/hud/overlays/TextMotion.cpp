/*
 * Computes the height, scale and transparency of a floating text from its kind, age and first
 * scale alone, without stored state, so a caller may also ask about a later moment. Every kind
 * reaches alpha 0 just when it is over.
 */
#include "battle/hud/overlays/TextMotion.h"

#include <cmath>

TextMotion TextMotion::At(TextType type, float age, float firstScale) {
    // From 0 to 1 between two moments.
    auto during = [age](float begin, float end) {
        return std::clamp((age - begin) / (end - begin), 0.f, 1.f);
    };
    auto cubed = [](float share) { return share * share * share; };
    auto ending = [&](float rise, float scale, float fades, float ends) {
        return TextMotion{rise, scale, 1 - during(fades, ends), age >= ends};
    };
    using enum TextType;
    switch (type) {
        case BUFF:
        case DEBUFF:
        case IMMUNE:
            // Grows to 1.2 in 0.2 s, holds until 0.4 s, then shrinks to 0.3 at 0.8 s, while the
            // cubed share makes the rise start slowly.
            return ending(120 * cubed(during(0, 0.8f)), 1.2f * during(0, 0.2f) - 0.9f * during(0.4f, 0.8f),
                          0.4f, 0.8f);
        case HIT_TYPE_TEXT:
            return ending(30 * cubed(during(0, 0.7f)), std::lerp(firstScale, 0.5f, during(0, 0.1f)), 0.5f,
                          0.7f);
        case DEBUFF_DAMAGE:
        case DEBUFF_DAMAGE_TEXT:
        case BOSS_DUMMY_DEBUFF_DAMAGE_TEXT:
            // A negative rise: these texts sink by 50 while the heal below climbs.
            return ending(-50 * during(0, 0.8f), firstScale, 0.6f, 0.8f);
        case BOSS_DUMMY_BUFF_HEAL_TEXT:
            return ending(50 * during(0, 0.8f), firstScale, 0.6f, 0.8f);
        case PLAYSKILL:
            return ending(20 * during(0, 0.2f) + 5 * during(0.2f, 0.4f),
                          1 - 0.1f * during(0, 0.3f) + 0.2f * during(0.4f, 0.5f) - 0.1f * during(0.5f, 0.6f),
                          0.4f, 0.6f);
        default:
            return ending(90 * during(0.1f, 0.7f), std::lerp(firstScale, 0.9f, during(0, 0.1f)), 0.4f, 0.6f);
    }
}
