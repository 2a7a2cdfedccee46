#pragma once
#include "engine/objects/Component.h"
#include "framework/elements/Hierarchy.h"

/// Base of what stands behind the tabs of the `WidgetsPage`: samples of one kind each.
class WidgetsTab : public Component {
protected:
    /// Has the guide of the page say it.
    void Say(std::string_view text);

    /// Shows a copy of a cell that is hidden itself, beside it or below `parent`.
    template <class T>
    static Ref<T> Show(const Ref<T>& cell, Ref<Object> parent = {}) {
        Ref<T> copy = UtilFunction::AddChild(parent ? parent : cell->GetObject().Parent(), cell);
        copy->GetObject().SetActive(true);
        return copy;
    }
};
