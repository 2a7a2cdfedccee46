#pragma once
#include <glm/vec2.hpp>
#include <glm/vec4.hpp>
#include <string>

#include "engine/draw/Texture.h"

/// A named part of a texture, as images of the screens and figures show it.
/// Four sides stand in the order left, bottom, right, top. Units are those of the screen's design.
class Sprite : public Counted {
public:
    std::string name;
    Ptr<Texture> texture;
    glm::vec2 corner{0, 0};        // bottom left of the part, in pixels of the texture
    glm::vec2 pixels{0, 0};        // size of the part, in pixels of the texture
    float scale = 1;               // pixels that make one unit
    glm::vec2 size{0, 0};          // of the element that shows it unstretched, in units
    glm::vec4 border{0, 0, 0, 0};  // units inwards: what keeps its size when the middle is stretched
    /// Units outwards: pixels beyond the element, like its shadow; below 0 where empty edges were cut away.
    /// With a border they keep their size, else they are stretched with the rest.
    glm::vec4 overdraw{0, 0, 0, 0};
    glm::vec2 pivot{0.5f, 0.5f};  // as a share of the element

    /// The whole texture.
    static Ptr<Sprite> From(Ptr<Texture> texture, std::string name = {});

    bool IsSliced() const { return border != glm::vec4(0); }

    /// Where the part lies on its texture, for vertices.
    glm::vec2 UvMin() const;
    glm::vec2 UvMax() const;

    /// At a place of the unstretched element, in units from its bottom left; 0 beyond the picture. Throws
    /// when the texture cannot be read.
    float AlphaAt(glm::vec2 place) const;
};
