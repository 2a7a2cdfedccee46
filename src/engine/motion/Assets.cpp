// How scene files name clips, controllers and effects.
#include "engine/motion/AnimationClip.h"
#include "engine/motion/AnimatorController.h"
#include "engine/motion/ParticleEffect.h"
#include "engine/objects/FieldText.h"

// Registers by-name lookups for three asset types during static initialisation, so that text for a
// Ptr to such a type resolves through that type's own Find.
template <class T>
static void SetFinder() {
    SetAssetFinder(typeid(Ptr<T>), [](std::string_view name) { return T::Find(name); });
}

[[maybe_unused]] static const bool s_isSet = [] {
    SetFinder<AnimationClip>();
    SetFinder<AnimatorController>();
    SetFinder<ParticleEffect>();
    return true;
}();
