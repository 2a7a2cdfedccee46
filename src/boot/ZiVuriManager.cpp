#include "boot/ZiVuriManager.h"

#include "engine/objects/ComponentClass.h"

COMPONENT(ZiVuriManager, SSSceneManager);
