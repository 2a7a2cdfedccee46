/*
 * Copies an object tree in two passes. CopyTree builds the new objects and components below the
 * Nursery and notes which copy belongs to which original. PointInside then turns references and
 * event targets that lead into the original towards the copy. It has to wait for the whole tree,
 * as a field may name an object that is copied later. SetParent comes last, when all fields are
 * complete.
 */
#include "engine/objects/Copier.h"

#include <unordered_map>

#include "engine/base/Describe.h"
#include "engine/objects/ComponentClass.h"
#include "engine/objects/Lifecycle.h"

class Copier {
public:
    Object* CopyTree(const Object& from, Object& parent) {
        Object* to = Object::Make(from.m_name, &parent).Get();
        m_copies[&from] = to;
        if (from.m_anchors) to->m_anchors = std::make_unique<Anchors>(*from.m_anchors);
        to->m_position = from.m_position;
        to->m_scale = from.m_scale;
        to->m_rotation = from.m_rotation;
        to->m_activeSelf = from.m_activeSelf;
        to->m_layer = from.m_layer;
        for (Component* c : from.m_components) {
            const ComponentClass& type = c->Class();
            Ref<Component> copy = to->Add(type);
            copy->SetEnabled(c->IsEnabled());
            m_components[c] = copy.Get();
            // Original and copy are of the same class, so one field description with its offset
            // fits both.
            for (auto* field : type.AllFields()) field->type->copy(field->In(*copy), field->In(*c));
        }
        for (Object* child : from.m_children) CopyTree(*child, *to);
        return to;
    }

    void PointInside() {
        for (auto& [from, to] : m_components)
            for (auto* field : to->Class().AllFields()) PointInside(*field->type, field->In(*to));
    }

private:
    void PointInside(const FieldType& type, void* field) {
        switch (type.kind) {
            // The map is keyed by object: a reference to a component leads to the object that has
            // it, and `refer` picks the fitting component on the copy. Targets outside the tree
            // are not in the map and stay as they are.
            case FieldType::REF: {
                auto found = m_copies.find(type.target(field));
                if (found != m_copies.end()) type.refer(field, found->second);
                break;
            }
            case FieldType::EVENT:
                // A binding names its component directly, so it is exchanged for exactly the copy
                // of that one.
                for (Binding& binding : type.bindings(field)) {
                    auto found = m_components.find(binding.target.Get());
                    if (found != m_components.end()) binding.target = found->second;
                }
                break;
            case FieldType::LIST:
            // Goes down by the type of the element, so references in lists of lists or lists of
            // records are reached as well.
            case FieldType::ARRAY:
                for (size_t i = 0; i < type.count(field); ++i) PointInside(*type.element, type.at(field, i));
                break;
            case FieldType::RECORD: {
                Record& record = *type.record(field);
                for (auto& inner : record.Class().Fields()) PointInside(*inner.type, inner.In(record));
                break;
            }
            default:
                break;
        }
    }

    std::unordered_map<const Object*, Object*> m_copies;
    std::unordered_map<const Component*, Component*> m_components;
};

Ref<Object> Copy(Object& original, Ref<Object> parent) {
    Copier copier;
    Ref<Object> copy = copier.CopyTree(original, Lifecycle::Nursery());
    copier.PointInside();
    copy->SetParent(parent);
    return copy;
}
