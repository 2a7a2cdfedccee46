#pragma once
#include <optional>
#include <string>
#include <type_traits>
#include <typeindex>
#include <variant>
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
    Value() = default;
    Value(bool value) : m_value(value) {}
    Value(int value) : m_value(value) {}
    Value(float value) : m_value(value) {}
    Value(double value) : m_value(static_cast<float>(value)) {}
    Value(std::string value) : m_value(std::move(value)) {}
    Value(std::string_view value) : m_value(std::string(value)) {}
    Value(const char* value) : m_value(std::string(value)) {}
    Value(List value) : m_value(New<Items>(std::move(value))) {}
    template <class E>
    requires std::is_enum_v<E> Value(E value) : m_value(Enum{typeid(E), static_cast<int>(value)}) {}
    template <class R>
    requires std::is_base_of_v<Record, R> Value(Ptr<R> record) : m_value(Ptr<Record>(record)) {}
    template <class C>
    requires std::is_base_of_v<Component, C> Value(Ref<C> component) : m_value(Ref<Component>(component)) {}
    template <class C>
    requires std::is_base_of_v<Component, C> Value(C* component) : m_value(Ref<Component>(component)) {}

    bool IsNone() const { return std::holds_alternative<std::monostate>(m_value); }

    /// Whether it holds exactly a `T`; a record and a component answer for their bases, too.
    template <class T>
    bool Is() const {
        return Find<T>().has_value();
    }

    /// The value as a `T`; throws when it holds something else.
    template <class T>
    T As() const {
        auto found = Find<T>();
        if (!found) ThrowWrongType(typeid(T));
        return *std::move(found);
    }

    /// "none", "int 5", "text abc" …: for log lines.
    std::string Describe() const;

private:
    struct Enum {
        std::type_index type;
        int value;
    };
    struct Items : Counted {
        Items(List l) : list(std::move(l)) {}
        List list;
    };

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

    template <class T>
    std::optional<T> Find() const {
        if constexpr (std::is_same_v<T, Value>) {
            return *this;
        } else if constexpr (std::is_enum_v<T>) {
            auto* e = std::get_if<Enum>(&m_value);
            if (e && e->type == typeid(T)) return static_cast<T>(e->value);
        } else if constexpr (std::is_same_v<T, List>) {
            if (auto* items = std::get_if<Ptr<Items>>(&m_value)) return (*items)->list;
        } else if constexpr (requires { typename Inner<T>::RecordType; }) {
            if (auto* record = std::get_if<Ptr<Record>>(&m_value))
                if (auto same = record->template As<typename Inner<T>::RecordType>()) return same;
        } else if constexpr (requires { typename Inner<T>::ComponentType; }) {
            if (auto* component = std::get_if<Ref<Component>>(&m_value))
                if (auto same = component->template As<typename Inner<T>::ComponentType>()) return same;
        } else {
            if (auto* value = std::get_if<T>(&m_value)) return *value;
        }
        return {};
    }
    [[noreturn]] void ThrowWrongType(std::type_index wanted) const;

    std::variant<std::monostate, bool, int, float, std::string, Enum, Ptr<Record>, Ref<Component>, Ptr<Items>>
        m_value;
};

inline List::List(std::initializer_list<Value> values) : std::vector<Value>(values) {}
