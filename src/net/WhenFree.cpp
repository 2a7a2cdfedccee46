#include "net/WhenFree.h"

#include "engine/objects/Component.h"
#include "net/NetworkManager.h"

static Routine WaitAndSend(std::function<void()> send) {
    while (NetworkManager::GetSendingPacket()) co_await NextFrame();
    send();
}

void NetworkManager::SendWhenFree(Component& owner, std::function<void()> send) {
    owner.StartRoutine(WaitAndSend(std::move(send)));
}
