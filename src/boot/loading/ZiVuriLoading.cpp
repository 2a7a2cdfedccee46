#include "engine/objects/ComponentClass.h"
#include "framework/scenes/SSController.h"

/// What the scene manager lays over the screens with `ShowLoading`.
class ZiVuriLoading : public SSController {};

COMPONENT(ZiVuriLoading, SSController);
