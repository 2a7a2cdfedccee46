#pragma once
#include <functional>

class Component;

namespace NetworkManager {

/// For what a screen asks by itself and not for a tap: waits until the request before has its answer, for one
/// that is sent right behind it is dropped. Nothing is sent any more once the owner is hidden.
void SendWhenFree(Component& owner, std::function<void()> send);
/// The same for what must be sent whatever the player looks at by then.
void SendWhenFree(std::function<void()> send);

}  // namespace NetworkManager
