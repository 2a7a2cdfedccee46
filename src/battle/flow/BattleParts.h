#pragma once
#include "battle/field/GameManager.h"
#include "battle/field/PlayerManager.h"
#include "engine/objects/Object.h"

class NetworkPVPManager;

// How the parts of the flow find each other. Each is empty outside of a battle.

template <class T>
Ref<T> BesideGame() {
    Ref<GameManager> game = GameManager::GetInstance();
    return game ? game->GetObject().Get<T>() : nullptr;
}

template <class T>
Ref<T> BesideUnits() {
    Ref<PlayerManager> units = PlayerManager::GetInstance();
    return units ? units->GetObject().Get<T>() : nullptr;
}

/// The session with the other player; empty in every mode but the real-time arena.
Ref<NetworkPVPManager> LiveSession();

/// All marks on the fields at once.
void ShowHexMarks(bool isShown);

/// The device's milliseconds, by which the time of play is counted. Never 0, which stands for "not yet".
int PlayTicks();
