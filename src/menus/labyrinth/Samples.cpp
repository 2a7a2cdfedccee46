#include "framework/scenes/SSSceneManager.h"
#include "menus/labyrinth/Labyrinth.h"
#include "menus/shared/Sample.h"
#include "net/requests/labyrinth/LabyrinthRequests.h"

SAMPLE(LabyrinthEntry) {
    NetworkManager::SendPacket_LabylinthEnter();
}

/// What the hard battle on the player's tile would give.
SAMPLE(LabyrinthSpoils) {
    SSSceneManager::PopUp("ZiVuriPopup_Labyrinth_Talisman_Reward", Labyrinth::CurrentTile());
}
