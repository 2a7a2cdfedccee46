#pragma once
#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/objects/Value.h"

/// An operation of a component that a scene file may call by name.
using Handler = void (*)(Component& component, const Value& argument);

/// What a scene file has bound to an event: an operation of a component, perhaps with an argument of its own.
struct Binding {
    Ref<Component> target;
    std::string operation;
    Value argument;  // none: what the event says

    void Call(const Value& raised) const;
};

/// Who listens to an event: kept apart from the event, so that a listener can leave after the event is gone.
template <class... Args>
class Listeners : public Counted {
public:
    template <class X>
    void Add(X* object, void (X::*operation)(Args...)) {
        auto call = [object, operation](Args... args) { (object->*operation)(args...); };
        Change().push_back({object, Name(operation), std::move(call)});
    }
    void Add(std::function<void(Args...)> call) { Change().push_back({{}, {}, std::move(call)}); }

    template <class X>
    void Remove(X* object, void (X::*operation)(Args...)) {
        Entries& entries = Change();
        for (size_t i = entries.size(); i-- > 0;) {  // the one added last, as each Add has one Remove
            if (entries[i].object != object || entries[i].operation != Name(operation)) continue;
            entries.erase(entries.begin() + static_cast<ptrdiff_t>(i));
            return;
        }
    }

    void Raise(Args... args) const {
        auto entries = m_entries;
        for (const Entry& entry : *entries) {
            if (entry.IsAlive()) entry.call(args...);
        }
    }
    bool IsEmpty() const { return m_entries->empty(); }

private:
    struct Entry {
        Ref<Tracked> object;
        std::string operation;  // the bytes of the pointer to the operation; empty for a bare function
        std::function<void(Args...)> call;

        bool IsAlive() const { return operation.empty() || object; }
    };
    using Entries = std::vector<Entry>;

    template <class Operation>
    static std::string Name(Operation operation) {
        return std::string(reinterpret_cast<const char*>(&operation), sizeof operation);
    }
    /// A list of its own for who changes it: a raise may still walk the old one.
    Entries& Change() {
        if (m_entries.use_count() > 1) m_entries = std::make_shared<Entries>(*m_entries);
        std::erase_if(*m_entries, [](const Entry& entry) { return !entry.IsAlive(); });
        return *m_entries;
    }
    std::shared_ptr<Entries> m_entries = std::make_shared<Entries>();
};

/// Tells whoever listens. A handler is known by its object and its operation, so it can be taken off with
/// both named anew. Components listen with `Component::Listen`, which ends by itself.
///
/// Listeners of scene files are kept apart from those of code: `RemoveAll` spares them.
template <class... Args>
class Event {
public:
    using IsEvent = void;

    Event() = default;
    Event(const Event& other) : m_bound(other.m_bound) {}  // a copied object keeps what its scene file says
    Event& operator=(const Event& other) {
        m_bound = other.m_bound;
        return *this;
    }

    template <class X>
    void Add(X* object, void (X::*operation)(Args...)) {
        Added()->Add(object, operation);
    }
    template <class X>
    void Remove(X* object, void (X::*operation)(Args...)) {
        if (m_listeners) m_listeners->Remove(object, operation);
    }
    /// For what is no operation of a component; make it with `Safe(…)` when it touches one.
    void Add(std::function<void(Args...)> call) { Added()->Add(std::move(call)); }
    void RemoveAll() { m_listeners = nullptr; }

    /// Calls everybody in the order in which they came, those of the scene file first. It walks a copy of the
    /// list and skips the dead. What a handler throws reaches the caller, and the rest is not called.
    void Raise(Args... args) const {
        if (!m_bound.empty()) {
            Value value;
            if constexpr (sizeof...(Args) == 1) value = Value(args...);
            auto bound = m_bound;
            for (const Binding& binding : bound) binding.Call(value);
        }
        if (Ptr<Listeners<Args...>> listeners = m_listeners) listeners->Raise(args...);
    }

    bool IsEmpty() const { return m_bound.empty() && (!m_listeners || m_listeners->IsEmpty()); }
    bool HasBound() const { return !m_bound.empty(); }
    std::vector<Binding>& Bindings() { return m_bound; }
    const Ptr<Listeners<Args...>>& Added() {
        if (!m_listeners) m_listeners = New<Listeners<Args...>>();
        return m_listeners;
    }

private:
    std::vector<Binding> m_bound;
    Ptr<Listeners<Args...>> m_listeners;
};
