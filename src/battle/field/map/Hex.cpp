/*
 * Registers the hex component; a tile's world position is that of its object.
 */
#include "battle/field/map/Hex.h"

#include "engine/objects/ComponentClass.h"

COMPONENT(Hex, Component);

glm::vec3 Hex::WorldPosition() const {
    return GetObject().WorldPosition();
}
