/*
 * Builds, copies and describes a value whose kind says which of its plain members counts. The
 * constructors set the kind together with that member, and the templates in the header check the
 * kind or the pointer before they read it. A mismatch ends in ThrowWrongType, which uses Describe
 * for its message.
 */
#include "engine/objects/Value.h"

#include "engine/base/Describe.h"
#include "engine/objects/ComponentClass.h"

List::List(std::initializer_list<Value> values) : std::vector<Value>(values) {}

Value::Value() = default;
Value::Value(bool value) : m_kind(Kind::BOOL), m_number(value) {}
Value::Value(int value) : m_kind(Kind::INT), m_number(value) {}
Value::Value(float value) : m_kind(Kind::FLOAT), m_float(value) {}
Value::Value(double value) : Value(static_cast<float>(value)) {}
Value::Value(std::string value) : m_kind(Kind::TEXT), m_text(std::move(value)) {}
Value::Value(std::string_view value) : Value(std::string(value)) {}
// Without this overload a string literal would become a bool, since that conversion is built in
// and ranks above one to std::string. The pointer must not be null.
Value::Value(const char* value) : Value(std::string(value)) {}
// Copies of the value share this one list, which is const for that reason; As<List> hands out a
// copy of its own.
Value::Value(List value) : m_kind(Kind::LIST), m_list(std::make_shared<List>(std::move(value))) {}
// A pointer to nothing travels as none.
Value::Value(Ptr<Record> record) : m_kind(record ? Kind::RECORD : Kind::NONE), m_record(std::move(record)) {}
// m_kind is declared before m_component, so it is set from the reference before that is moved
// away.
Value::Value(Ref<Component> component)
    : m_kind(component ? Kind::COMPONENT : Kind::NONE), m_component(std::move(component)) {}
Value::Value(const std::type_info& type, int value) : m_kind(Kind::ENUM), m_number(value), m_enum(&type) {}

// So does a component that has gone on the way.
Value::Value(const Value& other)
    : m_kind(other.m_kind == Kind::COMPONENT && !other.m_component ? Kind::NONE : other.m_kind),
      m_number(other.m_number),
      m_float(other.m_float),
      m_enum(other.m_enum),
      m_text(other.m_text),
      m_record(other.m_record),
      m_component(other.m_component),
      m_list(other.m_list) {}
Value::Value(Value&& other) noexcept = default;
// Takes the kind over as it stands, unlike the copy constructor: a component that has gone stays
// COMPONENT with an empty reference, for which Describe has its "no component".
Value& Value::operator=(const Value& other) = default;
Value& Value::operator=(Value&& other) noexcept = default;
Value::~Value() = default;

std::string Value::Describe() const {
    switch (m_kind) {
        case Kind::NONE:
            return "none";
        case Kind::BOOL:
            return m_number ? "bool true" : "bool false";
        case Kind::INT:
            return "int " + std::to_string(m_number);
        case Kind::FLOAT:
            return "float " + std::to_string(m_float);
        case Kind::TEXT:
            return "text \"" + m_text + "\"";
        case Kind::ENUM:
            return "enum " + std::to_string(m_number);
        case Kind::RECORD:
            return "record " + m_record->Class().Name();
        case Kind::COMPONENT:
            return m_component ? "component " + m_component->Class().Name() : "no component";
        case Kind::LIST:
            return "list of " + std::to_string(m_list->size());
    }
    return "";
}

void Value::ThrowWrongType(const std::type_info& wanted) const {
    throw std::runtime_error("a value holds " + Describe() + " where " + wanted.name() + " was expected");
}
