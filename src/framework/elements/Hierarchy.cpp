/*
 * Finds, copies, tags and destroys objects in the tree of a scene. The lists by name and by
 * component, and the tagging, rest on `ListObjects`, which fixes the order and what counts as
 * shown. Both `AddChild` forms for objects meet in the one that takes a layer: it copies, resets
 * the transform, sets the layer and then the font. A missing start, template or object means there
 * is nothing to do, not an error.
 */
#include "framework/elements/Hierarchy.h"

#include "engine/objects/Copier.h"
#include "engine/objects/Scenes.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "framework/Logging.h"
#include "framework/elements/LanguageFonts.h"
#include "framework/scenes/SSController.h"

namespace {

/// -1 stands for the layer of its parent. A number that is no layer changes nothing.
void SetLayer(Object& object, int layer) {
    // Without a parent, -1 stays -1 and fails the range check below, so the object keeps its
    // layer.
    if (layer == -1 && object.Parent()) layer = object.Parent()->Layer();
    if (layer >= 0 && layer < 32) object.SetLayer(layer, false);
}

Ref<Object> AddElement(const Element& parent, std::string_view name, int layer) {
    Ref<Object> element = Object::Make(name, parent);
    element->SetAnchors({});
    SetLayer(*element, layer);
    return element;
}

}  // namespace

namespace UtilFunction {

Ref<Object> FindChildByName(const Element& start, std::string_view childName, bool isRecursively,
                            bool isActive) {
    if (!start || (isActive && !start->ActiveInScene())) return {};
    if (isRecursively) return start->Find(childName, isActive ? Object::ACTIVE : Object::ALL);
    // Goes through the list so that `start` comes first and then its children in order; the first
    // match wins.
    auto found = ListFindChildByName(start, childName, false, isActive);
    return found.empty() ? Ref<Object>() : found.front();
}

std::vector<Object*> ListObjects(const Element& start, bool isRecursively, bool isActive) {
    std::vector<Object*> objects;
    if (!start) return objects;
    // The walk itself also enters hidden objects; this test alone keeps them out of the result.
    auto take = [&](Object& object) {
        if (!isActive || object.ActiveInScene()) objects.push_back(&object);
    };
    if (isRecursively) {
        start->Visit(Object::ALL, take);
    } else {
        take(*start);
        for (Object* child : start->Children()) take(*child);
    }
    return objects;
}

std::vector<Ref<Object>> ListFindChildByName(const Element& start, std::string_view childName,
                                             bool isRecursively, bool isActive) {
    std::vector<Ref<Object>> found;
    for (Object* object : ListObjects(start, isRecursively, isActive))
        if (object->Name() == childName) found.push_back(object);
    return found;
}

Ref<Object> FindParentByName(const Element& start, std::string_view name, bool isRecursively) {
    Ref<Object> object = start;
    // Level 0 is `start` and level 1 its parent, so without `isRecursively` the climb ends there.
    for (int level = 0; object && (isRecursively || level < 2); ++level, object = object->Parent())
        if (object->Name() == name) return object;
    return {};
}

void SetActiveObject(const Element& object, bool isActive) {
    if (object) object->SetActive(isActive);
}

Ref<Object> AddChild(const Element& parent, const Ref<Object>& templateObject, int layer) {
    if (!templateObject) return {};
    Ref<Object> copy = Copy(*templateObject, parent);
    if (!copy) return {};
    // Without a parent the copy keeps the template's transform and layer, but its texts still get
    // the language's font.
    if (parent) {
        copy->SetScale(glm::vec3(1));
        copy->SetAngle(0);
        if (!copy->HasRect()) copy->SetPosition(glm::vec3(0));
        SetLayer(*copy, layer);
    }
    ChangeTextFont(copy);
    return copy;
}

Ref<Object> AddChild(const Element& parent, const Ref<Object>& templateObject, bool applyChildTransfrom) {
    Ref<Object> copy = AddChild(parent, templateObject, -1);
    if (!copy || !applyChildTransfrom) return copy;
    // The call above has reset these to scale 1 and angle 0, so the template's values must be put
    // back afterwards.
    copy->SetScale(templateObject->Scale());
    copy->SetRotation(templateObject->Rotation());
    if (!copy->HasRect()) copy->SetPosition(templateObject->Position());
    return copy;
}

Ref<Image> AddUIImage(const Element& parent, std::string_view name, int layer) {
    return AddElement(parent, name, layer)->Add<Image>();
}
Ref<Label> AddUIText(const Element& parent, std::string_view name, int layer) {
    Ref<Label> text = AddElement(parent, name, layer)->Add<Label>();
    ChangeTextFont(text);
    return text;
}

void DestroyObject(const Element& object, bool isImmediate) {
    if (!object) return;
    isImmediate ? object->DestroyNow() : object->Destroy();
}
void DestroyChild(const Element& object, bool isImmediate) {
    if (!object) return;
    // Works on a copy of the list, since destroying at once may change the one that the object
    // holds.
    std::vector<Ref<Object>> children(object->Children().begin(), object->Children().end());
    // Counts down from the last child: three children give 2, 1, 0. With none, the test 0 > 0
    // fails before `i` is used.
    for (size_t i = children.size(); i-- > 0;) DestroyObject(children[i], isImmediate);
}

void ChangeChildLayers(const Element& start, int layer, bool isRecursively) {
    if (!start) return;
    start->SetLayer(layer, isRecursively);
    // `SetLayer` with false reaches the object alone, so its direct children are set one by one.
    if (!isRecursively)
        for (Object* child : start->Children()) child->SetLayer(layer, false);
}
void ChangeLayersRecursively(const Element& start, int layer) {
    if (!start) return;
    for (Object* child : start->Children()) child->SetLayer(layer);
}

// Covers hidden graphics and all levels. Those that already ignore touches are not counted, so a
// second call right after returns 0.
int ChangeChildRaycast(const Element& start) {
    int changed = 0;
    for (auto& graphic : ListFindChildByComponent<Graphic>(start)) {
        if (!graphic->IsTouchable()) continue;
        graphic->SetTouchable(false);
        ++changed;
    }
    return changed;
}

std::string GetGameObjectPath(const Element& object) {
    if (!object) return {};
    Ref<SSController> owner = object->FindAbove<SSController>();
    std::string path = object->Name();
    // Stays empty when no `SSController` is found; the path then starts at the root of the tree.
    Ref<Object> top = owner ? Ref<Object>(&owner->GetObject()) : Ref<Object>();
    // For List in Body in a screen, the path grows from "List" to "Body/List" to
    // "Screen/Body/List". The comparison comes before each step up, so the screen's own name is
    // the last one added.
    for (Ref<Object> above = object; above != top && (above = above->Parent());)
        path = above->Name() + "/" + path;
    return path;
}

bool RootDontDestroyOnLoad(const Element& object) {
    if (!object) return false;
    // An object below a parent only earns this warning; it is handed to `Scenes::Keep` all the
    // same.
    if (object->Parent()) Log("*** Warning RootDontDestroyOnLoad name=" + object->Name());
    Scenes::Keep(*object);
    return false;
}

Ref<Object> ResourcesFindGameObject(std::string_view childName) {
    return Scenes::Find(childName, Object::ALL);
}

// Unlike `AddChild`, this resets the position of elements with a rectangle too, and does so even
// without a parent.
Ref<Object> GameInstantiate(const Ref<Object>& resObject, const Element& parent) {
    if (!resObject) return {};
    Ref<Object> copy = Copy(*resObject, parent);
    copy->SetPosition({0, 0, 0});
    copy->SetScale({1, 1, 1});
    copy->SetAngle(0);
    return copy;
}

// Holds an object's tag as a component, added when the object is first tagged. An object without
// one reads as an empty tag in `TagOf`.
struct ObjectTag : Component {
    std::string text;
};

// Hidden objects and `start` itself count: not recursive, a start with two children returns 3. A
// missing start returns 0.
int ChangeChildTag(const Element& start, std::string_view strTag, bool isRecursively) {
    std::vector<Object*> objects = ListObjects(start, isRecursively, false);
    for (Object* object : objects) object->GetOrAdd<ObjectTag>()->text = strTag;
    return static_cast<int>(objects.size());
}

std::string TagOf(const Element& object) {
    auto tag = object ? object->Get<ObjectTag>() : nullptr;
    return tag ? tag->text : "";
}

}  // namespace UtilFunction
