/*
 * Loads the scene that brings the tables, then asks for the manager's scene to follow it.
 */
#include "boot/ZiVuriIntro.h"

#include "engine/objects/ComponentClass.h"
#include "engine/objects/Scenes.h"

COMPONENT(ZiVuriIntro, Component);

void ZiVuriIntro::OnStart() {
    Scenes::Load("ZiVuriLoadTable");
    Scenes::LoadLater("ZiVuriManager", false);
}
