/*
 * Copies the target's place, rotation and scale in the late update of each frame; without a target
 * the object stays as it is.
 */
#include "framework/components/ConstraintTransform.h"

#include "engine/objects/ComponentClass.h"
#include "engine/objects/FieldText.h"
#include "engine/objects/Object.h"

using ScaleMode = ConstraintTransform::ScaleMode;
ENUM_NAMES(ScaleMode, LocalScale, HierarchyScale);
COMPONENT(ConstraintTransform, Component) FIELDS(m_target, scaleMode);

// Multiplies the rotations from the topmost parent down; above that one, the identity ends the
// recursion.
static glm::quat WorldRotation(const Ref<Object>& object) {
    return object ? WorldRotation(object->Parent()) * object->Rotation() : glm::quat(1, 0, 0, 0);
}

void ConstraintTransform::OnLateUpdate() {
    if (!m_target) return;
    Object& object = GetObject();
    object.SetWorldPosition(m_target->WorldPosition());
    // The parent's rotation is taken out first, since SetRotation is relative to it: under a
    // parent turned 30 degrees, a target at 90 about the same axis gives 60.
    object.SetRotation(glm::inverse(WorldRotation(object.Parent())) * WorldRotation(m_target));
    object.SetScale(scaleMode == ScaleMode::HierarchyScale ? m_target->WorldScale() : m_target->Scale());
}
