#pragma once
#include <cstdint>
#include <initializer_list>
#include <memory>
#include <string>
#include <type_traits>
#include <typeinfo>
#include <vector>

#include "engine/base/Record.h"
#include "engine/objects/Ref.h"

class Component;
class Value;

/// Several values in a row: `Open("ZiVuriScreen_Shop", List{ShopType::SILVER, 3})`.
struct List : std::vector<Value> {
    List() = default;
    List(std::initializer_list<Value> values);
};

/// What travels between screens and over the event bus: none, a bool, an int, a float, a text, an enum with
/// its type, a record, a component, or a `List`. One value and a list with one value are different things.
class Value {
public:
    Value();
    Value(bool value);
    Value(int value);
    Value(float value);
    Value(double value);
    Value(std::string value);
    Value(std::string_view value);
    Value(const char* value);
    Value(List value);
    Value(Ptr<Record> record);
    Value(Ref<Component> component);
    template <class E>
        requires std::is_enum_v<E>
    Value(E value) : Value(typeid(E), static_cast<int>(value)) {}
    template <class R>
        requires std::is_base_of_v<Record, R>
    Value(Ptr<R> record) : Value(Ptr<Record>(record)) {}
    template <class C>
        requires std::is_base_of_v<Component, C>
    Value(Ref<C> component) : Value(Ref<Component>(component)) {}
    template <class C>
        requires std::is_base_of_v<Component, C>
    Value(C* component) : Value(Ref<Component>(component)) {}

    Value(const Value& other);
    Value(Value&& other) noexcept;
    Value& operator=(const Value& other);
    Value& operator=(Value&& other) noexcept;
    ~Value();

    bool IsNone() const { return m_kind == Kind::NONE; }

    /// Whether it holds exactly a `T`; a record and a component answer for their bases, too.
    template <class T>
    bool Is() const {
        if constexpr (std::is_same_v<T, Value>)
            return true;
        else if constexpr (std::is_enum_v<T>)
            return m_kind == Kind::ENUM && *m_enum == typeid(T);
        else if constexpr (requires { typename Inner<T>::RecordType; })
            return dynamic_cast<typename Inner<T>::RecordType*>(m_record.Get()) != nullptr;
        else if constexpr (requires { typename Inner<T>::ComponentType; })
            return dynamic_cast<typename Inner<T>::ComponentType*>(m_component.Get()) != nullptr;
        else
            return m_kind == KindOf(static_cast<T*>(nullptr));
    }

    /// The value as a `T`; throws when it holds something else.
    template <class T>
    T As() const {
        if (!Is<T>()) ThrowWrongType(typeid(T));
        if constexpr (std::is_same_v<T, Value>)
            return *this;
        else if constexpr (std::is_same_v<T, float>)
            return m_float;
        else if constexpr (std::is_same_v<T, std::string>)
            return m_text;
        else if constexpr (std::is_same_v<T, List>)
            return *m_list;
        else if constexpr (requires { typename Inner<T>::RecordType; })
            return static_cast<typename Inner<T>::RecordType*>(m_record.Get());
        else if constexpr (requires { typename Inner<T>::ComponentType; })
            return static_cast<typename Inner<T>::ComponentType*>(m_component.Get());
        else
            return static_cast<T>(m_number);
    }

    /// "none", "int 5", "text abc" …: for log lines.
    std::string Describe() const;

private:
    enum class Kind : uint8_t { NONE, BOOL, INT, FLOAT, TEXT, ENUM, RECORD, COMPONENT, LIST };
    static constexpr Kind KindOf(bool*) { return Kind::BOOL; }
    static constexpr Kind KindOf(int*) { return Kind::INT; }
    static constexpr Kind KindOf(float*) { return Kind::FLOAT; }
    static constexpr Kind KindOf(std::string*) { return Kind::TEXT; }
    static constexpr Kind KindOf(List*) { return Kind::LIST; }

    template <class T>
    struct Inner {};
    template <class T>
    struct Inner<Ptr<T>> {
        using RecordType = T;
    };
    template <class T>
    struct Inner<Ref<T>> {
        using ComponentType = T;
    };

    Value(const std::type_info& type, int value);
    [[noreturn]] void ThrowWrongType(const std::type_info& wanted) const;

    // Plain members, of which the kind says which one counts: a std::variant in a header that everything
    // includes takes half a second of every compilation.
    Kind m_kind = Kind::NONE;
    int m_number = 0;  // BOOL, INT and ENUM
    float m_float = 0;
    const std::type_info* m_enum = nullptr;
    std::string m_text;
    Ptr<Record> m_record;
    Ref<Component> m_component;
    std::shared_ptr<const List> m_list;
};
