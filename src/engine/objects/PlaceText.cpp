/*
 * Turns the placing attributes of a scene element into calls on an object. SetPlace gives either a
 * plain position or a rectangle made of anchors, pivot, size and offset, then applies scale,
 * angle, rotation and layer where they are given. The values pass through a small reader bound to
 * one element, which tells its caller when an attribute is absent and reports a malformed one on
 * that element's line.
 */
#include "engine/objects/PlaceText.h"

#include <algorithm>
#include <array>

#include "engine/base/Split.h"
#include "engine/objects/FieldText.h"
#include "engine/objects/Object.h"
#include "engine/objects/SceneText.h"

namespace {

// Must hold each name read below: SceneBuilder looks for a name that is missing here as a
// component field and complains when there is none.
constexpr std::string_view NAMES[] = {"at",    "size",  "margin", "offset",   "anchors", "pivot",
                                      "scale", "angle", "layer",  "position", "rotation"};

/// Reads attributes of one element; each error names the element's line.
class PlaceReader {
public:
    explicit PlaceReader(const SceneElement& element) : m_element(element) {}

    // False for an absent attribute and for a malformed one alike; only the malformed one is
    // reported.
    template <class T>
    bool Read(std::string_view name, T& value) const {
        const std::string* text = m_element.Find(name);
        if (!text) return false;
        std::string error = SetFieldFromText(*FieldTypeOf<T>(), &value, *text);
        if (!error.empty()) m_element.Complain(std::string(name) + "=\"" + *text + "\": " + error);
        return error.empty();
    }

    /// "left" is the point 0, 0.5.
    glm::vec2 At(bool& fill) const {
        const std::string* text = m_element.Find("at");
        glm::vec2 point{0.5f};
        if (!text || *text == "center") return point;
        if (*text == "fill") return fill = true, point;
        for (auto word : Split(*text, '-')) {
            if (word == "left")
                point.x = 0;
            else if (word == "right")
                point.x = 1;
            else if (word == "bottom")
                point.y = 0;
            else if (word == "top")
                point.y = 1;
            else
                m_element.Complain("at=\"" + *text + "\": no such place");
        }
        return point;
    }

    /// "*,48" is 48 high and as wide as the parent.
    void Size(glm::vec2& size, std::array<bool, 2>& stretch) const {
        const std::string* text = m_element.Find("size");
        if (!text) return;
        std::string plain = *text;
        size_t comma = plain.find(',');
        // Without a comma both searches begin at 0, so a single star stretches both axes. In
        // "*,48" the star at 0 lies before the comma at 1 and stretches only x. Flags are only
        // set, not cleared, so what `fill` stretched stays so.
        for (int axis = 0; axis < 2; ++axis) {
            size_t star = plain.find('*', axis == 0 || comma == std::string::npos ? 0 : comma);
            if (star == std::string::npos || (axis == 0 && star > comma)) continue;
            stretch[static_cast<size_t>(axis)] = true;
        }
        // The parser gets "0,48"; the zero goes unused, as a stretched axis takes its size from
        // the margins.
        std::replace(plain.begin(), plain.end(), '*', '0');
        std::string error = SetFieldFromText(*FieldTypeOf<glm::vec2>(), &size, plain);
        if (!error.empty()) m_element.Complain("size=\"" + *text + "\": " + error);
    }

private:
    const SceneElement& m_element;
};

void SetRectangle(Object& object, const PlaceReader& read) {
    bool fill = false;
    glm::vec2 point = read.At(fill);
    glm::vec2 size{0}, offset{0};
    std::array<bool, 2> stretch{fill, fill};
    read.Size(size, stretch);
    read.Read("offset", offset);
    glm::vec4 margin{0}, anchors;  // left, bottom, right, top
    read.Read("margin", margin);

    Anchors a;
    a.min = a.max = a.pivot = point;
    if (read.Read("anchors", anchors)) a.min = {anchors.x, anchors.y}, a.max = {anchors.z, anchors.w};
    read.Read("pivot", a.pivot);
    for (int axis = 0; axis < 2; ++axis) {
        float before = margin[axis], after = margin[axis + 2];
        if (stretch[static_cast<size_t>(axis)]) {
            a.min[axis] = 0;
            a.max[axis] = 1;
            // The size is relative to the parent's here: margins 10 and 30 with pivot 0.5 give
            // size -40 and offset 10 - 20 = -10, which puts the near edge at -10 + 20 = 10. The
            // pivot must be known by now, and `anchors` is overridden on this axis.
            a.size[axis] = -before - after;
            a.offset[axis] = before + a.pivot[axis] * a.size[axis];
        } else {
            a.size[axis] = size[axis];
            // A margin counts only on the edge that `at` touches; in the middle it has no effect.
            a.offset[axis] = point[axis] == 0 ? before : point[axis] == 1 ? -after : 0;
        }
    }
    a.offset += offset;
    object.SetAnchors(a);
}

}  // namespace

bool IsPlaceAttribute(std::string_view name) {
    return std::find(std::begin(NAMES), std::end(NAMES), name) != std::end(NAMES);
}

void SetPlace(Object& object, const SceneElement& element) {
    PlaceReader read(element);
    glm::vec3 position{0}, scale{1}, rotation{0};
    float angle = 0;
    int layer = 0;
    if (read.Read("position", position))
        object.SetPosition(position);
    else
        SetRectangle(object, read);
    if (read.Read("scale", scale)) object.SetScale(scale);
    if (read.Read("angle", angle)) object.SetAngle(angle);
    if (read.Read("rotation", rotation)) object.SetRotation(glm::quat(glm::radians(rotation)));
    if (read.Read("layer", layer)) object.SetLayer(layer);
}
