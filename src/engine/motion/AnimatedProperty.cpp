/*
 * Resolves a name to calls that read, write and remember one property of an object. Find asks the
 * object itself, then its group, graphic, image and figure, then its board material, then the
 * described fields of its components; the first that knows the name wins, and an empty result
 * sends the search on. Properties made of numbers come from Make, while those with a count of 0
 * leave get and set empty and are written through setText. The calls hold plain pointers and
 * references, so `owner` has to be checked before they are used.
 */
#include "engine/motion/AnimatedProperty.h"

#include "engine/board/BoardPart.h"
#include "engine/motion/Figure.h"
#include "engine/objects/ComponentClass.h"
#include "engine/objects/FieldText.h"
#include "engine/screen/CanvasGroup.h"
#include "engine/screen/Image.h"

namespace {

using Numbers = AnimatedProperty::Numbers;

AnimatedProperty Make(Tracked& owner, int count, std::function<Numbers()> get,
                      std::function<void(const Numbers&)> set) {
    // get() runs when `keep` is called, so the call it returns holds the numbers of that moment,
    // whatever is set in between. It has its own copy of `set` and doesn't need the
    // AnimatedProperty any more.
    auto keep = [get, set] { return [set, numbers = get()] { set(numbers); }; };
    return {&owner, count, get, set, {}, keep};
}

Numbers From(glm::vec2 v) {
    return {v.x, v.y};
}
Numbers From(glm::vec3 v) {
    return {v.x, v.y, v.z};
}

AnimatedProperty FindOfObject(Object& o, std::string_view name) {
    auto vector = [](const Numbers& n) { return glm::vec3(n[0], n[1], n[2]); };
    if (name == "position")
        return Make(
            o, 3, [&o] { return From(o.Position()); },
            [&o, vector](const Numbers& n) { o.SetPosition(vector(n)); });
    if (name == "scale")
        return Make(
            o, 3, [&o] { return From(o.Scale()); },
            [&o, vector](const Numbers& n) { o.SetScale(vector(n)); });
    // One rotation has several triples of angles, so reading may give other numbers than were set:
    // 200 degrees can come back as -160.
    if (name == "rotation")
        return Make(
            o, 3, [&o] { return From(glm::degrees(glm::eulerAngles(o.Rotation()))); },
            [&o, vector](const Numbers& n) { o.SetRotation(glm::quat(glm::radians(vector(n)))); });
    // In a turn around z alone, z and w are the sine and cosine of half the angle. At 90 degrees
    // both are about 0.707, atan2 gives 45 degrees, and twice that is 90.
    if (name == "angle")
        return Make(
            o, 1, [&o] { return Numbers{glm::degrees(2 * std::atan2(o.Rotation().z, o.Rotation().w))}; },
            [&o](const Numbers& n) { o.SetAngle(n[0]); });
    // A value that moves from 0 to 1 switches the object on at 0.5.
    if (name == "active")
        return Make(
            o, 1, [&o] { return Numbers{o.ActiveSelf() ? 1.f : 0.f}; },
            [&o](const Numbers& n) { o.SetActive(n[0] >= 0.5f); });
    if (name == "offset")
        return Make(
            o, 2, [&o] { return From(o.GetAnchors().offset); },
            [&o](const Numbers& n) {
                // SetAnchors takes the whole set, so the present one is read first and the other
                // anchors stay as they are.
                Anchors anchors = o.GetAnchors();
                anchors.offset = {n[0], n[1]};
                o.SetAnchors(anchors);
            });
    if (name == "size")
        return Make(
            o, 2, [&o] { return From(o.Size()); }, [&o](const Numbers& n) { o.SetSize({n[0], n[1]}); });
    return {};
}

AnimatedProperty FindLook(Object& o, std::string_view name) {
    Ref<CanvasGroup> group = o.Get<CanvasGroup>();
    // When an object has both a group and a graphic, this name fades the group and the graphic's
    // own alpha stays untouched.
    if (name == "alpha" && group)
        return Make(
            *group, 1, [g = group.Get()] { return Numbers{g->Alpha()}; },
            [g = group.Get()](const Numbers& n) { g->SetAlpha(n[0]); });
    Ref<Graphic> graphic = o.Get<Graphic>();
    if (name == "alpha" && graphic)
        return Make(
            *graphic, 1, [g = graphic.Get()] { return Numbers{g->Alpha()}; },
            [g = graphic.Get()](const Numbers& n) { g->SetAlpha(n[0]); });
    if (name == "color" && graphic)
        return Make(
            *graphic, 4,
            [g = graphic.Get()] {
                const Color& c = g->GetColor();
                return Numbers{c.r, c.g, c.b, c.a};
            },
            [g = graphic.Get()](const Numbers& n) { g->SetColor({n[0], n[1], n[2], n[3]}); });
    Ref<Image> image = o.Get<Image>();
    if (name == "sprite" && image)
        return {image.As<Tracked>(),
                0,
                {},
                {},
                [i = image.Get()](std::string_view s) { i->SetSprite(s); },
                [i = image.Get()] { return [i, sprite = i->GetSprite()] { i->SetSprite(sprite); }; }};
    Ref<Figure> figure = o.Get<Figure>();
    if (name == "frame" && figure)
        return {figure.As<Tracked>(), 0, {}, {}, [f = figure.Get()](std::string_view s) { f->ShowSprite(s); },
                [] { return [] {}; }};
    return {};
}

AnimatedProperty FindOfMaterial(Object& o, std::string name) {
    // `name` is a string of its own because the calls below copy it, and the caller's view may be
    // gone when they run. On an object with a board part, a name that begins with '_' ends the
    // search here, whether or not the material knows it.
    BoardPart* part = name.starts_with('_') ? o.Get<BoardPart>().Get() : nullptr;
    if (!part) return {};
    if (!name.ends_with("Color"))
        return Make(
            *part, 1, [=] { return Numbers{part->OwnMaterial().GetFloat(name)}; },
            [=](const Numbers& n) { part->OwnMaterial().SetFloat(name, n[0]); });
    return Make(
        *part, 4,
        [=] {
            Color c = part->OwnMaterial().GetColor(name);
            return Numbers{c.r, c.g, c.b, c.a};
        },
        [=](const Numbers& n) { part->OwnMaterial().SetColor(name, {n[0], n[1], n[2], n[3]}); });
}

/// The numbers of a described field; none when it holds none.
int CountNumbers(const FieldType& type) {
    switch (type.kind) {
        case FieldType::BOOL:
        case FieldType::INT:
            return 1;
        case FieldType::FLOAT:
            // A wider float can't be copied into Numbers byte by byte. It counts as 0 and so takes
            // texts.
            return type.size == sizeof(float) ? 1 : 0;
        case FieldType::VECTOR:
        case FieldType::COLOR:
            // A vector of 12 bytes gives 3. Numbers has room for four, so a described vector may
            // have 16 bytes at most.
            return static_cast<int>(type.size / sizeof(float));
        default:
            return 0;
    }
}

// Writing into a field's memory goes around the component's setters, so a graphic has to be told
// to draw itself again. Other components hear nothing of the change.
void Changed(Component& component) {
    if (auto* graphic = dynamic_cast<Graphic*>(&component)) graphic->Redraw();
}

// Works directly on the memory of the field inside the component. `type` is kept by reference, so
// the description of the class has to outlive the property.
AnimatedProperty MakeOfField(Component& c, const FieldType& type, void* field) {
    int count = CountNumbers(type);
    bool isWhole = type.kind == FieldType::BOOL || type.kind == FieldType::INT;
    if (count == 0) {
        auto set = [&c, &type, field](std::string_view text) {
            SetFieldFromText(type, field, text);
            Changed(c);
        };
        return {&c, 0, {}, {}, set, [] { return [] {}; }};
    }
    if (!isWhole)
        return Make(
            c, count,
            [field, count] {
                Numbers numbers{};
                std::memcpy(numbers.data(), field, static_cast<size_t>(count) * sizeof(float));
                return numbers;
            },
            [&c, field, count](const Numbers& numbers) {
                size_t size = static_cast<size_t>(count) * sizeof(float);
                // Setting the numbers that the field already holds costs no redraw, as when a
                // track stands still.
                if (std::memcmp(field, numbers.data(), size) == 0) return;
                std::memcpy(field, numbers.data(), size);
                Changed(c);
            });
    return Make(
        c, 1,
        [field, &type] {
            int64_t value = 0;
            std::memcpy(&value, field, type.size);
            return Numbers{static_cast<float>(value)};
        },
        [&c, field, &type](const Numbers& numbers) {
            // Rounds to the nearest whole number, so 2.6 gives 3 where a plain cast would give 2.
            auto value = std::lround(numbers[0]);
            // A bool may only hold 0 or 1, and rounding alone would write a 2 for 2.0.
            if (type.kind == FieldType::BOOL) value = numbers[0] >= 0.5f;
            std::memcpy(field, &value, type.size);
            Changed(c);
        });
}

}  // namespace

AnimatedProperty AnimatedProperty::Find(Object& object, std::string_view name) {
    // The order decides between equal names: "size" is the rectangle's, even if a component
    // describes a field called size. With the class in front the name matches nothing above and
    // reaches the components.
    if (auto found = FindOfObject(object, name)) return found;
    if (auto found = FindLook(object, name)) return found;
    if (auto found = FindOfMaterial(object, std::string(name))) return found;
    size_t dot = name.find('.');
    for (Component* c : object.Components()) {
        // For "Image.m_amount" the dot is at 5, so only components of class Image are asked, for
        // m_amount. Without a dot all are asked in turn, and the first one with such a field is
        // taken.
        if (dot != std::string_view::npos && c->Class().Name() != name.substr(0, dot)) continue;
        auto* field = c->Class().FindField(dot == std::string_view::npos ? name : name.substr(dot + 1));
        if (field) return MakeOfField(*c, *field->type, field->In(*c));
    }
    return {};
}
