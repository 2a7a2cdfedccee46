#pragma once
#include "engine/objects/Component.h"

class Animator;

/// Where the hammer comes down on a rune, and light or smoke tells how it went: the kit's `RuneAnvil`.
class RuneAnvil : public Component {
public:
    // Both end when it is over.
    Routine Strike(bool succeeds, bool isHeard = true);
    Routine StrikeBriefly(bool succeeds);  // as one of many

protected:
    Ref<Animator> uifx_Rine_powerup;
};
