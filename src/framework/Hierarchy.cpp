/*
 * Finds, copies, destroys and changes objects in the scene tree for the rest of the interface.
 * Empty references are accepted throughout and lead to an empty result or to nothing being done,
 * so callers can chain a search with a change. The searches by name share one collector, and both
 * ways of copying go through the same function, which also gives the copy the font of the
 * language.
 */
#include "framework/Hierarchy.h"

#include "engine/objects/Copier.h"
#include "engine/objects/Scenes.h"
#include "engine/screen/Graphic.h"
#include "framework/LanguageFonts.h"
#include "framework/Logging.h"
#include "framework/SSController.h"

namespace UtilFunction {

Ref<Object> FindChildByName(const Ref<Object>& start, std::string_view childName, bool isRecursively,
                            bool isActive) {
    // Gathers all matches even though only the first is wanted, so a deep search costs the same as
    // the list.
    auto found = ListFindChildByName(start, childName, isRecursively, isActive);
    return found.empty() ? Ref<Object>() : found.front();
}

std::vector<Ref<Object>> ListFindChildByName(const Ref<Object>& start, std::string_view childName,
                                             bool isRecursively, bool isActive) {
    std::vector<Ref<Object>> found;
    if (!start) return found;
    auto take = [&](Object& object) {
        if (object.Name() == childName && (!isActive || object.ActiveInScene())) found.push_back(&object);
    };
    if (isRecursively) {
        start->Visit(Object::ALL, take);
    } else {
        // Without recursion the start itself and its direct children are looked at, nothing
        // deeper.
        take(*start);
        for (Object* child : start->Children()) take(*child);
    }
    return found;
}

Ref<Object> FindParentByName(const Ref<Object>& start, std::string_view name, bool isRecursively) {
    Ref<Object> object = start;
    // Without recursion only levels 0 and 1 count: the object itself and its parent.
    for (int level = 0; object && (isRecursively || level < 2); ++level, object = object->Parent())
        if (object->Name() == name) return object;
    return {};
}

void SetActiveObject(const Ref<Object>& object, bool isActive) {
    if (object) object->SetActive(isActive);
}
void SetActiveObject(const Ref<Component>& comp, bool isActive) {
    if (comp) comp->GetObject().SetActive(isActive);
}

Ref<Object> AddChild(const Ref<Object>& parent, const Ref<Object>& templateObject, int layer) {
    if (!templateObject) return {};
    Ref<Object> copy = Copy(*templateObject, parent);
    if (!copy) return {};
    if (parent) {
        // Below a parent the copy starts from a neutral scale and angle instead of the template's.
        // One with a rect keeps its position, since that belongs to its layout.
        copy->SetScale(glm::vec3(1));
        copy->SetAngle(0);
        if (!copy->HasRect()) copy->SetPosition(glm::vec3(0));
        // -1 stands for the parent's layer. Other values outside 0 to 31 leave the copy on the
        // layer it came with, and children of the copy are not changed here.
        if (layer == -1) layer = parent->Layer();
        if (layer >= 0 && layer < 32) copy->SetLayer(layer, false);
    }
    ChangeTextFont(copy);
    return copy;
}

Ref<Object> AddChild(const Ref<Object>& parent, const Ref<Object>& templateObject, bool applyChildTransfrom) {
    // The -1 is an int and so picks the overload above; a bool as third argument would call this
    // function again without end.
    Ref<Object> copy = AddChild(parent, templateObject, -1);
    if (!copy || !applyChildTransfrom) return copy;
    // Has to come after the copying, which has just reset these values.
    copy->SetScale(templateObject->Scale());
    copy->SetRotation(templateObject->Rotation());
    if (!copy->HasRect()) copy->SetPosition(templateObject->Position());
    return copy;
}

void DestroyObject(const Ref<Object>& object, bool isImmediate) {
    if (!object) return;
    isImmediate ? object->DestroyNow() : object->Destroy();
}
void DestroyChild(const Ref<Object>& object, bool isImmediate) {
    if (!object) return;
    // Works on its own list, because destroying a child at once changes the parent's children
    // while they are being walked through.
    std::vector<Ref<Object>> children(object->Children().begin(), object->Children().end());
    for (size_t i = children.size(); i-- > 0;) DestroyObject(children[i], isImmediate);
}

void ChangeChildLayers(const Ref<Object>& start, int layer, bool isRecursively) {
    if (!start) return;
    start->SetLayer(layer, isRecursively);
    // Reaches the direct children only; the start has already been set.
    if (!isRecursively)
        for (Object* child : start->Children()) child->SetLayer(layer, false);
}
// Unlike `ChangeChildLayers`, leaves the start itself on its layer.
void ChangeLayersRecursively(const Ref<Object>& start, int layer) {
    if (!start) return;
    for (Object* child : start->Children()) child->SetLayer(layer);
}

// Returns how many graphics it has switched off; those that took no touches before are not
// counted.
int ChangeChildRaycast(const Ref<Object>& start) {
    int changed = 0;
    for (auto& graphic : ListFindChildByComponent<Graphic>(start)) {
        if (!graphic->IsTouchable()) continue;
        graphic->SetTouchable(false);
        ++changed;
    }
    return changed;
}

std::string GetGameObjectPath(const Ref<Object>& object) {
    if (!object) return {};
    Ref<SSController> owner = object->FindAbove<SSController>();
    std::string path = object->Name();
    Ref<Object> top = owner ? Ref<Object>(&owner->GetObject()) : Ref<Object>();
    // Climbs up to and including the controller's object, or to the root when there is none.
    // "Icon" in "Panel" below a controller on "Shop" gives "Shop/Panel/Icon".
    for (Ref<Object> above = object; above != top && (above = above->Parent());)
        path = above->Name() + "/" + path;
    return path;
}

bool RootDontDestroyOnLoad(const Ref<Object>& object) {
    if (!object) return false;
    // An object that has a parent is still handed to `Keep`; the log line only points it out.
    if (object->Parent()) Log("*** Warning RootDontDestroyOnLoad name=" + object->Name());
    Scenes::Keep(*object);
    return false;
}

}  // namespace UtilFunction
