#pragma once
#include <functional>
#include <string>

class Component;

bool HasRoomForFriend();  // tells the player when there is none

/// Asks whether to send that player a request for friendship, and sends it; or says which list is full.
void AskToBeFriends(Component* owner, int csn, const std::string& name, std::function<void()> sent = {});
