#pragma once
#include <concepts>

#include "engine/objects/Object.h"

/// What the helpers of screens take: an object, or a component that stands for its object. It may be missing.
class Element : public Ref<Object> {
public:
    Element() = default;
    Element(Object* object) : Ref(object) {}
    Element(const Component* part) : Ref(part ? &part->GetObject() : nullptr) {}
    Element(const Ref<Object>& object) : Ref(object) {}
    template <std::derived_from<Component> T>
    Element(const Ref<T>& part) : Element(part.Get()) {}
};
