/*
 * Draws small marks from the lines of the lists. For each line AddMarks works out the size, lets
 * MarkMaker compose an SVG from a shape and a glyph or short text, renders it and hands the
 * picture to the atlas. A mark can be repeated as an overlapping row, in which the first `count`
 * have the main colour and the others up to `length` the colour for the rest. MarkMaker only reads
 * its two documents, so one serves all lines.
 */
#include "content/pack/Marks.h"

#include <cstdio>
#include <sstream>

#include "content/pack/Atlas.h"
#include "content/pack/Parallel.h"
#include "content/pack/Recipes.h"
#include "content/pack/SourceLine.h"
#include "content/pack/XmlSource.h"

namespace Packing {

namespace {

constexpr const char* GlyphFont =
    "/usr/share/fonts/svg/materialdesignicons-webfont/materialdesignicons-webfont.svg";
constexpr int Field = 48;       // units of a shape
// The font's 512 units shrink to these 24, hence the factor .046875 in Glyph. Its top at 448 lands
// on 0 and its bottom at -64 on 24.
constexpr int GlyphField = 24;  // of a glyph
constexpr int TextColour = 0xf3ead2;
constexpr float RowStep = 0.75f;  // marks in a row overlap

/// In sides of one mark.
float RowWidth(int count) {
    // One mark is 1 wide, three are 1 + 0.75 * 2 = 2.5, which makes a viewBox of 120 units.
    return 1 + RowStep * static_cast<float>(count - 1);
}

std::string ColourText(int colour) {
    char text[8];
    // The mask keeps to six digits, which just fit with the # and the end of the string. A
    // negative colour would print eight; -1 becomes #ffffff.
    std::snprintf(text, sizeof text, "#%06x", colour & 0xffffff);
    return text;
}

std::string XmlOf(const pugi::xml_node& node) {
    std::ostringstream text;
    node.print(text, "", pugi::format_raw);
    return text.str();
}

/// Puts the shapes and glyphs together that a line of content/marks names.
class MarkMaker {
public:
    // The node is only a handle, so the document it comes from has to outlive the maker.
    explicit MarkMaker(pugi::xml_node shapes) : m_shapes(shapes) { m_font.load_file(GlyphFont); }

    /// Empty after a fault.
    std::string Svg(SourceLine& line, int count, int length) const {
        std::string shapeName = line.Text("shape", "none");
        pugi::xml_node shape = m_shapes.find_child_by_attribute("g", "id", shapeName.c_str());
        float x, y, side;
        // The attribute holds the centre of the glyph and its side. With "24,20,30" the glyph
        // moves by 9 and 5 and is scaled by 30 / 24 = 1.25. A missing shape yields an empty text
        // and fails here too, so even "none" must be in shapes.svg.
        if (std::sscanf(shape.attribute("glyph").value(), "%f,%f,%f", &x, &y, &side) != 3) {
            line.Fault("shapes.svg has no shape '" + shapeName + "'");
            return {};
        }
        int colour = line.Colour("color");
        std::string ink = shape.attribute("ink").value();

        std::ostringstream svg;
        svg << "<svg xmlns='http://www.w3.org/2000/svg' viewBox='0 0 " << Field * RowWidth(length) << ' '
            << Field << "' color='" << ColourText(colour < 0 ? TextColour : colour) << "'>"
            << XmlOf(m_shapes.child("defs")) << "<g id='mark'>" << XmlOf(shape) << "<g transform='translate("
            << x - side / 2 << ' ' << y - side / 2 << ") scale(" << side / GlyphField << ")'>";
        std::string glyph = Glyph(line);
        // A faint copy, one unit lower and drawn first, serves as the glyph's shadow on the shape.
        if (shapeName != "none") svg << "<g transform='translate(0 1)' opacity='.45'>" << glyph << "</g>";
        // A shape's own ink wins; with "none" the glyph takes the line's colour through
        // currentColor.
        svg << "<g fill='" << (ink == "none" ? "currentColor" : ink) << "'>" << glyph << "</g></g></g>";
        int rest = line.Colour("rest");
        // The first mark is already drawn, so this starts at 1. With count 2 of 5, the marks 2 to
        // 4 get the other colour; each stands 36 units after the one before.
        for (int i = 1; i < length; ++i)
            svg << "<use href='#mark' x='" << Field * RowStep * static_cast<float>(i) << "'"
                << (i < count ? "" : " color='" + ColourText(rest) + "'") << "/>";
        svg << "</svg>";
        return svg.str();
    }

private:
    std::string Glyph(SourceLine& line) const {
        if (std::string text = line.Text("text"); !text.empty()) {
            // Longer texts get smaller letters. The baseline lies 3/8 of the size below the
            // middle, so that capitals look centred: size 24 gives y = 21.
            int size = text.size() == 1 ? 24 : text.size() == 2 ? 20 : 18;
            return "<text x='12' y='" + std::to_string(12 + size * 3 / 8) + "' font-size='" +
                   std::to_string(size) + "' font-family='Lato' font-weight='900' text-anchor='middle'>" +
                   text + "</text>";
        }
        std::string name = line.Text("glyph");
        if (name.empty()) return {};
        // A drawing in shapes.svg comes before the font's glyph of that name. Groups with a glyph
        // attribute are shapes, not glyphs, and are passed over.
        if (auto own = m_shapes.find_child_by_attribute("g", "id", name.c_str());
            own && !own.attribute("glyph"))
            return XmlOf(own);

        auto font = m_font.child("svg").child("defs").child("font");
        auto glyph = font.find_child_by_attribute("glyph", "glyph-name", name.c_str());
        if (!glyph) line.Fault("there is no glyph '" + name + "' in shapes.svg or " + GlyphFont);
        // The font draws upwards, on 512 units, of which 448 lie above the line.
        return std::string("<path transform='scale(.046875 -.046875) translate(0 -448)' d='") +
               glyph.attribute("d").value() + "'/>";
    }

    pugi::xml_node m_shapes;
    pugi::xml_document m_font;
};

}  // namespace

void AddMarks(Workbench& bench, Atlas& atlas) {
    std::string folder = bench.content + "/marks";
    auto lines = ReadLines(folder, bench.faults);
    // Without any marks, shapes.svg need not exist.
    if (lines.empty()) return;
    auto shapes = ReadXml(folder + "/shapes.svg", bench.faults);
    if (!shapes) return;

    MarkMaker maker(shapes->document.document_element());
    ForAll("Drawing the marks", lines.size(), [&](size_t i) {
        SourceLine& line = lines[i];
        SpriteInfo sprite;
        sprite.name = line.Name();
        sprite.atlas = "marks_" + line.ListName();
        sprite.scale = 2;
        float count = std::clamp(line.Numbers("count", {1})[0], 1.f, 10.f);
        // Never below `count`, which is also the default: count=3 makes a row of 3, with of=5 one
        // of 5. The limit of 10 keeps a row to 7.75 sides.
        int length = static_cast<int>(std::clamp(line.Numbers("of", {count})[0], count, 10.f));
        sprite.sizeY = line.Numbers("size", {Field})[0];
        sprite.sizeX = sprite.sizeY * RowWidth(length);
        std::string svg = maker.Svg(line, static_cast<int>(count), length), fault;
        line.Finish();
        // Written as a negation so that NaN, for which every comparison is false, is refused as
        // well.
        if (!(sprite.sizeY >= 8 && sprite.sizeY <= 256)) {
            line.Fault("size= should be between 8 and 256");
        } else if (!svg.empty()) {
            // The picture has `scale` times as many pixels as the mark has units: a row of three
            // at size 48 is 120 x 48 and is drawn at 240 x 96.
            int width = static_cast<int>(sprite.sizeX * sprite.scale),
                height = static_cast<int>(sprite.sizeY * sprite.scale);
            if (auto image = RenderSvg(svg, width, height, fault)) {
                atlas.Add(std::move(sprite), std::move(*image));
            } else {
                line.Fault("'" + line.Name() + "' cannot be drawn: " + fault);
            }
        }
    });
}

}  // namespace Packing
