#pragma once
#include <cstddef>
#include <string>
#include <string_view>
#include <vector>

class Bundle;

/// Lengths at the four sides of a rectangle.
struct Sides {
    float left = 0;
    float bottom = 0;
    float right = 0;
    float top = 0;
    bool operator==(const Sides&) const = default;
};

/// Where a sprite lies in its atlas and how it fills an element of the screen.
/// Units are those of the screen's design; `scale` pixels of the atlas make one.
struct SpriteInfo {
    std::string name;   // as its source writes it; look-ups ignore upper and lower case
    std::string atlas;  // the bundle's entry with the pixels: `ReadPicture`

    // The pixels to draw, counted from the atlas' bottom left, y upwards, overdraw included.
    int x = 0;
    int y = 0;
    int width = 0;
    int height = 0;
    float scale = 1;

    // The element that it fills when nobody stretches it, in units, overdraw not included.
    float sizeX = 0;
    float sizeY = 0;
    float pivotX = 0.5f;  // 0 to 1, from the element's bottom left
    float pivotY = 0.5f;

    /// In units, from the element's sides inwards: the frame that keeps its size while the middle is
    /// stretched. All 0: the picture is stretched as a whole.
    Sides border;

    /// In units, from the element's sides outwards: pixels beyond the element, such as its shadow. Below 0
    /// where empty edges were cut away. With a border it keeps its size; else it is stretched with the rest.
    Sides overdraw;

    bool IsSliced() const { return border != Sides(); }
};

/// All sprites of a bundle, by name. A damaged catalogue gives none, and one line in the log.
std::vector<SpriteInfo> ReadCatalogue(const Bundle& bundle);

/// The entry that `ReadCatalogue` reads.
inline constexpr std::string_view CatalogueEntry = "catalogue";
std::vector<std::byte> WriteCatalogue(std::vector<SpriteInfo> sprites);
