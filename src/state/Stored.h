#pragma once
#include "engine/base/Ptr.h"
#include "engine/base/Static.h"

/// A number, flag or text of the player's state, used like a plain variable.
template <class T>
class StoredValue : StaticBase {
public:
    explicit StoredValue(T first = {}) : m_first(first), m_value(first) {}
    operator const T&() const { return m_value; }
    StoredValue& operator=(T value) {
        m_value = std::move(value);
        return *this;
    }

private:
    void Reset() override { m_value = m_first; }
    const T m_first;
    T m_value;
};

/// A record of the player's state: never empty, used like a `Ptr`. Assigning another replaces the whole
/// record; who holds the old one keeps that.
template <class T>
class StoredRecord {
public:
    StoredRecord() = default;
    operator const Ptr<T>&() {
        if (!*m_record) *m_record = New<T>();
        return *m_record;
    }
    T* operator->() { return &**this; }
    T& operator*() { return *static_cast<const Ptr<T>&>(*this); }
    StoredRecord& operator=(Ptr<T> record) {
        *m_record = std::move(record);
        return *this;
    }

private:
    Static<Ptr<T>> m_record;
};
