/*
 * Keeps the register of component classes, by type and by name. COMPONENT fills it from static
 * initialisers: Add makes the entry, and Fields, Handlers and Needs extend the one it returns.
 * Lookups start at a class and climb through the stored type of its base. Entries are never
 * removed and a std::map does not move them, so pointers to classes stay valid.
 */
#include "engine/objects/ComponentClass.h"

#include "engine/base/Split.h"

#include <cxxabi.h>
#include <cstdio>

#include <map>

namespace {

// The names point into `byType`, which owns the classes; this needs a map whose nodes keep their
// addresses.
struct Registry {
    std::map<std::type_index, ComponentClass> byType;
    std::map<std::string, const ComponentClass*, std::less<>> byName;
};
// Made at first use, since static initialisers of different .cpp files run in no fixed order and
// any of them may come first.
Registry& Classes() {
    static Registry registry;
    return registry;
}

// The demangled name is allocated with malloc, hence std::free. Where demangling fails it is null,
// and the raw type name serves instead.
std::string PlainName(const char* typeName) {
    int status = 0;
    std::unique_ptr<char, void (*)(void*)> name(abi::__cxa_demangle(typeName, nullptr, nullptr, &status),
                                                std::free);
    return name ? name.get() : typeName;
}

// Fits the full name, or the name without both prefixes and with the first letter in either case.
// For m_IsCache, `cache` and `Cache` fit, but `IsCache` does not, as only "Cache" is left to
// compare. The check for an empty name guards the look at its first letter.
bool IsCalled(std::string_view field, std::string_view name) {
    if (field == name) return true;
    if (field.starts_with("m_")) field.remove_prefix(2);
    if (field.starts_with("Is")) field.remove_prefix(2);
    return field.size() == name.size() && !name.empty() && (field[0] | 32) == (name[0] | 32) &&
           field.substr(1) == name.substr(1);
}

}  // namespace

ComponentClass& ComponentClass::Add(std::type_index type, std::type_index base, const char* name,
                                    uint8_t hooks, Component* (*make)()) {
    ComponentClass& added = Classes().byType[type];
    // The linker makes one class of two that have the same name, and says nothing.
    if (Classes().byName.contains(name)) std::fprintf(stderr, "Two components are called %s.\n", name);
    added.m_name = name;
    added.m_base = base;
    added.m_hooks = hooks;
    added.m_make = make;
    // Of two classes with one name, the one added last is found by it.
    Classes().byName[name] = &added;
    return added;
}

ComponentClass& ComponentClass::Fields(std::vector<Field> fields) {
    std::ranges::move(fields, std::back_inserter(m_fields));
    return *this;
}

ComponentClass& ComponentClass::Handlers(std::vector<NamedHandler> handlers) {
    std::ranges::move(handlers, std::back_inserter(m_handlers));
    return *this;
}

ComponentClass& ComponentClass::Needs(std::string_view names) {
    for (auto name : Split(names, ',')) m_needs.emplace_back(Trim(name));
    return *this;
}

// Null ends every climb: at a base that nobody has entered, and at void, which an entry has until
// Add gives it a base.
const ComponentClass* ComponentClass::Base() const {
    auto found = Classes().byType.find(m_base);
    return found == Classes().byType.end() ? nullptr : &found->second;
}

Component* ComponentClass::Make() const {
    // There is nothing to call for an abstract class, nor for one that is known only through Of.
    if (!m_make) throw std::logic_error(m_name + " is only a base");
    return m_make();
}

// The class itself is searched before its bases, so its own field hides an inherited one of the
// same name.
const ComponentClass::Field* ComponentClass::FindField(std::string_view name) const {
    for (const ComponentClass* c = this; c; c = c->Base())
        for (auto& field : c->m_fields)
            if (IsCalled(field.name, name)) return &field;
    return nullptr;
}

// Unlike fields, handlers must be written exactly as in the code.
Handler ComponentClass::FindHandler(std::string_view name) const {
    for (const ComponentClass* c = this; c; c = c->Base())
        for (auto& handler : c->m_handlers)
            if (handler.name == name) return handler.call;
    return nullptr;
}

std::vector<const ComponentClass::Field*> ComponentClass::AllFields() const {
    auto all = Base() ? Base()->AllFields() : std::vector<const Field*>();
    for (auto& field : m_fields) all.push_back(&field);
    return all;
}

std::vector<std::string> ComponentClass::AllNeeds() const {
    auto all = Base() ? Base()->AllNeeds() : std::vector<std::string>();
    all.insert(all.end(), m_needs.begin(), m_needs.end());
    return all;
}

const ComponentClass* ComponentClass::Find(std::string_view name) {
    auto found = Classes().byName.find(name);
    return found == Classes().byName.end() ? nullptr : found->second;
}

// typeid gives the actual class, not Component. A class that nobody has described is entered here
// with a readable name only: no base, fields, handlers or hooks. An entry that exists is left
// untouched.
const ComponentClass& ComponentClass::Of(const Component& component) {
    auto [found, isNew] = Classes().byType.try_emplace(typeid(component));
    if (isNew) found->second.m_name = PlainName(typeid(component).name());
    return found->second;
}
