#pragma once
#include <glm/vec3.hpp>
#include <optional>
#include "engine/objects/Component.h"

class PictureOnBoard;

/// The shadow of a cloud, which drifts over the land again and again.
class ZP_VFXDecalCloudSystem : public Component {
public:
    void OnEnable() override;
    void OnUpdate() override;
    void RestartCloud();

protected:
    Ref<PictureOnBoard> CloudObj;
    Ref<Object> CloudStart, CloudEnd;
    float AnimationRange = 1;  // seconds from the one to the other

private:
    Routine CheckPosition();
    void Fade(float from, float to);

    std::optional<glm::vec3> StartPosition;  // where it stood when it was first shown
};
