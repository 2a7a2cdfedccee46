/*
 * Turns scene and template texts into object trees and remembers what has been loaded. Both kinds
 * go through Build. A scene's tree is then prepared and put among the roots of the world, while a
 * template's tree is stored under its name and copied for whoever asks. Delayed loads wait in a
 * shared list until LoadWaiting passes them on to Load.
 */
#include "engine/objects/Scenes.h"

#include <map>

#include "engine/base/Static.h"
#include "engine/objects/ComponentClass.h"
#include "engine/objects/Copier.h"
#include "engine/objects/Lifecycle.h"
#include "engine/objects/SceneBuilder.h"

namespace {

struct LoadedScenes {
    std::vector<Ref<Object>> kept;
    std::vector<Ptr<Scenes::Loading>> waiting;
    std::map<std::string, Ref<Object>, std::less<>> templates;  // one of each, asleep, to copy from
};
Static<LoadedScenes> s_scenes;
// Set once at the start, like the classes themselves.
std::function<void(Object&)> s_prepareRoot;

/// The controller has the scene's own name unless the file names another; a scene may have none.
Ref<Object> Build(std::string_view path, std::string_view name) {
    auto read = SceneTexts::Read(path);
    if (!read) return {};
    // A copy, because the element that was read is shared and const, while its attributes are
    // changed below.
    SceneElement root = *read;
    if (!root.Find("name")) root.Set("name", name);
    if (!root.Find("size") && !root.Find("at")) root.Set("at", "fill");
    std::string controller = root.Take("controller");
    if (controller.empty() && ComponentClass::Find(name)) controller = name;
    return SceneBuilder::Build(root, controller);
}

}  // namespace

namespace Scenes {

Ref<Object> Load(std::string_view name, bool additive, const Arrived& arrived) {
    // Built before the others are ended, so a missing scene leaves everything that is loaded as it
    // was.
    Ref<Object> root = Build("scenes/" + std::string(name), name);
    if (!root) return {};
    if (!additive) EndOthers();
    if (s_prepareRoot) s_prepareRoot(*root);
    root->SetParent({});
    if (arrived && root) arrived(root);
    return root;
}

Ptr<Loading> LoadLater(std::string_view name, bool additive, Arrived arrived,
                       std::function<bool()> mayStand) {
    auto loading = New<Loading>();
    loading->m_name = name;
    loading->m_additive = additive;
    loading->m_arrived = std::move(arrived);
    loading->m_mayStand = std::move(mayStand);
    s_scenes->waiting.push_back(loading);
    return loading;
}

void LoadWaiting() {
    // The list is taken out first: what is asked for or held back during this loop goes into the
    // new list and waits for the next call.
    for (auto& loading : std::exchange(s_scenes->waiting, {})) {
        bool exists = SceneTexts::Read("scenes/" + loading->m_name) != nullptr;
        if (exists) loading->m_progress = 0.9f;
        if (exists && loading->m_mayStand && !loading->m_mayStand()) {
            s_scenes->waiting.push_back(loading);
            continue;
        }
        if (exists) loading->m_progress = 1;
        // Also set when the scene does not exist: its progress then stays at 0 and m_arrived is
        // not called.
        loading->m_done = true;
        if (exists) Load(loading->m_name, loading->m_additive, loading->m_arrived);
    }
}

void Keep(Object& root) {
    s_scenes->kept.push_back(&root);
}

void EndOthers() {
    auto& kept = s_scenes->kept;
    // Roots returns a copy, so ending a root does not disturb the loop.
    for (auto& root : Roots())
        if (std::find(kept.begin(), kept.end(), root) == kept.end()) root->DestroyNow();
}

void PrepareRoots(std::function<void(Object& root)> prepare) {
    s_prepareRoot = std::move(prepare);
}

std::vector<Ref<Object>> Roots() {
    auto& roots = Lifecycle::World().Children();
    return {roots.begin(), roots.end()};
}

Ref<Object> Find(std::string_view objectName, Object::Which which) {
    for (auto& root : Roots())
        if (Ref<Object> found = root->Find(objectName, which)) return found;
    return {};
}

}  // namespace Scenes

Ref<Object> Templates::Original(std::string_view name) {
    auto& templates = s_scenes->templates;
    auto found = templates.find(name);
    if (found != templates.end()) return found->second;
    // The object is named after the last part of the path: "Prefabs/UIToastMsg" gives
    // "UIToastMsg". Without a slash, npos + 1 wraps to 0 and the whole name is used.
    Ref<Object> original = Build("templates/" + std::string(name), name.substr(name.rfind('/') + 1));
    // A failure is not stored, so the next call tries to build it again.
    if (original) templates.emplace(name, original);
    return original;
}

Ref<Object> Templates::Make(std::string_view name, Ref<Object> parent) {
    Ref<Object> original = Original(name);
    return original ? Copy(*original, parent) : Ref<Object>();
}

void Templates::Forget() {
    s_scenes->templates.clear();
}
