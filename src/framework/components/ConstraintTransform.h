#pragma once
#include "engine/objects/Component.h"

/// Keeps its object where another one stands, turned and scaled like it, without being below it.
class ConstraintTransform : public Component {
public:
    /// Whether it takes over the other's own scale, or the one that it has in the world.
    enum class ScaleMode { LocalScale, HierarchyScale };

    void OnLateUpdate() override;

protected:
    Ref<Object> m_target;
    ScaleMode scaleMode = ScaleMode::LocalScale;
};
