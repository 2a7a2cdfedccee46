#pragma once
#include "engine/objects/Component.h"

/// The first scene, also when the game begins anew: brings the tables, then the first screen.
class ZiVuriIntro : public Component {
public:
    void OnStart() override;
};
