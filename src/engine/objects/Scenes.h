#pragma once
#include <functional>
#include <string_view>
#include <vector>

#include "engine/objects/Object.h"

/// The scenes that are loaded, each a root object with the name of its file.
namespace Scenes {

/// Told once, when a scene stands: its creation and enable hooks have run.
using Arrived = std::function<void(Ref<Object> root)>;

/// Loads a scene now. Not additive, it first ends every root that is not kept. Empty, with a line in the log,
/// when there is no such scene.
Ref<Object> Load(std::string_view name, bool additive = true, const Arrived& arrived = {});

/// Loads it with one of the next frames. `mayStand`, asked once a frame, can hold it back at a progress of
/// 0.9.
class Loading : public Counted {
public:
    float Progress() const { return m_progress; }  // 1 when it stands; stays at 0 when there is no such scene
    bool IsDone() const { return m_done; }

private:
    friend void LoadWaiting();
    friend Ptr<Loading> LoadLater(std::string_view, bool, Arrived, std::function<bool()>);
    std::string m_name;
    bool m_additive = true, m_done = false;
    Arrived m_arrived;
    std::function<bool()> m_mayStand;
    float m_progress = 0;
};
Ptr<Loading> LoadLater(std::string_view name, bool additive = true, Arrived arrived = {},
                       std::function<bool()> mayStand = {});
void LoadWaiting();  // a step of the frame

/// A root that is kept stays when a scene is loaded in place of all others.
void Keep(Object& root);
/// Ends every root that is not kept.
void EndOthers();
/// Called with every scene's root before anything in it runs.
void PrepareRoots(std::function<void(Object& root)> prepare);

std::vector<Ref<Object>> Roots();
/// In all loaded scenes, kept ones included, by default only what is active.
Ref<Object> Find(std::string_view objectName, Object::Which which = Object::ACTIVE);
template <class T>
Ref<T> FindComponent(Object::Which which = Object::ACTIVE) {
    for (auto& root : Roots())
        if (Ref<T> found = root->FindIn<T>(which)) return found;
    return {};
}

}  // namespace Scenes

namespace Templates {

/// A new copy of the template, last below `parent` or a root of its own; its creation hooks have run. Empty,
/// with a line in the log, when there is no such template.
Ref<Object> Make(std::string_view name, Ref<Object> parent = {});
/// The template itself, asleep outside of every scene: `Copy` it.
Ref<Object> Original(std::string_view name);
/// Their files have changed: whoever asks next gets the new ones.
void Forget();

}  // namespace Templates
