#pragma once
#include <string>
#include <string_view>
#include <typeindex>
#include <vector>

#include "engine/base/FieldType.h"
#include "engine/base/ForEach.h"
#include "engine/objects/Component.h"
#include "engine/objects/Hooks.h"
#include "engine/objects/Object.h"

/// Makes a component known to scene files, in its .cpp:
///
///     COMPONENT(ZiVuriPopup_Language, SSController) FIELDS(m_Choices) HANDLERS(OnButton_Ok)
///     NEEDS(m_Choices);
///
/// Scene files set the FIELDS and call the HANDLERS by name; those of the base are inherited. Loading fails
/// where a scene leaves out what NEEDS names. Fields and handlers are `protected` or `public`.
#define COMPONENT(Type, Base)                   \
    namespace {                                 \
    struct Type##_Class : Type {                \
        using Self = Type##_Class;              \
        static const ComponentClass& described; \
    };                                          \
    }                                           \
    const ComponentClass& Type##_Class::described = ComponentClass::Add<Type, Base>(#Type)
#define FIELDS(...) .Fields({FOR_EACH(FIELDS_ENTRY, __VA_ARGS__)})
#define FIELDS_ENTRY(name) ComponentClass::MakeField(#name, &Self::name),
#define HANDLERS(...) .Handlers({FOR_EACH(HANDLERS_ENTRY, __VA_ARGS__)})
#define HANDLERS_ENTRY(name) {#name, ComponentClass::MakeHandler<&Self::name>()},
#define NEEDS(...) .Needs(#__VA_ARGS__)

/// What scene files can say of one class of components.
class ComponentClass {
public:
    struct Field {
        std::string name;
        ptrdiff_t offset = 0;
        const FieldType* type = nullptr;

        void* In(Component& component) const { return reinterpret_cast<char*>(&component) + offset; }
    };
    struct NamedHandler {
        std::string name;
        Handler call;
    };

    const std::string& Name() const { return m_name; }
    uint8_t Hooks() const { return m_hooks; }
    Component* Make() const;  // the caller owns it; throws for a class that is only a base

    /// By its name, which a scene file may write without "m_" and "Is", and small: `cache` is m_IsCache.
    const Field* FindField(std::string_view name) const;
    Handler FindHandler(std::string_view name) const;
    std::vector<const Field*> AllFields() const;  // those of the bases first
    std::vector<std::string> AllNeeds() const;

    static const ComponentClass* Find(std::string_view name);  // null when nobody has described it
    static const ComponentClass& Of(const Component& component);

    /// A field of a plain struct that the component holds, as if it were its own.
    template <class O, class C, class T, class P>
    ComponentClass& Part(const char* name, O C::* outer, T P::* inner) {
        m_fields.push_back(MakeField(name, inner));
        m_fields.back().offset += MakeField(name, outer).offset;
        return *this;
    }

    // For the macros.
    template <class T, class Base>
    static ComponentClass& Add(const char* name) {
        static_assert(std::is_base_of_v<Base, T>);
        Component* (*make)() = nullptr;
        if constexpr (!std::is_abstract_v<T>) make = [] { return static_cast<Component*>(new T()); };
        return Add(typeid(T), typeid(Base), name, HooksOf<T>(), make);
    }
    template <class T, class C>
    static Field MakeField(const char* name, T C::* field) {
        static_assert(sizeof field == sizeof(ptrdiff_t));  // it is the field's offset
        ptrdiff_t offset;
        std::memcpy(&offset, &field, sizeof offset);
        return {name, offset, FieldTypeOf<T>()};
    }
    template <auto Operation>
    static Handler MakeHandler() {
        return &Call<Operation>;
    }
    ComponentClass& Fields(std::vector<Field> fields);
    ComponentClass& Handlers(std::vector<NamedHandler> handlers);
    ComponentClass& Needs(std::string_view names);

private:
    static ComponentClass& Add(std::type_index type, std::type_index base, const char* name, uint8_t hooks,
                               Component* (*make)());
    const ComponentClass* Base() const;

    template <auto Operation, class C, class... A>
    static void CallWith(void (C::*)(A...), Component& component, const Value& argument) {
        auto& self = static_cast<C&>(component);
        if constexpr (sizeof...(A) == 0)
            (self.*Operation)();
        else
            (self.*Operation)(argument.As<std::remove_cvref_t<A>>()...);
    }
    template <auto Operation>
    static void Call(Component& component, const Value& argument) {
        CallWith<Operation>(Operation, component, argument);
    }

    std::string m_name;
    std::type_index m_base = typeid(void);
    uint8_t m_hooks = 0;
    Component* (*m_make)() = nullptr;
    std::vector<Field> m_fields;
    std::vector<NamedHandler> m_handlers;
    std::vector<std::string> m_needs;
};

namespace fields {

// A field of a scene file that names an object takes the object, or the component of its class that this has.
template <class R>
bool Refer(void* field, Object* object) {
    auto& ref = *static_cast<R*>(field);
    if constexpr (std::is_same_v<R, Ref<Object>>)
        ref = object;
    else
        ref = object ? object->Get<std::remove_reference_t<decltype(*ref)>>() : R();
    return static_cast<bool>(ref) || !object;
}

template <class R>
Object* Target(const void* field) {
    auto* target = static_cast<const R*>(field)->Get();
    if constexpr (std::is_same_v<R, Ref<Object>>)
        return target;
    else
        return target ? &target->GetObject() : nullptr;
}

}  // namespace fields
