/*
 * Copies a template cell for each index, names, fills and draws it, after Clear has removed what
 * the parent held.
 */
#include "menus/shared/Cells.h"

#include "engine/base/Format.h"
#include "framework/elements/Hierarchy.h"
#include "menus/shared/Card.h"

namespace Cells {

std::string Name(std::string_view name, int index) {
    // "Reward" with 7 becomes "Reward_007", and "Slot_{0}" becomes "Slot_7".
    return name.find('{') != name.npos ? Format(name, index) : Format("{0}_{1:D3}", name, index);
}

void Clear(const Element& parent, const Element& kept) {
    // Walks a copy of the list, so changes to the children cannot upset the loop. The kept
    // template is hidden as well.
    for (Object* child : std::vector(parent->Children())) {
        child->SetActive(false);
        if (child != kept.Get()) child->Destroy();  // not now: a tap on it may be what has led here
    }
}

Object& Add(const Element& parent, const Element& cell, int index, const Fill& fill, std::string_view name) {
    Object& copy = *UtilFunction::AddChild(parent, Ref<Object>(cell), true);
    copy.SetName(Name(name.empty() ? cell->Name() : name, index));
    // The template is usually hidden by Clear, and its copy would be too.
    copy.SetActive(true);
    fill(copy, index);
    DrawDue(copy);
    return copy;
}

void Show(const Element& parent, const Element& cell, int count, const Fill& fill, std::string_view name) {
    Clear(parent, cell);
    for (int index = 0; index < count; ++index) Add(parent, cell, index, fill, name);
}

void DrawDue(Object& cell) {
    // Hidden cards keep their mark and draw once they are shown.
    for (const Ref<Card>& card : cell.FindAllIn<Card>())
        if (card && card->IsActive()) card->DrawIfDue();
}

}  // namespace Cells
