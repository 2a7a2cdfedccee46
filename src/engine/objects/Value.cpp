#include "engine/objects/Value.h"

#include "engine/base/Describe.h"
#include "engine/objects/ComponentClass.h"

std::string Value::Describe() const {
    struct Words {
        std::string operator()(std::monostate) { return "none"; }
        std::string operator()(bool value) { return value ? "bool true" : "bool false"; }
        std::string operator()(int value) { return "int " + std::to_string(value); }
        std::string operator()(float value) { return "float " + std::to_string(value); }
        std::string operator()(const std::string& value) { return "text \"" + value + "\""; }
        std::string operator()(const Enum& value) { return "enum " + std::to_string(value.value); }
        std::string operator()(const Ptr<Record>& value) {
            return value ? "record " + value->Class().Name() : "no record";
        }
        std::string operator()(const Ref<Component>& value) {
            return value ? "component " + value->Class().Name() : "no component";
        }
        std::string operator()(const Ptr<Items>& value) {
            return "list of " + std::to_string(value->list.size());
        }
    };
    return std::visit(Words(), m_value);
}

void Value::ThrowWrongType(std::type_index wanted) const {
    throw std::runtime_error("a value holds " + Describe() + " where " + wanted.name() + " was expected");
}
