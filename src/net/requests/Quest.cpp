#include "net/NetworkManager.h"

/// The player's quests are not known yet, so there is nothing to count.
void NetworkManager::GetQuestCount() {}
