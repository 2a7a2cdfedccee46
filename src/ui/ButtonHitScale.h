#pragma once
#include <glm/vec3.hpp>

#include "engine/objects/Component.h"
#include "engine/screen/Pointer.h"

/// Makes a button a little smaller while it is held down.
class ButtonHitScale : public Component, public PressHandler {
public:
    void OnCreate() override;
    void OnDisable() override;
    void OnPress(const Pointer& pointer) override;
    void OnRelease(const Pointer& pointer) override;

protected:
    float scaleDown = 0.95f;

private:
    glm::vec3 m_scale{1};  // while nobody holds it
};
