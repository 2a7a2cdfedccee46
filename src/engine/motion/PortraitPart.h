#pragma once
#include <glm/vec2.hpp>

#include "engine/objects/Component.h"

/// A part of the portrait above it: where its object is moved, turned and scaled, the picture bends along, in
/// full up to half way from the middle, and not at all at the edge. At rest its
/// object stands at position 0.
class PortraitPart : public Component {
public:
    void OnEnable() override { OnPlaced(); }
    void OnDisable() override { OnPlaced(); }
    void OnPlaced() override;

    // Shares of the picture, from its bottom left.
    glm::vec2 center{0};
    glm::vec2 twin{0};  // centre of a second place that moves alike, such as the other eye; 0,0: none
    glm::vec2 size{0};  // of the ellipse that it covers
};
