#pragma once
#include <memory>

/// State that lives outside of any object: made at first use, emptied between tests.
///
///     static Static<std::vector<Ref<Object>>> s_open;
///     s_open->push_back(object);
class StaticBase {
public:
    /// Empties every static there is; tests call it between two of them.
    static void ResetAll();

protected:
    StaticBase();
    ~StaticBase() = default;
    virtual void Reset() = 0;

private:
    StaticBase* m_next;  // all statics, chained: they register before anything else runs
};

template <class T>
class Static : StaticBase {
public:
    T& operator*() {
        if (!m_value) m_value = std::make_unique<T>();
        return *m_value;
    }
    T* operator->() { return &**this; }

private:
    void Reset() override { m_value.reset(); }
    std::unique_ptr<T> m_value;
};
