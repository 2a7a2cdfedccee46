#pragma once
#include <cstdint>
#include <glm/vec2.hpp>
#include <span>
#include <unordered_map>
#include <vector>

#include "engine/draw/Texture.h"

/// One glyph as it is wanted on a page.
struct GlyphKey {
    uint16_t glyph = 0;   // its number in the font
    uint16_t font = 0;    // number of `Fonts`
    uint16_t size = 0;    // of the font, in quarters of a pixel
    uint8_t shift = 0;    // to the right, in quarters of a pixel
    uint8_t outline = 0;  // its width in quarters of a pixel; 0: the glyph itself
};

/// Where its picture lies on the page, and where it belongs. In pixels, y down.
struct GlyphPicture {
    glm::ivec2 place{0, 0};
    glm::ivec2 size{0, 0};    // with a clear border of one pixel; 0: nothing to see, like a space
    glm::ivec2 offset{0, 0};  // of its top left corner from the origin of the glyph
};

/// The textures from which texts are drawn. All glyphs of a text are on the same page, so that it is drawn
/// in one go. When the page is full, a new one begins; the old one lives on as long as a text shows it.
class GlyphPages {
public:
    /// Gives one picture for each key, and the page on which they are.
    static Ptr<Texture> Find(std::span<const GlyphKey> keys, std::vector<GlyphPicture>& pictures);

private:
    struct Shelf {
        int y, height, used;
    };

    explicit GlyphPages(int side);
    bool Add(std::span<const GlyphKey> keys, std::vector<GlyphPicture>& pictures);
    bool Reserve(GlyphPicture& picture);

    Ptr<Texture> m_page;
    std::unordered_map<uint64_t, GlyphPicture> m_pictures;
    std::vector<Shelf> m_shelves;  // from the top
};
