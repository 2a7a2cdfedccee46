#pragma once
#include "engine/base/Color.h"
#include "engine/draw/Material.h"
#include "engine/draw/Sprite.h"
#include "engine/objects/Component.h"

/// What the land of a theme is made of; it stands in the theme's `map_env`, beside its `BoardLight`. All
/// other templates of the terrain are shapes that ask it, so every map can be shown in every theme.
class TerrainLook : public Component {
public:
    // Pictures that repeat without a seam.
    Ptr<Sprite> field;   // the hexes
    Ptr<Sprite> ground;  // around them
    Ptr<Sprite> rock;    // sides and banks
    Ptr<Sprite> water;   // between the hexes
    Ptr<Sprite> plain;   // far below and all around; may be the water
    Color fieldColor, groundColor, rockColor, waterColor, plainColor;
    Color foamColor{1, 1, 1, 0.5f};  // where rock meets the water or the plain
    Color hazeColor;                 // takes the place of `plainColor` far away

    Ptr<Sprite> backdrop;  // behind the plain

    // Names of pictures, with blanks between them; the place of a thing picks one.
    std::string forests, trees, stones, plants, buildings;

    /// The look of the map to which a part belongs; empty when its theme has none.
    static Ref<TerrainLook> Of(const Component& part);
    /// Draws that picture in the theme's light.
    Ptr<Material> MaterialFor(const Ptr<Sprite>& picture);

    /// From 0 to 1, and always the same for a place.
    static float Hash(glm::vec2 place);
    /// From -1 to 1, changing gently over about one unit.
    static float Noise(glm::vec2 place);

    void OnCreate() override;
    void OnUpdate() override;  // lets the water sway
};
