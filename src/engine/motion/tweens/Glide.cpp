/*
 * Moves an object in a straight line through the world, on top of Tween, which calls Show with the
 * curve's share; an object's one Glide is set up anew for each move.
 */
#include "engine/motion/tweens/Glide.h"

#include "engine/objects/ComponentClass.h"

COMPONENT(Glide, Tween);

Ref<Glide> Glide::To(Object& object, glm::vec3 worldPosition, float seconds, Curve curve, bool realTime) {
    glm::vec3 from = object.WorldPosition();  // a new glide puts it to its own beginning
    Ref<Glide> glide = object.GetOrAdd<Glide>();
    glide->m_from = from;
    glide->m_to = worldPosition;
    glide->duration = seconds;
    glide->curve = std::move(curve);
    glide->realTime = realTime;
    glide->finished.RemoveAll();
    // Shows the start at once, so both ends must be set before.
    glide->ResetToBeginning();
    glide->PlayForward();
    return glide;
}

void Glide::Show(float share) {
    GetObject().SetWorldPosition(glm::mix(m_from, m_to, share));
}
