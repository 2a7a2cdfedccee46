/*
 * Loads particle effects by name and keeps them, so that emitters asking for the same name share
 * one object. Read matches each attribute against the fields described for ParticleValues and
 * converts its text by the field's type.
 */
#include "engine/motion/ParticleEffect.h"

#include "engine/base/Describe.h"
#include "engine/base/Static.h"
#include "engine/objects/FieldText.h"
#include "engine/objects/SceneText.h"

ENUM_NAMES(ParticleShape, POINT, CIRCLE, BOX);
DESCRIBE(ParticleValues, duration, loop, rate, burst, shape, area, direction, spread, speed, gravity,
         lifetime, sprite, glows, size, angle, spin, startColor, color, grow)

static Static<std::map<std::string, Ptr<ParticleEffect>, std::less<>>> s_effects;

Ptr<ParticleEffect> ParticleEffect::Find(std::string_view name) {
    // Tests for the entry, not its value: a name without a file is kept as null and not read
    // again.
    if (auto known = s_effects->find(name); known != s_effects->end()) return known->second;
    auto element = SceneTexts::Read("effects/" + std::string(name));
    return (*s_effects)[std::string(name)] = element ? Read(*element) : nullptr;
}

Ptr<ParticleEffect> ParticleEffect::Read(const SceneElement& element) {
    auto effect = New<ParticleEffect>();
    for (auto& attribute : element.attributes) {
        auto* field = effect->values.Class().Find(attribute.name);
        std::string error = field ? SetFieldFromText(*field->type, field->In(effect->values), attribute.value)
                                  : "an effect has no such value";
        // A bad attribute is reported and the others still count.
        if (!error.empty()) element.Complain(attribute.name + "=\"" + attribute.value + "\": " + error);
    }
    return effect;
}
