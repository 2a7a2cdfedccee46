#pragma once
#include <glm/vec2.hpp>

#include "engine/objects/Component.h"

/// A part of the portrait above it that moves as its own object does: as far as this is moved, turned and
/// scaled, the picture is bent there, most in the middle of the part and not at all at its edge.
class PortraitPart : public Component {
public:
    void OnEnable() override { OnPlaced(); }
    void OnDisable() override { OnPlaced(); }
    void OnPlaced() override;

    glm::vec2 center{0.5f};  // as a share of the picture, from its bottom left
    glm::vec2 size{0};       // of the ellipse that it covers, as a share of the picture
};
