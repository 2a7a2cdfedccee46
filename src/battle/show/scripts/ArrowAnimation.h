#pragma once
#include "engine/objects/Component.h"

/// A row of arrows on a screen that creeps to the right without end.
class ArrowAnimation : public Component {
public:
    void OnCreate() override;
    void OnUpdate() override;

protected:
    float m_Space = 0;
    std::vector<Ref<Object>> m_Arrows;
};
