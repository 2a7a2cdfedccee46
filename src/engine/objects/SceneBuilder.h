#pragma once
#include <functional>
#include <string_view>
#include <vector>

#include "engine/objects/Object.h"
#include "engine/objects/SceneText.h"

struct FieldType;

/// Builds the objects that a scene file describes. Nothing in them runs before the caller puts the root into
/// a scene.
///
/// An element is an object; `<image>` also carries an Image, `<object>` nothing. A child element is a
/// component when it has the name of one (`<LayoutElement minWidth="80"/>`), the value of a field when a
/// component has one of its name (a list of records, or a clip written out), else an object below.
/// docs/adding-a-screen.md has the attributes.
class SceneBuilder {
public:
    /// `controller`: the class of the root's first component, or empty.
    static Ref<Object> Build(const SceneElement& root, std::string_view controller = {});

private:
    void BuildObject(const SceneElement& element, Object& object, std::string_view component);
    void AddChild(const SceneElement& element, Object& object);
    void SetObjectAttribute(const SceneElement::Attribute& attribute, Object& object,
                            const SceneElement& element);
    void SetComponentField(const SceneElement::Attribute& attribute, Component& component,
                           const SceneElement& element);
    void SetField(const FieldType& type, void* field, const SceneElement::Attribute& attribute,
                  Object& object, const SceneElement& element);
    /// Fills the component's list that the element names; false when it has none of that name.
    bool SetRecords(const SceneElement& element, Component& component);
    void CheckNeeds(const SceneElement& element, Object& object);

    std::vector<std::function<void()>> m_later;  // what names other objects waits until all are built
};
