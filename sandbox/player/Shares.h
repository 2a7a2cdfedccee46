#pragma once
#include <map>
#include <string_view>

/// What the features contribute to one task. They run in the order of their names, however the program was
/// linked: the same account always comes out the same.
template <class... Args>
class Shares {
public:
    bool Add(std::string_view name, void (*share)(Args...)) {
        m_shares.emplace(name, share);
        return true;
    }
    void Run(Args... args) const {
        for (auto& [name, share] : m_shares) share(args...);
    }

private:
    std::multimap<std::string_view, void (*)(Args...)> m_shares;
};
