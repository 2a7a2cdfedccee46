#include "net/WhenFree.h"

#include "net/NetworkManager.h"

Routine NetworkManager::SendWhenFree(std::function<void()> send) {
    while (GetSendingPacket()) co_await NextFrame();
    send();
}
