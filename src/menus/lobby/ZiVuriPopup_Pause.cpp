#include "engine/objects/ComponentClass.h"
#include "menus/shared/MenuScene.h"

/// Greets who comes back after a long absence. Its opener restarts the game when it closes.
class ZiVuriPopup_Pause : public MenuScene {};

COMPONENT(ZiVuriPopup_Pause, MenuScene);
