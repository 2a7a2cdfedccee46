#pragma once
#include "engine/board/Board.h"

/// Lets rays and touches meet its object, in the shape of the `BoardPart` that this has. Disabled, it is not
/// there.
class BoardCollider : public Component {
public:
    /// Where the ray meets it first; below 0 when it does not.
    float Distance(const Ray& ray) const;
};
