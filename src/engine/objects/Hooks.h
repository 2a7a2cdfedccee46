#pragma once
#include <cstdint>
#include <type_traits>

class Component;

/// The hooks that are called often, so that a component is only asked for those that its class has.
enum Hook : uint8_t { UPDATE = 1, LATE_UPDATE = 2, PLACED = 4, RESIZE = 8, CHILDREN = 16, ANIMATE = 32 };

// A hook that a class has not overridden still has the type of an operation of Component. One that cannot be
// reached here is one that the class has overridden out of sight.
#define HAS_HOOK(T, Name)                                                      \
    [] {                                                                       \
        if constexpr (requires { &T::Name; })                                  \
            return !std::is_same_v<decltype(&T::Name), void (Component::*)()>; \
        else                                                                   \
            return true;                                                       \
    }()

template <class T>
constexpr uint8_t HooksOf() {
    return (HAS_HOOK(T, OnUpdate) ? UPDATE : 0) | (HAS_HOOK(T, OnLateUpdate) ? LATE_UPDATE : 0) |
           (HAS_HOOK(T, OnPlaced) ? PLACED : 0) | (HAS_HOOK(T, OnResize) ? RESIZE : 0) |
           (HAS_HOOK(T, OnChildren) ? CHILDREN : 0) | (HAS_HOOK(T, OnAnimate) ? ANIMATE : 0);
}
