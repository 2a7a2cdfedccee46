#pragma once
#include <glm/glm.hpp>
#include <glm/gtc/quaternion.hpp>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/objects/Component.h"
#include "engine/objects/Hooks.h"
#include "engine/objects/Ref.h"

/// How a rectangle stands in that of its parent.
struct Anchors {
    glm::vec2 min{0.5f}, max{0.5f};  // shares of the parent's rectangle, from its bottom left
    glm::vec2 pivot{0.5f};           // share of its own rectangle: the point that it turns and grows around
    glm::vec2 offset{0};             // from the anchored point to the pivot
    glm::vec2 size{0};               // its size, or what it is larger than its anchors' distance

    bool operator==(const Anchors&) const = default;
};

struct Rect {
    glm::vec2 min{0}, max{0};

    glm::vec2 Size() const { return max - min; }
    glm::vec2 Center() const { return (min + max) * 0.5f; }
    bool Contains(glm::vec2 p) const { return p.x >= min.x && p.y >= min.y && p.x < max.x && p.y < max.y; }
    bool operator==(const Rect&) const = default;
};

/// A node of a scene: a name, an active flag, a place, children in drawing order, components. The parent owns
/// the child. Searches begin with the object itself and go depth first, in child order.
class Object final : public Tracked {
public:
    enum Which { ACTIVE, ALL };  // whether a search counts inactive objects

    /// A new object, active, last among `parent`'s children; without a parent it is a root of its own.
    static Ref<Object> Make(std::string_view name, Ref<Object> parent = {});
    /// A new object outside of every scene, asleep with all that is put below it, until `SetParent` brings it
    /// in.
    static Ref<Object> MakeApart(std::string_view name);

    const std::string& Name() const { return m_name; }
    void SetName(std::string_view name) { m_name = name; }

    bool ActiveSelf() const { return m_activeSelf; }
    bool ActiveInScene() const { return m_active; }
    void SetActive(bool active);

    // The tree.
    Ref<Object> Parent() const;  // empty for a root
    void SetParent(Ref<Object> parent, bool keepWorldPlace = false);
    const std::vector<Object*>& Children() const { return m_children; }  // walk a copy when you change it
    int ChildCount() const { return static_cast<int>(m_children.size()); }
    Ref<Object> Child(int place) const;  // empty when there is none
    int SiblingPlace() const;
    void SetSiblingPlace(int place);
    void SetFirst() { SetSiblingPlace(0); }
    void SetLast() { SetSiblingPlace(-1); }
    Object& Root();
    /// Another number whenever an object or a component on or below this one came, left, changed its place in
    /// the order, or was (de)activated.
    uint32_t TreeVersion() const { return m_treeVersion; }

    /// Ends it with this frame; until then it is found and laid out.
    void Destroy();
    /// Ends it now: no search, layout or reference finds it afterwards.
    void DestroyNow();

    // Components.
    template <class T>
    Ref<T> Add() {
        T* component = new T();
        AddComponent(component, HooksOf<T>());
        return component;
    }
    Ref<Component> Add(const ComponentClass& type);
    template <class T>
    Ref<T> Get() const {
        for (Component* c : m_components)
            if (T* found = dynamic_cast<T*>(c)) return found;
        return {};
    }
    template <class T>
    Ref<T> GetOrAdd() {
        Ref<T> found = Get<T>();
        return found ? found : Add<T>();
    }
    const std::vector<Component*>& Components() const { return m_components; }
    void Remove(Ref<Component> component);

    /// Calls the operation of that name (from HANDLERS) on every component that has it; false when none has.
    bool Send(std::string_view operation, const Value& argument = {});

    // Searches.
    Ref<Object> Find(std::string_view name, Which which = ALL);
    /// By names from child to child: "Panel/OkButton". It does not begin with the object itself.
    Ref<Object> FindPath(std::string_view path) const;
    template <class T>
    Ref<T> FindIn(Which which = ALL) {
        if (which == ACTIVE && !m_activeSelf) return {};
        if (Ref<T> found = Get<T>()) return found;
        for (Object* child : m_children)
            if (Ref<T> found = child->FindIn<T>(which)) return found;
        return {};
    }
    template <class T>
    std::vector<Ref<T>> FindAllIn(Which which = ALL) {
        std::vector<Ref<T>> found;
        Visit(which, [&](Object& o) {
            for (Component* c : o.m_components)
                if (T* t = dynamic_cast<T*>(c)) found.push_back(t);
        });
        return found;
    }
    /// The nearest one upwards, beginning with the object itself.
    template <class T>
    Ref<T> FindAbove() const {
        for (const Object* o = this; o; o = o->m_parent)
            if (Ref<T> found = o->Get<T>()) return found;
        return {};
    }
    /// Calls `visit` for the object and all below it; it must not change the tree.
    template <class F>
    void Visit(Which which, const F& visit) {
        if (which == ACTIVE && !m_activeSelf) return;
        visit(*this);
        for (Object* child : m_children) child->Visit(which, visit);
    }
    /// "Root/Panel/Button", for log lines, settings and tests.
    std::string Path() const;

    // The place: of the pivot, relative to the parent's pivot.
    glm::vec3 Position() const;
    void SetPosition(glm::vec3 position);
    glm::vec3 Scale() const { return m_scale; }
    void SetScale(glm::vec3 scale);
    glm::quat Rotation() const { return m_rotation; }
    void SetRotation(glm::quat rotation);
    void SetAngle(float degrees);  // around z, against the clock
    glm::vec3 WorldPosition() const;
    void SetWorldPosition(glm::vec3 position);
    glm::vec3 WorldScale() const;
    const glm::mat4& ToWorld() const;

    // The rectangle, for what stands on screens. The pivot is its origin, y goes up.
    bool HasRect() const { return m_anchors != nullptr; }
    const Anchors& GetAnchors() const;
    void SetAnchors(const Anchors& anchors);
    glm::vec2 Size() const;
    void SetSize(glm::vec2 size);  // around the pivot, whatever the anchors
    Rect LocalRect() const;
    /// Distance of its bottom left and top right corner from their anchors.
    glm::vec2 OffsetMin() const;
    glm::vec2 OffsetMax() const;
    void SetOffsets(glm::vec2 min, glm::vec2 max);

    /// Layers by name tell cameras what to draw and rays what to hit.
    int Layer() const { return m_layer; }
    void SetLayer(int layer, bool withChildren = true);

private:
    friend class Lifecycle;
    friend class Copier;

    explicit Object(std::string_view name) : m_name(name) {}
    ~Object() override;
    void AddComponent(Component* component, uint8_t hooks);
    void SetPlaced();  // its place or size is no longer what was computed
    void TellChildren();
    void SetTreeChanged();
    void ComputeRect() const;
    glm::vec2 AnchorPoint() const;  // what `offset` counts from, relative to the parent's pivot

    std::string m_name;
    Object* m_parent = nullptr;  // none only for the unseen parents of roots
    std::vector<Object*> m_children;
    std::vector<Component*> m_components;
    std::unique_ptr<Anchors> m_anchors;  // only of rectangles

    glm::vec3 m_position{0};
    glm::vec3 m_scale{1};
    glm::quat m_rotation{1, 0, 0, 0};
    mutable glm::mat4 m_toWorld{1};
    mutable glm::vec2 m_size{0};
    mutable bool m_rectKnown = false, m_worldKnown = false;  // known here means known in all parents

    bool m_activeSelf = true, m_active = false, m_destroying = false;
    uint8_t m_placeHooks = 0;  // of its components: OnPlaced, OnChildren
    uint32_t m_treeVersion = 0;
    int m_layer = 0;
};
