#pragma once
#include "engine/objects/Component.h"

/// Turns its object to the camera once, and says whether the figure on it has a shadow.
class SpriteShadowBillboard : public Component {
public:
    void OnStart() override { Init_Sprite(); }
    void Init_Sprite();

protected:
    bool _caseShadows = true, _billboard = false;
};
