#pragma once
#include <cstdint>
#include <string>
#include <string_view>

struct FT_FaceRec_;
typedef struct _PangoFont PangoFont;
typedef struct _PangoLayout PangoLayout;

/// A font that came out of the shaper, as glyphs are cut from it.
struct FontCut {
    FT_FaceRec_* face = nullptr;  // shared by all sizes
    float size = 0;               // pixels at which it was shaped
    bool isEmboldened = false;    // the family has no bold of its own
    float slant = 0;              // nor an italic one: how far x moves for each y
};

/// The client's fonts. `TextLayout` shapes with them, `GlyphPages` cuts glyphs from them; others only ask
/// which there are. Only the fonts that the client names are used, so texts have the same size on every
/// machine.
namespace Fonts {

bool Has(const std::string& family);

/// The one layout in which all texts are shaped, one after the other. It is slow to make.
PangoLayout* Shaper();

bool HasKorean(std::string_view text);

/// Family names for Pango: `family`, then the fonts for the scripts that it lacks. Korean and Chinese share
/// characters, so it depends on the text which font they come from.
std::string WithFallbacks(const std::string& family, std::string_view text);

/// The room of a line above and below its base line, as shares of the font's size.
struct LineRoom {
    float above = 1;
    float below = 0.25f;
};
LineRoom RoomOf(const std::string& family);

/// Numbers a font that came out of the shaper, from 0.
uint16_t NumberOf(PangoFont* font);
const FontCut& Cut(uint16_t number);

}  // namespace Fonts
