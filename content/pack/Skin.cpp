/*
 * Collects the drawings of the .svg files, matches them by name with the lines of the lists,
 * renders the pairs on several threads and writes them with the marks into one atlas. Names are
 * compared in lower case. A match moves the drawing out of the map, so what is left there
 * afterwards is in no list and is reported. The parsed files stay in memory throughout, because a
 * drawing is only a handle into one of them.
 */
#include <sstream>

#include "content/pack/Atlas.h"
#include "content/pack/Files.h"
#include "content/pack/Marks.h"
#include "content/pack/Parallel.h"
#include "content/pack/Recipes.h"
#include "content/pack/SourceLine.h"
#include "content/pack/XmlSource.h"
#include "engine/base/Utf.h"

namespace Packing {

namespace {

constexpr int Margin = 30;  // units around a sprite that are searched for its shadow

/// An <svg> with an id, and the drawing with the gradients that it uses.
struct Drawing {
    Place place;
    pugi::xml_node node;
};

/// The sprite alone, with room around it for its shadow.
std::string Isolate(const pugi::xml_node& sprite, float width, float height) {
    pugi::xml_document page;
    // Copies the parent with all it holds, takes out the drawings with an id and puts only the
    // wanted one back; gradients and other shared parts stay.
    auto root = page.append_copy(sprite.parent());
    for (auto child = root.first_child(); child;) {
        // Read first, for a removed node has no sibling to go on to.
        auto next = child.next_sibling();
        if (child.attribute("id") && std::string_view(child.name()) == "svg") root.remove_child(child);
        child = next;
    }
    std::ostringstream box;
    // A sprite of 40 x 20 gets the box -30 -30 100 80. Its own x and y are removed below, so that
    // it starts at 0, 0 with the margin on all sides.
    box << -Margin << ' ' << -Margin << ' ' << width + 2 * Margin << ' ' << height + 2 * Margin;
    root.remove_attribute("width");
    root.remove_attribute("height");
    root.remove_attribute("viewBox");
    root.append_attribute("viewBox") = box.str().c_str();
    auto copy = root.append_copy(sprite);
    copy.remove_attribute("x");
    copy.remove_attribute("y");

    std::ostringstream text;
    page.save(text, "", pugi::format_raw);
    return text.str();
}

void PackSprite(SourceLine& line, const Drawing& drawing, Atlas& atlas) {
    SpriteInfo sprite;
    sprite.name = line.Name();
    sprite.atlas = "skin";
    sprite.scale = line.Numbers("scale", {2})[0];
    sprite.sizeX = drawing.node.attribute("width").as_float();
    sprite.sizeY = drawing.node.attribute("height").as_float();
    // Both words are asked for before the first return; otherwise `Finish` would call them unknown
    // after a fault in the drawing.
    auto border = line.Numbers("border", {0, 0, 0, 0});
    sprite.border = {border[0], border[1], border[2], border[3]};
    // A missing width or height reads as 0 and ends here.
    if (sprite.sizeX <= 0 || sprite.sizeY <= 0 || sprite.sizeX > 1600 || sprite.sizeY > 1600) {
        return line.Fault("the drawing of '" + line.Name() + "' has no usable width and height");
    }
    if (border[0] + border[2] >= sprite.sizeX || border[1] + border[3] >= sprite.sizeY) {
        return line.Fault("the border leaves nothing to stretch");
    }
    if (sprite.scale < 0.1f || sprite.scale > 8) return line.Fault("scale= should be between 0.1 and 8");

    auto pixels = [&sprite](float units) { return static_cast<int>(std::lround(units * sprite.scale)); };
    std::string fault;
    // At scale 2, a sprite 40 wide is rendered (40 + 60) * 2 = 200 pixels wide; `overdraw` then
    // tells that 30 units on each side lie outside the sprite.
    auto image = RenderSvg(Isolate(drawing.node, sprite.sizeX, sprite.sizeY),
                           pixels(sprite.sizeX + 2 * Margin), pixels(sprite.sizeY + 2 * Margin), fault);
    if (!image) return line.Fault("'" + line.Name() + "' cannot be drawn: " + fault);
    sprite.overdraw = {Margin, Margin, Margin, Margin};
    Image trimmed = Trim(sprite, *image, 0);
    atlas.Add(std::move(sprite), std::move(trimmed));
}

}  // namespace

void PackSkin(Workbench& bench) {
    std::string folder = bench.content + "/skin";
    std::map<std::string, Drawing> drawings;
    std::vector<std::unique_ptr<XmlSource>> sources;
    for (auto& file : FilesIn(folder, ".svg")) {
        auto source = ReadXml(file, bench.faults);
        if (!source) continue;
        for (auto& node : source->document.document_element().children("svg")) {
            std::string id = node.attribute("id").value();
            Place place = source->PlaceOf(node);
            auto [first, isNew] = drawings.emplace(Lower(id), Drawing{place, node});
            if (!isNew)
                bench.faults.Add(place,
                                 "there is a drawing '" + id + "' already: " + first->second.place.Text());
        }
        sources.push_back(std::move(source));
    }

    auto lines = ReadLines(folder, bench.faults);
    std::vector<decltype(drawings)::node_type> drawn;  // for each line
    // Keeps in step with `lines`; an empty handle means that no drawing has the name.
    for (auto& line : lines) drawn.push_back(drawings.extract(Lower(line.Name())));
    Atlas atlas;
    ForAll("Drawing the skin", lines.size(), [&](size_t i) {
        if (drawn[i])
            PackSprite(lines[i], drawn[i].mapped(), atlas);
        else
            lines[i].Fault("no drawing has an <svg id=\"" + lines[i].Name() + "\">");
        lines[i].Finish();
    });
    for (auto& [id, drawing] : drawings) {
        bench.faults.Add(drawing.place, std::string("'") + drawing.node.attribute("id").value() +
                                            "' stands in no list: name it in skin/sprites.txt");
    }
    AddMarks(bench, atlas);
    atlas.Write(bench.writer);
}

}  // namespace Packing
