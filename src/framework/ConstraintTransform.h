#pragma once
#include "engine/objects/Component.h"

/// Keeps its object where another one stands, turned and scaled like it, without being below it.
class ConstraintTransform : public Component {
public:
    enum class ScaleMode {
        LocalScale,
        HierarchyScale
    };  // the other's own scale, or what it has in the world

    void OnLateUpdate() override;

protected:
    Ref<Object> m_target;
    ScaleMode scaleMode = ScaleMode::LocalScale;
};
