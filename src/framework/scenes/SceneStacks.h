#pragma once
#include <memory>
#include <string>
#include <vector>

#include "engine/base/OrderedMap.h"
#include "framework/scenes/SceneCompanion.h"

/// Which scenes are open, by name. For every base screen there is a stack: it at the bottom, what was added
/// on it above; one of them is the current one. Popups stand above whichever that is.
class SceneStacks : public SceneCompanion {
public:
    using Stack = std::vector<std::string>;  // the top is the last one

    Stack& Current() { return *m_CurrentStackScreen; }
    Stack& PopUps() { return m_StackPopUp; }
    OrderedMap<std::string, std::shared_ptr<Stack>>& All() { return m_DictScreen; }
    std::shared_ptr<Stack> CurrentShared() const { return m_CurrentStackScreen; }

    /// Makes the stack of that base screen the current one. A new one has the screen on it.
    void StackScreen(const std::string& sceneName);
    void SetCurrent(std::shared_ptr<Stack> stack) { m_CurrentStackScreen = std::move(stack); }

    static std::string Top(const Stack& stack) { return stack.empty() ? "" : stack.back(); }
    static std::string Bottom(const Stack& stack) { return stack.empty() ? "" : stack.front(); }
    static bool Has(const Stack& stack, const std::string& sceneName);
    static bool Remove(Stack& stack, const std::string& sceneName);
    bool IsOnAny(const std::string& sceneName) const;  // of the screens

    /// The top popup, else the top screen; empty when nothing is open.
    std::string TopName() const;

private:
    std::shared_ptr<Stack> m_CurrentStackScreen = std::make_shared<Stack>();
    OrderedMap<std::string, std::shared_ptr<Stack>> m_DictScreen;  // by the name of the base screen
    Stack m_StackPopUp;
};
