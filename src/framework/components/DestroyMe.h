#pragma once
#include "engine/objects/Component.h"

/// Lets a clip end its object: the last event of an effect calls `ItsDestroyTime`.
class DestroyMe : public Component {
protected:
    void ItsDestroyTime();
};
