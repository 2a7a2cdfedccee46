#pragma once
#include "framework/scenes/SSSceneManager.h"

/// The game's scene manager. The scene of the same name brings it, and says which screen is the first one.
class ZiVuriManager : public SSSceneManager {};
