/*
 * Keeps the names of open scenes in one stack per base screen, with popups in a list of their own.
 * The table and the current pointer share the same stack object, so a push through either is seen
 * by both.
 */
#include "framework/scenes/SceneStacks.h"

#include <algorithm>

void SceneStacks::StackScreen(const std::string& sceneName) {
    std::shared_ptr<Stack>& stack = m_DictScreen[sceneName];
    if (!stack) stack = std::make_shared<Stack>();
    // Only an empty stack gets its base screen pushed; one with screens left on it becomes current
    // as it was.
    if (stack->empty()) stack->push_back(sceneName);
    m_CurrentStackScreen = stack;
}

bool SceneStacks::Has(const Stack& stack, const std::string& sceneName) {
    return std::find(stack.begin(), stack.end(), sceneName) != stack.end();
}

bool SceneStacks::Remove(Stack& stack, const std::string& sceneName) {
    return std::erase(stack, sceneName) > 0;
}

bool SceneStacks::IsOnAny(const std::string& sceneName) const {
    return std::any_of(m_DictScreen.begin(), m_DictScreen.end(),
                       [&](auto& entry) { return Has(*entry.second, sceneName); });
}

std::string SceneStacks::TopName() const {
    return Top(m_StackPopUp.empty() ? *m_CurrentStackScreen : m_StackPopUp);
}
