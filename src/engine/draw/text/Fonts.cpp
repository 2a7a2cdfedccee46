/*
 * Loads a fixed set of fonts through Fontconfig and hands them to Pango for shaping and to
 * FreeType for cutting glyphs. All state sits in one `State` that `Get` makes at the first call,
 * so the font configuration is in place before Pango looks for a font. A font that comes out of
 * the shaper gets a number from `NumberOf`, and `Cut` gives back under that number the FreeType
 * face and the size, boldness and slant to imitate. Numbers, faces and line measures are worked
 * out once and kept.
 */
#include "engine/draw/text/Fonts.h"

#include <fontconfig/fontconfig.h>
#include <ft2build.h>
#include FT_FREETYPE_H
#include <pango/pangofc-font.h>
#include <pango/pangofc-fontmap.h>
#include <pango/pangoft2.h>

#include "engine/base/Log.h"

#ifdef __SANITIZE_ADDRESS__
// Fontconfig keeps distances in place of pointers, so the leak check takes what it holds for lost. D-Bus,
// which SDL opens with a window, keeps its connection to the end, and Mesa 25 some of its tables.
extern "C" const char* __lsan_default_suppressions() {
    // The leak check finds this function by its name and ignores leaks whose call stack matches
    // one of these patterns.
    return "leak:libfontconfig\nleak:libdbus\nleak:libgallium";
}
#endif

namespace {

// The directories have caches that Debian keeps, so this costs milliseconds and no scan.
constexpr const char* CONFIGURATION = R"(<?xml version="1.0"?><!DOCTYPE fontconfig SYSTEM "fonts.dtd">
<fontconfig>
  <dir>/usr/share/fonts/truetype/lato</dir>
  <dir>/usr/share/fonts/truetype/adf</dir>
  <dir>/usr/share/fonts/truetype/nanum</dir>
  <dir>/usr/share/fonts/truetype/droid</dir>
  <dir>/usr/share/fonts/truetype/dejavu</dir>
  <cachedir>/var/cache/fontconfig</cachedir>
  <cachedir prefix="xdg">fontconfig</cachedir>
  <selectfont>
    <acceptfont>
      <glob>/*/Lato-Regular.ttf</glob>
      <glob>/*/Lato-Italic.ttf</glob>
      <glob>/*/Lato-Bold.ttf</glob>
      <glob>/*/Lato-BoldItalic.ttf</glob>
      <glob>/*/RomandeADFStd-DemiBold.otf</glob>
      <glob>/*/NanumGothic.ttf</glob>
      <glob>/*/NanumGothicBold.ttf</glob>
      <glob>/*/DroidSansFallbackFull.ttf</glob>
      <glob>/*/DejaVuSans.ttf</glob>
    </acceptfont>
    <rejectfont><glob>/*</glob></rejectfont>
  </selectfont>
  <match target="font">
    <test name="slant" compare="eq"><const>roman</const></test>
    <test target="pattern" name="slant" compare="not_eq"><const>roman</const></test>
    <edit name="matrix" mode="assign"><matrix>
      <double>1</double><double>0.2</double><double>0</double><double>1</double>
    </matrix></edit>
  </match>
  <match target="font">
    <test name="weight" compare="less_eq"><const>medium</const></test>
    <test target="pattern" name="weight" compare="more_eq"><const>bold</const></test>
    <edit name="embolden" mode="assign"><bool>true</bool></edit>
  </match>
</fontconfig>)";

void UseOwnFonts() {
    FcConfig* config = FcConfigCreate();
    const auto* text = reinterpret_cast<const FcChar8*>(CONFIGURATION);
    // Parsing only notes the directories and rules; building then fills the set of fonts that is
    // counted below.
    bool isRead = FcConfigParseAndLoadFromMemory(config, text, FcTrue) && FcConfigBuildFonts(config);
    FcFontSet* fonts = isRead ? FcConfigGetFonts(config, FcSetSystem) : nullptr;
    // With no font found, the configuration of the machine stays current, so texts still appear,
    // in whatever fonts it has.
    if (fonts && fonts->nfont > 0) {
        FcConfigSetCurrent(config);
    } else {
        Log::Error("The client's fonts are not installed; texts will look different");
    }
    // The current configuration is held by Fontconfig with a reference of its own. This gives up
    // ours, and frees the configuration if it was not taken.
    FcConfigDestroy(config);
}

// Nothing in here is released while the program runs, so the faces and numbers handed out stay
// valid.
struct State {
    PangoFontMap* map = nullptr;
    PangoContext* context = nullptr;
    PangoLayout* shaper = nullptr;
    FT_Library library = nullptr;
    std::unordered_map<PangoFont*, uint16_t> numbers;
    std::vector<FontCut> cuts;
    std::map<std::pair<std::string, int>, FT_Face> faces;  // by file and index in it
    std::unordered_map<std::string, Fonts::LineRoom> rooms;

    State() {
        UseOwnFonts();
        FT_Init_FreeType(&library);
        map = pango_ft2_font_map_new();
        auto unhinted = [](FcPattern* pattern, gpointer) {
            FcPatternDel(pattern, FC_HINTING);
            FcPatternAddBool(pattern, FC_HINTING, FcFalse);  // so that widths grow evenly with the size
        };
        // Pango runs this on each pattern before it looks for a font, so the setting reaches all
        // fonts, fallbacks too.
        pango_fc_font_map_set_default_substitute(PANGO_FC_FONT_MAP(map), unhinted, nullptr, nullptr);
        context = pango_font_map_create_context(map);
        // Positions are scaled to other sizes after shaping, and rounding to whole pixels here
        // would be scaled along with them.
        pango_context_set_round_glyph_positions(context, FALSE);
        shaper = pango_layout_new(context);
    }
};

State& Get() {
    static State& state = *new State;  // texts may be measured until the very end
    return state;
}

// Opens each file only once per index, whichever sizes ask for it. A file that can't be read stays
// in the map as null, so the error is logged once and later calls get null again. Callers must
// expect null.
FT_Face FaceOf(FcPattern* pattern) {
    FcChar8* file = nullptr;
    int index = 0;
    FcPatternGetString(pattern, FC_FILE, 0, &file);
    FcPatternGetInteger(pattern, FC_INDEX, 0, &index);
    if (!file) return nullptr;
    std::string name = reinterpret_cast<const char*>(file);
    auto [place, isNew] = Get().faces.try_emplace({name, index}, nullptr);
    if (isNew && FT_New_Face(Get().library, name.c_str(), index, &place->second) != 0)
        Log::Error("Can't read the font " + name);
    return place->second;
}

}  // namespace

bool Fonts::Has(const std::string& family) {
    return pango_font_map_get_family(Get().map, family.c_str()) != nullptr;
}

PangoLayout* Fonts::Shaper() {
    return Get().shaper;
}

// Hangul syllables run from U+AC00, in UTF-8 the bytes EA B0 80, to U+D7A3, ED 9E A3, so looking
// at lead bytes is enough; bytes within a character are at most BF. Other characters with these
// lead bytes count as well, while single letters like U+3131, which begins with E3, don't.
bool Fonts::HasKorean(std::string_view text) {
    auto beginsHangul = [](char c) { return c >= '\xea' && c <= '\xed'; };
    return std::any_of(text.begin(), text.end(), beginsHangul);
}

// Pango takes each character from the first family in the list that has it, so the order decides.
// "Lato" with Korean text gives "Lato,Lato,Nanum Gothic,Droid Sans Fallback,DejaVu Sans"; the
// doubled name does no harm.
std::string Fonts::WithFallbacks(const std::string& family, std::string_view text) {
    const char* asian =
        HasKorean(text) ? ",Nanum Gothic,Droid Sans Fallback" : ",Droid Sans Fallback,Nanum Gothic";
    return family + ",Lato" + asian + ",DejaVu Sans";  // the last for signs like arrows and ticks
}

Fonts::LineRoom Fonts::RoomOf(const std::string& family) {
    auto [place, isNew] = Get().rooms.try_emplace(family);
    // A new entry starts with the default shares, and keeps them if no font or face can be loaded
    // below.
    if (!isNew) return place->second;
    PangoFontDescription* description = pango_font_description_new();
    pango_font_description_set_family(description, WithFallbacks(family, "").c_str());
    // Any size would do here, as the measures below are read in the font's own units and divided
    // by its em.
    pango_font_description_set_absolute_size(description, 20 * PANGO_SCALE);
    if (PangoFont* font = pango_font_map_load_font(Get().map, Get().context, description)) {
        FT_Face face = Cut(NumberOf(font)).face;
        if (face && face->units_per_EM > 0) {
            // Of the gap between lines, this much above lets capitals and digits stand in the middle.
            float gap = static_cast<float>(face->height - face->ascender + face->descender);
            float em = face->units_per_EM;
            // The descender is negative. With an em of 1000, an ascender of 800, a descender of
            // -200 and a height of 1200, the gap is 200: above becomes 0.95 and below 0.25.
            place->second = {(face->ascender + 0.75f * gap) / em, (-face->descender + 0.25f * gap) / em};
        }
        g_object_unref(font);
    }
    pango_font_description_free(description);
    return place->second;
}

uint16_t Fonts::NumberOf(PangoFont* font) {
    // The number is the index that the new cut takes in `cuts`, so both containers must grow
    // together. With three cuts there, the next font becomes 3.
    auto [place, isNew] = Get().numbers.try_emplace(font, static_cast<uint16_t>(Get().cuts.size()));
    if (!isNew) return place->second;
    g_object_ref(font);  // else another font could get its address
    FontCut& cut = Get().cuts.emplace_back();
    FcPattern* pattern = PANGO_FC_FONT(font)->font_pattern;
    cut.face = FaceOf(pattern);
    double size = 0;
    FcPatternGetDouble(pattern, FC_PIXEL_SIZE, 0, &size);
    cut.size = static_cast<float>(size);
    FcBool isEmboldened = FcFalse;
    FcPatternGetBool(pattern, FC_EMBOLDEN, 0, &isEmboldened);
    cut.isEmboldened = isEmboldened;
    FcMatrix* matrix = nullptr;
    // Here arrives the matrix that the configuration sets for a missing italic, with 0.2 for xy;
    // without a matrix the slant stays 0.
    if (FcPatternGetMatrix(pattern, FC_MATRIX, 0, &matrix) == FcResultMatch)
        cut.slant = static_cast<float>(matrix->xy);
    return place->second;
}

// The number must come from `NumberOf`. The reference holds only until a new font is numbered, as
// the vector may then move.
const FontCut& Fonts::Cut(uint16_t number) {
    return Get().cuts[number];
}
