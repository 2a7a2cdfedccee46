#pragma once
#include <functional>
#include <string_view>

#include "framework/elements/Element.h"

namespace Cells {

using Fill = std::function<void(Object& cell, int index)>;

/// What the cell's object carries: a component, or the `Object` itself. Throws when it has no such one.
template <class Cell>
Cell& Of(Object& object) {
    if constexpr (std::is_same_v<Cell, Object>)
        return object;
    else
        return *object.Get<Cell>();
}

/// Fills with copies of the items, so that a list may scroll long after they have changed.
template <class Cell, class Items, class F>
Fill FromItems(const Items& items, F fill) {
    return [kept = std::vector(std::begin(items), std::end(items)), fill](Object& cell, int index) {
        const auto& item = kept[static_cast<size_t>(index)];
        if constexpr (std::is_invocable_v<F, Cell&, decltype(item), int>)
            std::invoke(fill, Of<Cell>(cell), item, index);
        else
            std::invoke(fill, Of<Cell>(cell), item);
    };
}

/// "HeroItem_007"; tutorials and tours find cells by it. A name with a place, "Slot_{0}", is a pattern.
std::string Name(std::string_view name, int index);

void Clear(const Element& parent, const Element& kept = {});  // all children of `parent` but that one
Object& Add(const Element& parent, const Element& cell, int index, const Fill& fill,
            std::string_view name = {});
void Show(const Element& parent, const Element& cell, int count, const Fill& fill,
          std::string_view name = {});

/// Draws now what the cells in there have put off: a list may scroll after their turn in the frame.
void DrawDue(Object& cell);

}  // namespace Cells

/// A few cells in a layout: what `parent` held goes, and a copy of `cell` comes for each item. The copies are
/// named after the template, "Reward_000", or after `name`. `fill` takes the cell and the item, and may take
/// the index, too. For what scrolls there is `CardList`.
///
///     ShowCells(m_Rewards, m_RewardCell, rewards, &RewardCell::SetReward);
template <class Cell, class Items, class F>
void ShowCells(const Element& parent, const Ref<Cell>& cell, const Items& items, F fill,
               std::string_view name = {}) {
    Cells::Show(parent, cell, static_cast<int>(std::size(items)), Cells::FromItems<Cell>(items, fill), name);
}
