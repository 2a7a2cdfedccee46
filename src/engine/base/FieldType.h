#pragma once
#include <array>
#include <cstddef>
#include <cstdint>
#include <functional>
#include <string>
#include <string_view>
#include <type_traits>
#include <typeindex>
#include <vector>

#include "engine/base/Color.h"
#include "engine/base/Ptr.h"

class Object;
class Record;
struct Binding;
struct SceneElement;
template <class T>
class Ref;
template <class K, class V>
class OrderedMap;

/// What a described field holds, so that one piece of code reads, writes and copies the fields of every
/// record and component. Made by `FieldTypeOf<T>()`.
struct FieldType {
    enum Kind {
        BOOL,
        INT,    // whole number or enum, of `size` bytes
        FLOAT,  // of `size` bytes: 4 or 8
        TEXT,
        VECTOR,  // floats in a row, `size` / 4 of them
        COLOR,
        RECORD,   // a record inside this one
        POINTER,  // Ptr to a record
        LIST,     // std::vector of `element`
        ARRAY,    // std::array of `element`
        MAP,      // OrderedMap from `key` to `element`
        REF,      // Ref to an object or a component
        ASSET,    // Ptr to a picture, a curve …: found by name
        EVENT,    // Event: a scene file binds operations to it
        OTHER,    // only copied
    };
    Kind kind = OTHER;
    uint32_t size = 0;
    bool isSigned = true;
    std::type_index type = typeid(void);
    const FieldType* element = nullptr;
    const FieldType* key = nullptr;

    void (*copy)(void* to, const void* from) = nullptr;
    bool (*isEmpty)(const void* field) = nullptr;  // REF, ASSET and POINTER

    // RECORD and POINTER: the record itself; a POINTER can be empty, `make` gives it a new one.
    Record* (*record)(void* field) = nullptr;
    Record* (*make)(void* field) = nullptr;
    void (*point)(void* field, Record* record) = nullptr;  // POINTER

    // LIST, ARRAY and MAP.
    size_t (*count)(const void* list) = nullptr;
    void (*resize)(void* list, size_t count) = nullptr;  // LIST; a MAP is emptied
    void* (*at)(void* list, size_t place) = nullptr;     // LIST and ARRAY
    void* (*add)(void* map, const void* key) = nullptr;  // MAP: null when the key is there
    using Visitor = std::function<void(const void* key, void* value)>;
    void (*walk)(void* map, const Visitor& visit) = nullptr;  // MAP, in its order

    // REF: points the field to this object or to the component of the wanted class that it has; false when
    // there is none.
    bool (*refer)(void* field, Object* object) = nullptr;
    Object* (*target)(const void* field) = nullptr;  // the object, or that of the component; null when empty
    // ASSET: takes what was found under a name; false when that is of another class.
    bool (*take)(void* field, Counted* asset) = nullptr;
    // Types that read themselves: with `static std::optional<T> Parse(std::string_view)` from an attribute;
    // an ASSET with `static Ptr<T> Read(const SceneElement&)` from an element that is written in place of its
    // name.
    bool (*parse)(void* field, std::string_view text) = nullptr;  // false when it is no such value
    void (*read)(void* field, const SceneElement& element) = nullptr;
    // EVENT: what scene files have bound to it.
    std::vector<Binding>& (*bindings)(void* field) = nullptr;
};

template <class T>
const FieldType* FieldTypeOf();

namespace fields {

template <class T>
inline constexpr bool isComponentRef = false;
template <class T>
inline constexpr bool isComponentRef<Ref<T>> = true;

template <class T>
struct Parts {
    static constexpr bool isPtr = false, isList = false, isArray = false, isMap = false;
};
template <class T>
struct Parts<Ptr<T>> : Parts<void> {
    static constexpr bool isPtr = true;
    using Element = T;
};
template <class T>
struct Parts<std::vector<T>> : Parts<void> {
    static constexpr bool isList = true;
    using Element = T;
};
template <class T, size_t N>
struct Parts<std::array<T, N>> : Parts<void> {
    static constexpr bool isArray = true;
    using Element = T;
};
template <class K, class V>
struct Parts<OrderedMap<K, V>> : Parts<void> {
    static constexpr bool isMap = true;
    using Key = K;
    using Element = V;
};

// Defined where objects are known: sets `field` (a Ref<T>) from an object.
template <class T>
bool Refer(void* field, Object* object);
template <class T>
Object* Target(const void* field);

template <class T>
FieldType Make() {
    using P = Parts<T>;
    FieldType t;
    t.size = sizeof(T);
    t.type = typeid(T);
    t.copy = [](void* to, const void* from) { *static_cast<T*>(to) = *static_cast<const T*>(from); };
    if constexpr (P::isPtr || isComponentRef<T>)
        t.isEmpty = [](const void* field) { return !*static_cast<const T*>(field); };
    if constexpr (std::is_same_v<T, bool>) {
        t.kind = FieldType::BOOL;
    } else if constexpr (std::is_integral_v<T> || std::is_enum_v<T>) {
        t.kind = FieldType::INT;
        t.isSigned = std::is_enum_v<T> || std::is_signed_v<T>;
    } else if constexpr (std::is_floating_point_v<T>) {
        t.kind = FieldType::FLOAT;
    } else if constexpr (std::is_same_v<T, std::string>) {
        t.kind = FieldType::TEXT;
    } else if constexpr (std::is_same_v<T, Color>) {
        t.kind = FieldType::COLOR;
    } else if constexpr (requires(T v) {
                             v.x + v.y;
                             typename T::value_type;
                         }) {
        t.kind = FieldType::VECTOR;
    } else if constexpr (std::is_base_of_v<Record, T>) {
        t.kind = FieldType::RECORD;
        t.record = t.make = [](void* field) -> Record* { return static_cast<T*>(field); };
    } else if constexpr (P::isPtr) {
        using E = typename P::Element;
        if constexpr (std::is_const_v<E>) {
            t.kind = FieldType::OTHER;  // a row of a table: nobody writes to it, so copies share it
        } else if constexpr (std::is_base_of_v<Record, E>) {
            t.kind = FieldType::POINTER;
            t.element = FieldTypeOf<E>();
            t.record = [](void* field) -> Record* { return static_cast<T*>(field)->Get(); };
            t.point = [](void* field, Record* record) { *static_cast<T*>(field) = dynamic_cast<E*>(record); };
            if constexpr (std::is_default_constructible_v<E>)
                t.make = [](void* field) -> Record* {
                    *static_cast<T*>(field) = New<E>();
                    return static_cast<T*>(field)->Get();
                };
        } else {
            t.kind = FieldType::ASSET;
            t.take = [](void* field, Counted* asset) {
                E* wanted = dynamic_cast<E*>(asset);
                *static_cast<T*>(field) = wanted;
                return wanted != nullptr;
            };
            if constexpr (requires(const SceneElement& element) { E::Read(element); })
                t.read = [](void* field, const SceneElement& element) {
                    *static_cast<T*>(field) = E::Read(element);
                };
        }
    } else if constexpr (P::isList || P::isArray) {
        t.kind = P::isList ? FieldType::LIST : FieldType::ARRAY;
        t.element = FieldTypeOf<typename P::Element>();
        t.count = [](const void* list) { return static_cast<const T*>(list)->size(); };
        t.at = [](void* list, size_t place) -> void* { return &(*static_cast<T*>(list))[place]; };
        if constexpr (P::isList) t.resize = [](void* list, size_t n) { static_cast<T*>(list)->resize(n); };
    } else if constexpr (P::isMap) {
        using K = typename P::Key;
        t.kind = FieldType::MAP;
        t.element = FieldTypeOf<typename P::Element>();
        t.key = FieldTypeOf<K>();
        t.count = [](const void* map) -> size_t { return static_cast<const T*>(map)->Count(); };
        t.resize = [](void* map, size_t) { static_cast<T*>(map)->Clear(); };
        t.add = [](void* map, const void* key) -> void* {
            T& m = *static_cast<T*>(map);
            const K& k = *static_cast<const K*>(key);
            return m.Has(k) ? nullptr : &m[k];
        };
        t.walk = [](void* map, const FieldType::Visitor& visit) {
            for (auto& entry : *static_cast<T*>(map)) visit(&entry.first, &entry.second);
        };
    } else if constexpr (isComponentRef<T>) {
        t.kind = FieldType::REF;
        t.refer = &Refer<T>;
        t.target = &Target<T>;
    } else if constexpr (requires { typename T::IsEvent; }) {
        t.kind = FieldType::EVENT;
        t.bindings = [](void* field) -> std::vector<Binding>& { return static_cast<T*>(field)->Bindings(); };
    } else if constexpr (requires(std::string_view text) { T::Parse(text); }) {
        t.parse = [](void* field, std::string_view text) {
            auto value = T::Parse(text);
            if (value) *static_cast<T*>(field) = *std::move(value);
            return value.has_value();
        };
    }
    return t;
}

}  // namespace fields

template <class T>
const FieldType* FieldTypeOf() {
    static const FieldType type = fields::Make<T>();
    return &type;
}
