/*
 * Cuts glyphs out of fonts with FreeType and packs their pictures into one texture, the current
 * page. `Find` asks the page for all keys of a text; `Add` looks each one up, cuts what is new,
 * lets `Reserve` find room on a shelf and copies the pixels there. If the room runs out, `Find`
 * starts a new page and places the whole text again, so the pictures it gives belong to the
 * texture it returns.
 */
#include "engine/draw/text/GlyphPages.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_GLYPH_H
#include FT_OUTLINE_H
#include FT_STROKER_H

#include <bit>

#include "engine/base/Log.h"
#include "engine/draw/text/Fonts.h"

namespace {

constexpr int FIRST_SIDE = 1024;
constexpr int LAST_SIDE = 2048;

struct Cutting {
    GlyphPicture picture;  // without its place
    std::vector<uint8_t> pixels;
};

// Takes over the glyph and returns what replaces it: the shape grown outwards by `width` and
// filled, not a hollow ring. The stroker is shared by all calls, so its width is set each time.
FT_Glyph Outlined(FT_Glyph glyph, float width) {
    static FT_Stroker stroker = nullptr;
    if (!stroker && FT_Stroker_New(glyph->library, &stroker) != 0) return glyph;
    FT_Stroker_Set(stroker, std::lround(width * 64), FT_STROKER_LINECAP_ROUND, FT_STROKER_LINEJOIN_ROUND, 0);
    FT_Glyph_StrokeBorder(&glyph, stroker, false, true);
    return glyph;
}

Cutting CutOut(const GlyphKey& key) {
    Cutting result;
    const FontCut& cut = Fonts::Cut(key.font);
    FT_Face face = cut.face;
    // FreeType counts in 64ths of a pixel, and at 72 dpi a point is a pixel: 20 pixels come as 80
    // quarters and make 1280. The face is shared by all sizes, so the size must be set before
    // every cut.
    FT_F26Dot6 size = key.size * 16;
    if (!face || FT_Set_Char_Size(face, 0, size, 72, 72) != 0) return result;
    // Light hinting moves points only up and down: sharp lines, and widths stay as they were laid out.
    if (FT_Load_Glyph(face, key.glyph, FT_LOAD_TARGET_LIGHT | FT_LOAD_NO_BITMAP) != 0) return result;
    // Only outlines can be emboldened, slanted and stroked as below; anything else gives an empty
    // picture.
    if (face->glyph->format != FT_GLYPH_FORMAT_OUTLINE) return result;
    FT_Outline* outline = &face->glyph->outline;
    if (cut.isEmboldened) FT_Outline_Embolden(outline, size / 24);
    if (cut.slant != 0) {
        // Fixed point with 16 bits of fraction: a slant of 0.2 becomes 13107, which moves x by a
        // fifth of y.
        FT_Matrix slanted = {0x10000, std::lround(cut.slant * 0x10000), 0, 0x10000};
        FT_Outline_Transform(outline, &slanted);
    }

    FT_Glyph glyph = nullptr;
    if (FT_Get_Glyph(face->glyph, &glyph) != 0) return result;
    if (key.outline > 0) glyph = Outlined(glyph, key.outline / 4.f);
    FT_Vector shift = {key.shift * 16, 0};
    // On success the bitmap takes the place of the glyph, which is freed; on failure the glyph
    // remains. Either way one object is left to release below.
    if (FT_Glyph_To_Bitmap(&glyph, FT_RENDER_MODE_NORMAL, &shift, true) == 0) {
        auto* drawn = reinterpret_cast<FT_BitmapGlyph>(glyph);
        const FT_Bitmap& bitmap = drawn->bitmap;
        int width = static_cast<int>(bitmap.width), height = static_cast<int>(bitmap.rows);
        if (width > 0 && height > 0) {
            result.picture.size = {width + 2, height + 2};
            // The border moves the corner by one pixel, and FreeType counts the top upwards: left
            // 1 and top 15 give the offset 0, -16.
            result.picture.offset = {drawn->left - 1, -drawn->top - 1};
            result.pixels.resize(size_t(width + 2) * (height + 2));
            for (int y = 0; y < height; ++y)
                std::memcpy(&result.pixels[size_t(y + 1) * (width + 2) + 1], bitmap.buffer + y * bitmap.pitch,
                            width);
        }
    }
    FT_Done_Glyph(glyph);
    return result;
}

}  // namespace

GlyphPages::GlyphPages(int side) : m_page(Texture::Coverage(side, side)) {}

// The page is kept between calls. A text that doesn't fit gets a fresh page of 1024, then one of
// 2048, which stays current for later texts. If even that is too small, the letters without room
// keep size 0 and are not drawn.
Ptr<Texture> GlyphPages::Find(std::span<const GlyphKey> keys, std::vector<GlyphPicture>& pictures) {
    static GlyphPages& current = *new GlyphPages(FIRST_SIDE);
    if (current.Add(keys, pictures)) return current.m_page;
    for (int side = FIRST_SIDE; side <= LAST_SIDE; side *= 2) {
        current = GlyphPages(side);
        if (current.Add(keys, pictures)) return current.m_page;
    }
    Log::Warning("A text has too many or too large letters to be drawn whole");
    return current.m_page;
}

// False when the page is full; what had no room is left without a size.
bool GlyphPages::Add(std::span<const GlyphKey> keys, std::vector<GlyphPicture>& pictures) {
    // Clears what an attempt on another page left, as those places don't hold here.
    pictures.assign(keys.size(), {});
    for (size_t i = 0; i < keys.size(); ++i) {
        const GlyphKey& key = keys[i];
        // The fields fill exactly eight bytes without gaps, so the key can serve as a number; a
        // larger key would no longer compile here.
        auto number = std::bit_cast<uint64_t>(key);
        auto found = m_pictures.find(number);
        if (found == m_pictures.end()) {
            Cutting cutting = CutOut(key);
            GlyphPicture& picture = cutting.picture;
            if (picture.size.x > 0) {
                if (!Reserve(picture)) return false;
                m_page->Update(picture.place.x, picture.place.y, picture.size.x, picture.size.y,
                               cutting.pixels.data());
            }
            // Empty pictures are kept too, so spaces are not cut again for every text.
            found = m_pictures.emplace(number, picture).first;
        }
        pictures[i] = found->second;
    }
    return true;
}

bool GlyphPages::Reserve(GlyphPicture& picture) {
    int width = picture.size.x, height = picture.size.y;
    int side = m_page->Width();
    if (width > side) return false;
    for (Shelf& shelf : m_shelves) {
        // A shelf may be a little too high, but not by much, or low glyphs would waste it: a
        // height of 20 takes shelves from 20 to 27.
        if (shelf.height < height || shelf.height > height + height / 4 + 2 || shelf.used + width > side)
            continue;
        picture.place = {shelf.used, shelf.y};
        shelf.used += width;
        return true;
    }
    // New shelves go right below the last one and never change their height, so the last one marks
    // where free room begins.
    int y = m_shelves.empty() ? 0 : m_shelves.back().y + m_shelves.back().height;
    if (y + height > side) return false;
    m_shelves.push_back({y, height, width});
    picture.place = {0, y};
    return true;
}
