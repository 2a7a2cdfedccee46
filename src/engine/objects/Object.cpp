/*
 * Holds the tree of objects and works out where each one stands. World matrices and sizes are
 * computed when somebody asks and kept until SetPlaced forgets them for the object and all below
 * it; setters of the place therefore end in SetPlaced. Changes of the tree are told to the
 * parent's components by TellChildren and counted upwards by SetTreeChanged. Waking, sleeping and
 * destruction are left to Lifecycle, which calls the hooks.
 */
#include "engine/objects/Object.h"

#include <glm/gtc/matrix_transform.hpp>

#include "engine/objects/ComponentClass.h"
#include "engine/objects/Lifecycle.h"

Object::~Object() {
    for (Component* c : m_components) delete c;
    for (Object* child : m_children) delete child;
}

Ref<Object> Object::Make(std::string_view name, Ref<Object> parent) {
    Object* object = new Object(name);
    Lifecycle::Attach(*object, parent ? *parent : Lifecycle::World());
    return object;
}

Ref<Object> Object::MakeApart(std::string_view name) {
    return Make(name, &Lifecycle::Nursery());
}

// m_activeSelf is the object's own wish, m_active also takes in its parents. Below a sleeping
// parent only the wish changes, and no component gets a hook from Lifecycle.
void Object::SetActive(bool active) {
    if (m_activeSelf == active) return;
    m_activeSelf = active;
    if (m_parent) m_parent->TellChildren();
    if (!active && m_active) Lifecycle::PutToSleep(*this);
    if (active && m_parent && m_parent->m_active) Lifecycle::Wake(*this);
}

Ref<Object> Object::Parent() const {
    // The parent of a root is the unseen one, which has no parent itself; it is hidden from
    // callers here.
    return m_parent && m_parent->m_parent ? m_parent : nullptr;
}

void Object::SetParent(Ref<Object> parent, bool keepWorldPlace) {
    Object& next = parent ? *parent : Lifecycle::World();
    // Climbs from the new parent to the top. This must come before any change, so that a refused
    // move leaves the tree as it was.
    for (Object* o = &next; o; o = o->m_parent)
        if (o == this) throw std::invalid_argument("an object cannot stand below itself: " + Path());
    if (&next == m_parent) return;

    // Taken before the move, because ToWorld goes through the parent.
    glm::mat4 world = ToWorld();
    if (m_parent) {
        std::erase(m_parent->m_children, this);
        m_parent->TellChildren();
        m_parent->SetTreeChanged();
    }
    m_parent = &next;
    next.m_children.push_back(this);
    next.TellChildren();
    next.SetTreeChanged();
    SetPlaced();
    if (keepWorldPlace) {
        // The old world matrix seen from the new parent: with that parent at x = 10, unturned and
        // unscaled, an object at world x = 15 gets local x = 5. The lengths of the columns are the
        // scale; divided by it, they leave the rotation.
        glm::mat4 local = glm::inverse(next.ToWorld()) * world;
        SetScale({glm::length(local[0]), glm::length(local[1]), glm::length(local[2])});
        SetRotation(
            glm::quat_cast(glm::mat3(local[0] / m_scale.x, local[1] / m_scale.y, local[2] / m_scale.z)));
        SetPosition(local[3]);
    }
    // Hooks come last, when parent and place are settled. A move between two active parents causes
    // neither.
    if (m_active && !next.m_active) Lifecycle::PutToSleep(*this);
    if (!m_active && m_activeSelf && next.m_active) Lifecycle::Wake(*this);
}

Ref<Object> Object::Child(int place) const {
    return place >= 0 && place < ChildCount() ? m_children[static_cast<size_t>(place)] : nullptr;
}

int Object::SiblingPlace() const {
    if (!m_parent) return 0;
    auto& siblings = m_parent->m_children;
    return static_cast<int>(std::find(siblings.begin(), siblings.end(), this) - siblings.begin());
}

void Object::SetSiblingPlace(int place) {
    if (!m_parent) return;
    auto& siblings = m_parent->m_children;
    std::erase(siblings, this);
    auto count = static_cast<int>(siblings.size());
    // The place counts without the object itself: with A, B, C, moving A to 1 gives B, A, C.
    // Negative or too large means last.
    siblings.insert(place < 0 || place > count ? siblings.end() : siblings.begin() + place, this);
    m_parent->TellChildren();
    m_parent->SetTreeChanged();
}

Object& Object::Root() {
    Object* o = this;
    while (Ref<Object> parent = o->Parent()) o = parent.Get();
    return *o;
}

void Object::Destroy() {
    Lifecycle::DestroyLater(*this);
}
void Object::DestroyNow() {
    Lifecycle::Destroy(*this);
}

void Object::AddComponent(Component* component, uint8_t hooks) {
    component->m_object = this;
    component->m_hooks = hooks;
    // Bits are only added. After a component is removed one may be left over, which costs a walk
    // but calls nobody, as each component's own hooks are asked too.
    m_placeHooks |= hooks & (PLACED | CHILDREN);
    m_components.push_back(component);
    Lifecycle::Added(*component);
}

Ref<Component> Object::Add(const ComponentClass& type) {
    Component* component = type.Make();
    AddComponent(component, type.Hooks());
    return component;
}

void Object::Remove(Ref<Component> component) {
    if (component && &component->GetObject() == this) Lifecycle::Destroy(*component);
}

bool Object::Send(std::string_view operation, const Value& argument) {
    bool found = false;
    // A copy, since a handler may add or remove components. One removed on the way is skipped, one
    // added is not called.
    std::vector<Ref<Component>> components(m_components.begin(), m_components.end());
    for (auto& c : components) {
        Handler handler = c ? c->Class().FindHandler(operation) : nullptr;
        if (!handler) continue;
        found = true;
        handler(*c, argument);
    }
    return found;
}

Ref<Object> Object::Find(std::string_view name, Which which) {
    if (which == ACTIVE && !m_activeSelf) return {};
    if (m_name == name) return this;
    for (Object* child : m_children)
        if (Ref<Object> found = child->Find(name, which)) return found;
    return {};
}

// For "Panel/OkButton" the name is "Panel", and the search goes on in that child with "OkButton".
// If it fails there, the next sibling of the same name is tried.
Ref<Object> Object::FindPath(std::string_view path) const {
    std::string_view name = path.substr(0, path.find('/'));
    for (Object* child : m_children) {
        if (child->m_name != name) continue;
        if (name.size() == path.size()) return child;
        if (Ref<Object> found = child->FindPath(path.substr(name.size() + 1))) return found;
    }
    return {};
}

std::string Object::Path() const {
    Ref<Object> parent = Parent();
    return parent ? parent->Path() + "/" + m_name : m_name;
}

// The place

void Object::TellChildren() {
    if (m_placeHooks & CHILDREN)
        for (Component* c : m_components)
            if (c->m_hooks & CHILDREN) c->OnChildren();
}

void Object::SetTreeChanged() {
    for (Object* o = this; o; o = o->m_parent) ++o->m_treeVersion;
}

// Can stop early because a child's matrix or size is computed only after its parent's: if nothing
// is known here, nothing is below. So objects further down hear OnPlaced once, and again only
// after somebody has asked for a place or size. OnPlaced comes before the flags fall, so a place
// read inside it may still be the old one.
void Object::SetPlaced() {
    if (m_placeHooks & PLACED)
        for (Component* c : m_components)
            if (c->m_hooks & PLACED) c->OnPlaced();
    if (!m_rectKnown && !m_worldKnown) return;  // then nothing below is known, and everybody there was told
    m_rectKnown = m_worldKnown = false;
    for (Object* child : m_children) child->SetPlaced();
}

// Needs m_anchors to be set. With a parent 200 wide and its pivot in the middle, the rectangle
// begins at -100; anchors 0 to 1 and an own pivot of 0.25 give -100 + 0.25 * 200 = -50.
glm::vec2 Object::AnchorPoint() const {
    if (!m_parent || !m_parent->m_anchors) return {0, 0};
    Rect around = m_parent->LocalRect();
    const Anchors& a = *m_anchors;
    return around.min + glm::mix(a.min, a.max, a.pivot) * around.Size();
}

void Object::ComputeRect() const {
    if (m_rectKnown) return;
    // The parent comes first even for an object without anchors, since SetPlaced relies on known
    // sizes being known all the way up.
    if (m_parent) m_parent->ComputeRect();
    // Anchors from 0.25 to 0.75 in a parent 200 wide, with a size of 20, make 0.5 * 200 + 20 =
    // 120.
    if (m_anchors)
        m_size = (m_anchors->max - m_anchors->min) * (m_parent ? m_parent->m_size : glm::vec2(0)) +
                 m_anchors->size;
    m_rectKnown = true;
}

glm::vec3 Object::Position() const {
    if (!m_anchors) return m_position;
    return glm::vec3(AnchorPoint() + m_anchors->offset, m_position.z);
}

void Object::SetPosition(glm::vec3 position) {
    if (position == Position()) return;
    // For a rectangle x and y live in the offset, and only z is read back from m_position. An
    // anchored point at x = 100 and a position of 80 give an offset of -20.
    if (m_anchors) m_anchors->offset = glm::vec2(position) - AnchorPoint();
    m_position = position;
    SetPlaced();
}

void Object::SetScale(glm::vec3 scale) {
    if (scale == m_scale) return;
    m_scale = scale;
    SetPlaced();
}

void Object::SetRotation(glm::quat rotation) {
    if (rotation == m_rotation) return;
    m_rotation = rotation;
    SetPlaced();
}

void Object::SetAngle(float degrees) {
    SetRotation(glm::angleAxis(glm::radians(degrees), glm::vec3(0, 0, 1)));
}

// Scales first, then turns, then moves, then applies the parent's matrix. The result refers to the
// kept matrix, which a later call may overwrite; copy it to hold on to the old place, as SetParent
// does.
const glm::mat4& Object::ToWorld() const {
    if (m_worldKnown) return m_toWorld;
    glm::mat4 local = glm::mat4_cast(m_rotation);
    local[0] *= m_scale.x;
    local[1] *= m_scale.y;
    local[2] *= m_scale.z;
    local[3] = glm::vec4(Position(), 1);
    m_toWorld = m_parent ? m_parent->ToWorld() * local : local;
    m_worldKnown = true;
    return m_toWorld;
}

glm::vec3 Object::WorldPosition() const {
    return ToWorld()[3];
}

glm::vec3 Object::WorldScale() const {
    const glm::mat4& m = ToWorld();
    return {glm::length(m[0]), glm::length(m[1]), glm::length(m[2])};
}

void Object::SetWorldPosition(glm::vec3 position) {
    SetPosition(m_parent ? glm::vec3(glm::inverse(m_parent->ToWorld()) * glm::vec4(position, 1)) : position);
}

// The rectangle

const Anchors& Object::GetAnchors() const {
    static const Anchors none;
    return m_anchors ? *m_anchors : none;
}

void Object::SetAnchors(const Anchors& anchors) {
    if (m_anchors && *m_anchors == anchors) return;
    // The first call turns the object into a rectangle, even with default anchors.
    if (!m_anchors) m_anchors = std::make_unique<Anchors>();
    // Compared before the old values are overwritten. The parent's components hear only of what
    // can change the size; offset and pivot merely move the rectangle.
    bool hasOtherSize =
        anchors.size != m_anchors->size || anchors.min != m_anchors->min || anchors.max != m_anchors->max;
    *m_anchors = anchors;
    SetPlaced();
    if (hasOtherSize && m_parent) m_parent->TellChildren();
}

glm::vec2 Object::Size() const {
    if (!m_anchors) return {0, 0};
    ComputeRect();
    return m_size;
}

void Object::SetSize(glm::vec2 size) {
    Anchors anchors = GetAnchors();
    // Adds the difference, so the share that comes from the anchors stays: at 120 wide with a size
    // of 20, asking for 150 makes the size 50.
    anchors.size += size - Size();
    SetAnchors(anchors);
}

Rect Object::LocalRect() const {
    glm::vec2 size = Size();
    glm::vec2 min = -GetAnchors().pivot * size;
    return {min, min + size};
}

glm::vec2 Object::OffsetMin() const {
    return GetAnchors().offset - GetAnchors().size * GetAnchors().pivot;
}
glm::vec2 Object::OffsetMax() const {
    return GetAnchors().offset + GetAnchors().size * (1.f - GetAnchors().pivot);
}

// The inverse of OffsetMin and OffsetMax. With anchors 0 to 1, pivot 0.5, min 10 and max -10, the
// size is -20 and the offset 0: 10 free on either side, 180 wide in a parent of 200.
void Object::SetOffsets(glm::vec2 min, glm::vec2 max) {
    Anchors anchors = GetAnchors();
    anchors.size = max - min;
    anchors.offset = min + anchors.size * anchors.pivot;
    SetAnchors(anchors);
}

void Object::SetLayer(int layer, bool withChildren) {
    m_layer = layer;
    if (withChildren)
        for (Object* child : m_children) child->SetLayer(layer);
}
