#pragma once
#include <array>
#include <functional>
#include <string_view>

#include "engine/objects/Ref.h"

class Object;

/// One property of one object, found by its name, as tracks of clips change it:
///
///     position scale rotation   three numbers; a turn in degrees
///     offset size               two, of a rectangle
///     angle                     degrees around z
///     active                    0 or 1
///     alpha                     of its group, else of its graphic
///     color                     of its graphic
///     sprite                    of its image, by name
///     frame                     of its figure, by name
///     _RimPower, _RimColor …    of its own material on a board: a number, or with such an ending a colour
///     Image.m_amount, amount …  any field that one of its components describes, also texts
struct AnimatedProperty {
    using Numbers = std::array<float, 4>;

    Ref<Tracked> owner;  // the object or component; the calls below need it alive
    int count = 0;       // of its numbers; 0: it takes texts
    std::function<Numbers()> get;
    std::function<void(const Numbers&)> set;
    std::function<void(std::string_view)> setText;
    std::function<std::function<void()>()> keep;  // makes a call that gives it its present value again

    explicit operator bool() const { return static_cast<bool>(owner); }

    /// Empty when the object has nothing of that name.
    static AnimatedProperty Find(Object& object, std::string_view name);
};
