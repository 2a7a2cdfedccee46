#pragma once
#include <glm/vec3.hpp>
#include "engine/objects/Component.h"

/// What hangs before the battle stays where it first stood, though the camera that carries it moves.
class FrontIngameBG : public Component {
public:
    void OnStart() override;
    void OnUpdate() override;

private:
    glm::vec3 fixedPos{0};
};
