/*
 * Holds a send back until no request is under way, with a routine that looks again each frame.
 */
#include "net/WhenFree.h"

#include "engine/objects/Component.h"
#include "framework/scenes/SSSceneManager.h"
#include "net/NetworkManager.h"

static Routine WaitAndSend(std::function<void()> send) {
    while (NetworkManager::GetSendingPacket()) co_await NextFrame();
    // No frame passes between the last look and this call.
    send();
}

void NetworkManager::SendWhenFree(Component& owner, std::function<void()> send) {
    owner.StartRoutine(WaitAndSend(std::move(send)));
}

void NetworkManager::SendWhenFree(std::function<void()> send) {
    Ref<SSSceneManager> scenes = SSSceneManager::Instance();
    scenes ? SendWhenFree(*scenes, std::move(send)) : send();  // a battle alone has no other requests
}
