#include "engine/objects/ComponentClass.h"
#include "menus/shared/MenuScene.h"

/// The page of the profile in a frame of its own; it draws itself.
class ZiVuriPopup_Arena_Profile : public MenuScene {};

COMPONENT(ZiVuriPopup_Arena_Profile, MenuScene);
