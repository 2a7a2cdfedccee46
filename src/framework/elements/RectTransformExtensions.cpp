/*
 * Sets a scale in the world through the local one: 3 under a parent of 2 becomes 1.5.
 */
#include "framework/elements/RectTransformExtensions.h"

void RectTransformExtensions::SetGlobalScale(Object& trans, glm::vec3 globalScale) {
    Ref<Object> parent = trans.Parent();
    glm::vec3 above = parent ? parent->WorldScale() : glm::vec3(1);
    // A parent that is flat on one axis leaves the scale as it was, since nothing can be divided
    // by 0.
    if (above.x * above.y * above.z != 0) trans.SetScale(globalScale / above);
}
