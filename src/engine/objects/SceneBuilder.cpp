/*
 * Builds a tree of objects from a tree of scene elements in two passes. The first walks down from
 * the root, makes objects and components and sets plain values at once; what names another object,
 * an operation or a field higher up is queued in m_later, together with the check for needed
 * fields. Build runs the queue in order once the whole tree stands, so names may point forward in
 * the file. Queued work holds references to elements and addresses of fields, so these must stay
 * in place until Build returns. Mistakes in the scene are reported on their element and building
 * goes on.
 */
#include "engine/objects/SceneBuilder.h"

#include <sstream>

#include <sstream>

#include "engine/base/Describe.h"
#include "engine/base/Numbers.h"
#include "engine/objects/ComponentClass.h"
#include "engine/objects/FieldText.h"
#include "engine/objects/PlaceText.h"

namespace {

/// `<image>` carries the class Image.
std::string ClassOfTag(const std::string& tag) {
    std::string name = tag;
    if (!name.empty()) name[0] = static_cast<char>(std::toupper(static_cast<unsigned char>(name[0])));
    return name;
}

/// The object that a path in a scene file means: below this object, or below the nearest one above it that
/// has it.
Object* FindNamed(Object& from, std::string_view path) {
    if (path == ".") return &from;
    std::string_view first = path.substr(0, path.find('/'));
    for (Ref<Object> above = &from; above; above = above->Parent()) {
        Ref<Object> found = above->Find(first);
        // A first name found without the rest below it does not end the search: for "Panel/Title"
        // a Panel that has no Title is passed over and the next object above is asked.
        if (found && first.size() < path.size()) found = found->FindPath(path.substr(first.size() + 1));
        if (found) return found.Get();
    }
    return nullptr;
}

/// "OnTab(2)", "OnName('x')", "OnClose" for the nearest component above that has such an operation.
std::string Bind(std::vector<Binding>& bindings, Object& object, std::string_view text) {
    // Added to the list only at the end, so a failed binding leaves the list as it was and gives
    // back the error text.
    Binding binding;
    size_t open = text.find('(');
    binding.operation = text.substr(0, open);
    if (open != std::string_view::npos) {
        // For "OnTab(2)" the bracket is at 5 and the last ')' at 7, which leaves one character
        // from 6: "2".
        std::string_view argument = text.substr(open + 1, text.rfind(')') - open - 1);
        if (argument.starts_with('\''))
            argument = argument.substr(1, argument.size() - 2), binding.argument = argument;
        else if (argument == "true" || argument == "false")
            binding.argument = argument == "true";
        else if (auto number = ParseInt(argument))
            binding.argument = static_cast<int>(*number);
        else if (auto share = ParseFloat(argument))
            binding.argument = *share;
        else
            return "what stands in the brackets is no value";
    }
    // Starts at the object itself; once a target is set, later components and objects no longer
    // replace it, so the nearest wins.
    for (Ref<Object> above = &object; above; above = above->Parent())
        for (Component* c : above->Components())
            if (!binding.target && c->Class().FindHandler(binding.operation)) binding.target = c;
    if (!binding.target) return "no component above has the operation " + binding.operation;
    bindings.push_back(std::move(binding));
    return "";
}

/// Puts the object, or its component of the wanted class, into the nearest field of that name above it.
std::string PutIntoField(Object& object, const std::string& name) {
    for (Ref<Object> above = object.Parent(); above; above = above->Parent()) {
        for (Component* c : above->Components()) {
            auto* field = c->Class().FindField(name);
            if (!field) continue;
            void* place = field->In(*c);
            const FieldType* type = field->type;
            if (type->kind == FieldType::LIST) {
                // Each object that names a list adds an element of its own at the end, in the
                // order of the queue.
                type->resize(place, type->count(place) + 1);
                place = type->at(place, type->count(place) - 1);
                type = type->element;
            }
            // The nearest field of this name decides: when its type does not fit, the search does
            // not go further up.
            if (type->kind != FieldType::REF) return name + " does not take objects";
            return type->refer(place, &object) ? "" : "the element is not what " + name + " takes";
        }
    }
    return "no component above has the field " + name;
}

}  // namespace

Ref<Object> SceneBuilder::Build(const SceneElement& root, std::string_view controller) {
    SceneBuilder builder;
    Ref<Object> object = Object::MakeApart("");
    builder.BuildObject(root, *object, controller);
    // This walks the vector itself, so no queued job may add another.
    for (auto& later : builder.m_later) later();
    return object;
}

void SceneBuilder::BuildObject(const SceneElement& element, Object& object, std::string_view component) {
    object.SetName(element.Find("name") ? *element.Find("name") : element.tag);
    SetPlace(object, element);
    if (!component.empty()) {
        if (auto* type = ComponentClass::Find(component))
            object.Add(*type);
        else
            element.Complain("there is no component " + std::string(component));
    }
    std::vector<const SceneElement*> inner;
    for (auto& child : element.children) {  // components first: the element's attributes may set their fields
        auto* type = ComponentClass::Find(child.tag);
        if (!type) {
            // Elements that name no component wait until all components exist, because AddChild
            // first offers them to these as field values.
            inner.push_back(&child);
            continue;
        }
        Ref<Component> added = object.Add(*type);
        for (auto& attribute : child.attributes) SetComponentField(attribute, *added, child);
        for (auto& rows : child.children) SetRecords(rows, *added);
    }
    for (auto& attribute : element.attributes) SetObjectAttribute(attribute, object, element);
    for (auto* child : inner) AddChild(*child, object);
    // Queued after the children, whose `field` attributes come earlier in the queue, so a need
    // that an object below fills is met by the time of the check.
    m_later.push_back([this, &element, &object] { CheckNeeds(element, object); });
}

void SceneBuilder::AddChild(const SceneElement& element, Object& object) {
    // The first component with a fitting field of this name takes the element. SetRecords also
    // returns true after a complaint, and then no object is made either.
    for (Component* c : object.Components())
        if (SetRecords(element, *c)) return;
    Ref<Object> child = Object::Make("", &object);
    BuildObject(element, *child, element.tag == "object" ? "" : ClassOfTag(element.tag));
}

void SceneBuilder::SetObjectAttribute(const SceneElement::Attribute& attribute, Object& object,
                                      const SceneElement& element) {
    const std::string& name = attribute.name;
    if (name == "name" || IsPlaceAttribute(name)) return;
    if (name == "active") return object.SetActive(attribute.value != "false");
    if (name == "field") {
        // The value is copied and split at blanks: "m_Price m_Total" puts the object into two
        // fields.
        m_later.push_back([&object, &element, fields = attribute.value] {
            std::istringstream names{std::string(fields)};
            for (std::string field; names >> field;)
                if (auto error = PutIntoField(object, field); !error.empty()) element.Complain(error);
        });
        return;
    }
    // When several components have the field, only the first is set.
    for (Component* c : object.Components())
        if (c->Class().FindField(name)) return SetComponentField(attribute, *c, element);
    element.Complain("nothing here has a field " + name);
}

void SceneBuilder::SetComponentField(const SceneElement::Attribute& attribute, Component& component,
                                     const SceneElement& element) {
    auto* field = component.Class().FindField(attribute.name);
    if (!field) return element.Complain(component.Class().Name() + " has no field " + attribute.name);
    SetField(*field->type, field->In(component), attribute, component.GetObject(), element);
}

void SceneBuilder::SetField(const FieldType& type, void* field, const SceneElement::Attribute& attribute,
                            Object& object, const SceneElement& element) {
    // Holds a copy of the attribute, since the report may be made from the queue, after the loop
    // over a list below has changed its own.
    auto report = [&element, attribute](const std::string& error) {
        if (!error.empty()) element.Complain(attribute.name + "=\"" + attribute.value + "\": " + error);
    };
    bool isBound = type.kind == FieldType::REF || type.kind == FieldType::EVENT;
    if (isBound && attribute.value.empty()) return;  // a parameter of the kit that was left out
    if (type.kind == FieldType::REF) {
        m_later.push_back([=, &object, &type] {
            Object* named = FindNamed(object, attribute.value);
            report(!named                     ? "no such object"
                   : type.refer(field, named) ? ""
                                              : "the object is not what this takes");
        });
    } else if (type.kind == FieldType::EVENT) {
        m_later.push_back(
            [=, &object, &type] { report(Bind(type.bindings(field), object, attribute.value)); });
    } else if (type.kind == FieldType::LIST && type.element->kind == FieldType::REF) {
        std::istringstream names(attribute.value);
        SceneElement::Attribute one = attribute;
        // At once: what is found later keeps its place.
        type.resize(field, std::count(attribute.value.begin(), attribute.value.end(), ',') + 1);
        // "A, B,C" has two commas, so three places. Blanks before a name are skipped, and the
        // inner call queues each name as a single reference.
        for (size_t i = 0; std::getline(names >> std::ws, one.value, ','); ++i)
            SetField(*type.element, type.at(field, i), one, object, element);
    } else {
        report(SetFieldFromText(type, field, attribute.value));
    }
}

bool SceneBuilder::SetRecords(const SceneElement& element, Component& component) {
    auto* field = component.Class().FindField(element.tag);
    // A type with a reader of its own takes the element whole, rows and all.
    if (field && field->type->read) return field->type->read(field->In(component), element), true;
    if (!field || field->type->kind != FieldType::LIST) return false;
    const FieldType& type = *field->type;
    void* list = field->In(component);
    size_t first = type.count(list);
    type.resize(list, first + element.children.size());  // at once: what is set later keeps its place
    for (size_t i = 0; i < element.children.size(); ++i) {
        auto& row = element.children[i];
        void* place = type.at(list, first + i);
        if (type.element->read) {
            type.element->read(place, row);
            continue;
        }
        Record* record = type.element->make ? type.element->make(place) : nullptr;
        if (!record) return element.Complain(element.tag + " takes no records"), true;
        // Goes through SetField, so a record may hold references and operations; they are looked
        // up from the component's object, while errors name the row.
        for (auto& attribute : row.attributes) {
            if (auto* inner = record->Class().Find(attribute.name))
                SetField(*inner->type, inner->In(*record), attribute, component.GetObject(), row);
            else
                row.Complain(record->Class().Name() + " has no field " + attribute.name);
        }
    }
    return true;
}

void SceneBuilder::CheckNeeds(const SceneElement& element, Object& object) {
    for (Component* c : object.Components()) {
        for (auto& need : c->Class().AllNeeds()) {
            auto* field = c->Class().FindField(need);
            // A need without a field is a mistake in the component's code, not in the scene, so it
            // throws instead of being reported on the element.
            if (!field) throw std::logic_error(c->Class().Name() + " needs " + need + ", which is no field");
            void* place = field->In(*c);
            // A type that has neither isEmpty nor count does not count as missing.
            bool isMissing = field->type->isEmpty ? field->type->isEmpty(place)
                                                  : field->type->count && !field->type->count(place);
            if (isMissing) element.Complain(c->Class().Name() + " needs " + need);
        }
    }
}
