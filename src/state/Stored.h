#pragma once
#include "engine/base/FormatNumber.h"
#include "engine/base/Ptr.h"
#include "engine/base/Record.h"
#include "engine/base/Static.h"
#include "framework/ServerSide.h"

/// A number, flag or text of the player's state, used like a plain variable.
template <class T>
class StoredValue : StaticBase {
public:
    explicit StoredValue(T first = {}) : m_first(first), m_value(first) {}
    operator const T&() const {
        ServerSide::Forbid("state");
        return m_value;
    }
    operator FormatValue() const
        requires std::convertible_to<const T&, FormatValue>
    {
        return static_cast<const T&>(*this);
    }
    StoredValue& operator=(T value) {
        ServerSide::Forbid("state");
        m_value = std::move(value);
        return *this;
    }

protected:
    void Reset() override { m_value = m_first; }

private:
    const T m_first;
    T m_value;
};

/// All records of the state.
class StoredRecords {
public:
    /// Has them look up their rows and texts anew, in another language.
    static void Translate();

protected:
    StoredRecords();
    ~StoredRecords() = default;
    virtual Record* Held() = 0;  // null before its first use

private:
    StoredRecords* m_next;  // all of them, chained
};

/// A record of the player's state: never empty, used like a `Ptr`. Assigning another replaces the whole
/// record; who holds the old one keeps that.
template <class T>
class StoredRecord : StoredRecords {
public:
    StoredRecord() = default;
    explicit StoredRecord(Ptr<T> (*make)()) : m_make(make) {}  // for one that does not begin as `New<T>()`
    operator const Ptr<T>&() {
        ServerSide::Forbid("state");
        if (!*m_record) *m_record = m_make ? m_make() : New<T>();
        return *m_record;
    }
    T* operator->() { return &**this; }
    T& operator*() { return *static_cast<const Ptr<T>&>(*this); }
    StoredRecord& operator=(Ptr<T> record) {
        ServerSide::Forbid("state");
        *m_record = std::move(record);
        return *this;
    }

private:
    Record* Held() override { return dynamic_cast<Record*>(m_record->Get()); }

    Static<Ptr<T>> m_record;
    Ptr<T> (*m_make)() = nullptr;
};

/// What belongs to the character that is logged in, and begins anew with the next one.
class OfTheUser {
public:
    static void ClearAll();

protected:
    OfTheUser();
    ~OfTheUser() = default;
    virtual void Clear() = 0;

private:
    OfTheUser* m_next;  // all of them, chained
};

/// A stored value that `UserData::ClearUserKey` sets back.
template <class T>
class UserValue : public StoredValue<T>, OfTheUser {
public:
    explicit UserValue(T first = {}) : StoredValue<T>(first) {}
    using StoredValue<T>::operator=;

private:
    void Clear() override { this->Reset(); }
};

/// A stored record that `UserData::ClearUserKey` replaces by a new one.
template <class T>
class UserRecord : public StoredRecord<T>, OfTheUser {
public:
    using StoredRecord<T>::StoredRecord;
    using StoredRecord<T>::operator=;

private:
    void Clear() override { *this = Ptr<T>(); }
};
