/*
 * Runs the layouts whose size, children or contents have changed. Such parts gather in one shared
 * list; RunMarked empties it, climbs from each part to the top of its connected layouts, then for
 * each axis lets Fit size objects and Place arrange children. This work can list further parts, so
 * it repeats until the list is empty or the passes run out.
 */
#include "engine/screen/layout/LayoutPart.h"

#include "engine/base/Log.h"
#include "engine/base/Static.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Graphic.h"
#include "engine/screen/layout/LayoutElement.h"

static Static<std::vector<Ref<LayoutPart>>> s_listed;
static const LayoutPart* s_placing = nullptr;  // what it does to its children is no news to it

static std::vector<LayoutPart*> PartsOf(const Object& object) {
    std::vector<LayoutPart*> parts;
    for (Component* c : object.Components())
        if (auto* part = c->IsActive() ? dynamic_cast<LayoutPart*>(c) : nullptr) parts.push_back(part);
    return parts;
}

void LayoutPart::List() {
    // The flag keeps a part from being listed twice before the next pass.
    if (IsActive() && !std::exchange(m_isListed, true)) s_listed->push_back(this);
}

void LayoutPart::Mark(Object& object) {
    // The parent's layouts are told as well, since they may place this object by what it wants.
    for (Object* o : {&object, object.Parent().Get()})
        if (o)
            for (LayoutPart* part : PartsOf(*o)) part->OnChildren();
}

void LayoutPart::OnEnable() {
    Mark(GetObject());
}
void LayoutPart::OnDisable() {
    Mark(GetObject());
}
void LayoutPart::OnChildren() {
    if (s_placing == this) return;
    m_isDue = true;
    List();
}
// Leaves m_isDue alone, so RunMarked drops the part again if its size is still the one it last
// laid out.
void LayoutPart::OnPlaced() {
    List();
}

void LayoutPart::Rebuild(Object& object) {
    // Makes every active part here due, even at an unchanged size. RunMarked then also handles
    // whatever was already waiting elsewhere.
    for (auto& part : object.FindAllIn<LayoutPart>(Object::ACTIVE)) part->OnChildren();
    RunMarked();
}

void LayoutPart::RunMarked() {
    constexpr int MOST_PASSES = 10;
    static Static<bool> s_isTold;
    for (int pass = 0; pass < MOST_PASSES && !s_listed->empty(); ++pass) {
        std::vector<Ref<Object>> tops;
        // Takes the whole list away first, so that parts listed during the work below wait for the
        // next pass.
        for (auto& part : std::exchange(*s_listed, {})) {
            if (!part) continue;
            part->m_isListed = false;
            if (!part->IsActive()) continue;
            if (!std::exchange(part->m_isDue, false) && part->GetObject().Size() == part->m_laidSize)
                continue;
            // Its needs may be those of the layout that it stands in.
            Ref<Object> top = &part->GetObject();
            while (top->Parent() && !PartsOf(*top->Parent()).empty()) top = top->Parent();
            // Parts with a common top need just one run from there.
            if (std::find(tops.begin(), tops.end(), top) == tops.end()) tops.push_back(top);
        }
        for (int axis : {0, 1})  // heights follow from widths
            for (auto& top : tops) {
                Fit(*top, axis);
                Place(*top, axis);
            }
        if (pass == MOST_PASSES - 1 && !tops.empty() && !s_listed->empty() && !std::exchange(*s_isTold, true))
            Log::Warning("layouts undo each other's work in every frame, below " + tops[0]->Path());
    }
}

/// Fitters, from the inside out, so that groups see their children's sizes.
void LayoutPart::Fit(Object& object, int axis) {
    std::vector<LayoutPart*> parts = PartsOf(object);
    // Ends where the climb in RunMarked ends, at an object without active parts. Layouts further
    // down have a top of their own.
    if (parts.empty()) return;
    for (Object* child : object.Children())
        if (child->ActiveSelf()) Fit(*child, axis);
    for (LayoutPart* part : parts) part->Guard("FitItself", [&] { part->FitItself(axis); });
}

/// Groups, from the outside in.
void LayoutPart::Place(Object& object, int axis) {
    std::vector<LayoutPart*> parts = PartsOf(object);
    if (parts.empty()) return;
    for (LayoutPart* part : parts) {
        s_placing = part;
        part->Guard("PlaceChildren", [&] { part->PlaceChildren(axis); });
        s_placing = nullptr;
        // Kept for the comparison in RunMarked, which spares a part that was moved but not
        // resized.
        part->m_laidSize[axis] = object.Size()[axis];
    }
    for (Object* child : object.Children())
        if (child->ActiveSelf()) Place(*child, axis);
}

LayoutSize LayoutPart::Measure(Object& object, int axis) {
    std::optional<LayoutSize> need;
    const LayoutElement* element = nullptr;
    // A later part that states a need replaces an earlier one, and also that of a graphic. A
    // graphic counts only while no need has been found, and its minimum is 0, so it may be
    // squeezed.
    for (Component* c : object.Components()) {
        if (!c->IsActive()) continue;
        if (auto* part = dynamic_cast<LayoutPart*>(c)) {
            if (auto wanted = part->Need(axis)) need = wanted;
        } else if (auto* graphic = dynamic_cast<Graphic*>(c)) {
            if (need) continue;
            if (auto wanted = graphic->PreferredSize(axis)) need = LayoutSize{0, *wanted};
        } else if (auto* said = dynamic_cast<LayoutElement*>(c)) {
            element = said;
        }
    }
    LayoutSize size = need ? *need : LayoutSize{0, object.Size()[axis]};
    // Lets LineLayout::SizeOf tell a real wish from a size that the object merely happens to have.
    size.isWish = need.has_value();
    if (element) {
        float min = axis == 0 ? element->MinWidth() : element->MinHeight();
        float preferred = axis == 0 ? element->PreferredWidth() : element->PreferredHeight();
        float flexible = axis == 0 ? element->FlexibleWidth() : element->FlexibleHeight();
        if (preferred >= 0) size.preferred = preferred, size.isWish = true;
        if (min >= 0) size.min = min;
        // A minimum alone also serves as the wish: with nothing else said, a minimum of 50 on an
        // object 120 wide makes 50 preferred, not 120. It must follow the check of `preferred`,
        // which has precedence.
        if (min >= 0 && !size.isWish) size.preferred = min, size.isWish = true;
        if (flexible >= 0) size.flexible = flexible;
    }
    // LineLayout clamps between these two, which requires that the minimum is not the larger.
    size.preferred = std::max(size.preferred, size.min);
    return size;
}
