#pragma once
#include <type_traits>
#include <utility>

#include "engine/base/Ptr.h"

/// Base of what is owned by one and watched by many: objects and components.
/// The owner ends it; every `Ref` to it then reads as empty.
class Tracked {
public:
    Tracked() = default;
    Tracked(const Tracked&) = delete;
    Tracked& operator=(const Tracked&) = delete;

protected:
    virtual ~Tracked() { End(); }
    /// From here on every `Ref` reads as empty, though the memory may live a little longer.
    void End() {
        if (m_life) m_life->alive = false;
    }
    bool Ended() const { return m_life && !m_life->alive; }

private:
    template <class T>
    friend class Ref;
    struct Life : Counted {
        bool alive = true;
    };
    const Ptr<Life>& GetLife() const {
        if (!m_life) m_life = New<Life>();
        return m_life;
    }
    mutable Ptr<Life> m_life;  // made by the first Ref
};

/// Points to an object or a component that somebody else owns, and reads as empty once it is destroyed.
/// `->` on an empty one throws.
template <class T>
class Ref {
public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    Ref(T* thing) : m_thing(thing) {
        if (thing) m_life = static_cast<const Tracked*>(thing)->GetLife();
    }
    template <class U>
        requires(std::is_convertible_v<U*, T*> && !std::is_same_v<U, T>)
    Ref(const Ref<U>& other) : m_thing(other.Get()), m_life(m_thing ? other.m_life : nullptr) {}

    T* Get() const { return m_life && m_life->alive ? m_thing : nullptr; }
    T* operator->() const { return &**this; }
    T& operator*() const {
        T* thing = Get();
        if (!thing) ThrowEmpty("Ref");
        return *thing;
    }
    explicit operator bool() const { return Get() != nullptr; }

    /// The same thing as a `U`, or empty when it is none.
    template <class U>
    Ref<U> As() const {
        return Ref<U>(dynamic_cast<U*>(Get()));
    }

    template <class U>
    bool operator==(const Ref<U>& other) const {
        return Get() == other.Get();
    }
    bool operator==(const T* other) const { return Get() == other; }
    bool operator==(std::nullptr_t) const { return !Get(); }

private:
    template <class U>
    friend class Ref;
    T* m_thing = nullptr;
    Ptr<Tracked::Life> m_life;
};
