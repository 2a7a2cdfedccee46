#pragma once
#include "engine/board/Board.h"

/// Lets rays and touches meet its object, in the shape of the `BoardPart` that this has. Disabled, it is not
/// there.
class BoardCollider : public Component {
public:
    void OnEnable() override;
    void OnDisable() override;

    /// How far along the ray it stands; below 0 when the ray misses it.
    float Distance(const Ray& ray) const;
};
