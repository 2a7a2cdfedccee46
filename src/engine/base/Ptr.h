#pragma once
#include <stdexcept>
#include <utility>

/// Base of everything that several owners share: records, pictures, sounds.
/// The count is inside, so a bare `this` can become a `Ptr` again. Main thread only.
class Counted {
public:
    Counted() = default;
    Counted(const Counted&) {}                            // a copy starts with owners of its own
    Counted& operator=(const Counted&) { return *this; }  // and keeps them when it is written over
    virtual ~Counted() = default;

private:
    template <class T>
    friend class Ptr;
    mutable int m_owners = 0;
};

[[noreturn]] void ThrowEmpty(const char* what);

/// Shares a `Counted` thing. `->` on an empty one throws, so a missing record ends one hook and not the
/// client.
template <class T>
class Ptr {
public:
    Ptr() = default;
    Ptr(std::nullptr_t) {}
    Ptr(T* thing) : m_thing(thing) { Take(); }
    Ptr(const Ptr& other) : m_thing(other.m_thing) { Take(); }
    Ptr(Ptr&& other) noexcept : m_thing(std::exchange(other.m_thing, nullptr)) {}
    template <class U>
        requires std::is_convertible_v<U*, T*>
    Ptr(const Ptr<U>& other) : m_thing(other.Get()) {
        Take();
    }
    ~Ptr() { Drop(); }
    Ptr& operator=(Ptr other) noexcept {
        std::swap(m_thing, other.m_thing);
        return *this;
    }

    T* Get() const { return m_thing; }
    T* operator->() const { return &**this; }
    T& operator*() const {
        if (!m_thing) ThrowEmpty("Ptr");
        return *m_thing;
    }
    explicit operator bool() const { return m_thing != nullptr; }

    /// Whether nobody else shares it: a store may let go of it. False for an empty one.
    bool IsOnly() const { return m_thing && m_thing->m_owners == 1; }

    /// The same thing as a `U`, or empty when it is none.
    template <class U>
    Ptr<U> As() const {
        return Ptr<U>(dynamic_cast<U*>(m_thing));
    }

    template <class U>
    bool operator==(const Ptr<U>& other) const {
        return m_thing == other.Get();
    }
    bool operator==(std::nullptr_t) const { return !m_thing; }

private:
    void Take() const {
        if (m_thing) ++m_thing->m_owners;
    }
    void Drop() const {
        if (m_thing && --m_thing->m_owners == 0) delete m_thing;
    }
    T* m_thing = nullptr;
};

template <class T, class... Args>
Ptr<T> New(Args&&... args) {
    return Ptr<T>(new T{std::forward<Args>(args)...});
}
