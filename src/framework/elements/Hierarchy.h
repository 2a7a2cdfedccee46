#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/objects/Scenes.h"
#include "framework/elements/Element.h"

class Image;
class Label;

/// Searches and copies. Screens do without most of it: scene files put parts into their `FIELDS`, kits have
/// the lists. A search begins with `start` itself and goes depth first; not `isRecursively`: only `start` and
/// its children. With `isActive` only what is shown counts. Nothing is found below a missing start.
namespace UtilFunction {

Ref<Object> FindChildByName(const Element& start, std::string_view childName, bool isRecursively = true,
                            bool isActive = false);
std::vector<Ref<Object>> ListFindChildByName(const Element& start, std::string_view childName,
                                             bool isRecursively = true, bool isActive = false);

template <class T>
std::vector<Ref<T>> ListFindChildByComponent(const Element& start, bool isRecursively = true,
                                             bool isActive = false);
/// Here `isActive` is about `start` and its children alone: farther down, hidden ones are found, too.
template <class T>
Ref<T> FindChildByComponent(const Element& start, bool isRecursively = true, bool isActive = false);
template <class T>
Ref<T> FindChildByNameComponent(const Element& start, std::string_view childName, bool isRecursively = true,
                                bool isActive = false);
template <class T>
Ref<T> FindParentByComponent(const Element& start, bool isRecursively = true);
template <class T>
Ref<T> FindTopParentComponent(const Element& start);  // the one nearest to the root
/// In all scenes that are loaded, shown or not.
Ref<Object> ResourcesFindGameObject(std::string_view childName);
template <class T>
Ref<T> FindResourceObjectOfType(bool includeInactive = true) {
    return Scenes::FindComponent<T>(includeInactive ? Object::ALL : Object::ACTIVE);
}
Ref<Object> FindParentByName(const Element& start, std::string_view name, bool isRecursively = true);

template <class T>
Ref<T> AddMissingComponent(const Element& object) {
    return object ? object->GetOrAdd<T>() : Ref<T>();
}
void SetActiveObject(const Element& object, bool isActive);

/// Copies the template below `parent`, unscaled and upright. Elements keep their anchors, other objects go to
/// the parent's origin. `layer` -1 is that of the parent. With `applyChildTransfrom` the copy is scaled,
/// turned and placed like the template: usual for cells. Texts get the language's font.
Ref<Object> AddChild(const Element& parent, const Ref<Object>& templateObject, int layer = -1);
Ref<Object> AddChild(const Element& parent, const Ref<Object>& templateObject, bool applyChildTransfrom);
/// The same for a cell: its component on the copy.
template <std::derived_from<Component> T>
Ref<T> AddChild(const Element& parent, const Ref<T>& cell, bool applyChildTransfrom = false) {
    Ref<Object> copy = AddChild(parent, Element(cell), applyChildTransfrom);
    return copy ? copy->template Get<T>() : Ref<T>();
}
/// A plain copy at the origin of `parent`: with its own layer and fonts.
Ref<Object> GameInstantiate(const Ref<Object>& resObject, const Element& parent);

/// A new element last below `parent`, in its middle, on its layer (-1) or on another.
Ref<Image> AddUIImage(const Element& parent, std::string_view name, int layer = -1);
Ref<Label> AddUIText(const Element& parent, std::string_view name, int layer = -1);

void DestroyObject(const Element& object, bool isImmediate = false);  // else with the end of the frame
void DestroyChild(const Element& object, bool isImmediate = false);   // all below it

// Layers by name: `Layers::Find`.
void ChangeChildLayers(const Element& start, int layer, bool isRecursively = true);
void ChangeLayersRecursively(const Element& start, int layer);  // all below it, but not itself
int ChangeChildTag(const Element& start, std::string_view strTag, bool isRecursively);  // how many got it
std::string TagOf(const Element& object);
int ChangeChildRaycast(const Element& start);  // nothing in it takes touches any more; how many did

/// "ZiVuriScreen_HeroList/Body/List": from its screen on. Keys of stored filters are made of it.
std::string GetGameObjectPath(const Element& object);
bool RootDontDestroyOnLoad(const Element& object);  // stays when other scenes are loaded

// Templates, defined.

/// What a search looks at, in its order.
std::vector<Object*> ListObjects(const Element& start, bool isRecursively, bool isActive);

template <class T>
std::vector<Ref<T>> ListFindChildByComponent(const Element& start, bool isRecursively, bool isActive) {
    std::vector<Ref<T>> found;
    for (Object* object : ListObjects(start, isRecursively, isActive))
        for (Component* component : object->Components())
            if (T* t = dynamic_cast<T*>(component)) found.push_back(t);
    return found;
}

template <class T>
Ref<T> FindChildByComponent(const Element& start, bool isRecursively, bool isActive) {
    if (!start || (isActive && !start->ActiveInScene())) return {};
    if (isRecursively) return start->FindIn<T>();
    if (Ref<T> found = start->Get<T>()) return found;
    for (Object* child : start->Children())
        if (!isActive || child->ActiveInScene())
            if (Ref<T> found = child->Get<T>()) return found;
    return {};
}

template <class T>
Ref<T> FindChildByNameComponent(const Element& start, std::string_view childName, bool isRecursively,
                                bool isActive) {
    for (const Ref<Object>& object : ListFindChildByName(start, childName, isRecursively, isActive))
        if (Ref<T> found = object->Get<T>()) return found;
    return {};
}

template <class T>
Ref<T> FindParentByComponent(const Element& start, bool isRecursively) {
    if (!start) return {};
    if (isRecursively) return start->FindAbove<T>();
    Ref<T> found = start->Get<T>();
    return found || !start->Parent() ? found : start->Parent()->Get<T>();
}

template <class T>
Ref<T> FindTopParentComponent(const Element& start) {
    Ref<T> top;
    for (Ref<Object> object = start; object; object = object->Parent())
        if (Ref<T> found = object->Get<T>()) top = found;
    return top;
}

}  // namespace UtilFunction
